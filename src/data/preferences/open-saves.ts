// Saves of preferences may overlap, fail and overtake each other. While any is open, the cache shows the hub's last
// answer with their changes laid over it, in the order in which they began.
import type { QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';

import { connection } from '@/core/hub/client/connection';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences, PreferenceSet } from '@/core/hub/preferences/records';

const { queryKey } = preferencesQuery;

interface Save {
  changes: Partial<Preferences>;
  /** The hub has taken this save. It stays in the list, so that a late answer to an earlier one cannot undo it. */
  taken: boolean;
}

/** Ends a save, with the hub's answer or without. False when its account or company is no longer the one shown. */
export type EndSave = (answer?: PreferenceSet) => boolean;

const rounds = new WeakMap<QueryClient, ReturnType<typeof openRound>>();

export function beginSave(client: QueryClient, changes: Partial<Preferences>): EndSave {
  const open = rounds.get(client);
  const round = open?.lasts() ? open : openRound(client);
  rounds.set(client, round);
  return round.begin(changes);
}

/** Lasts from a first save until none is open any more. */
function openRound(client: QueryClient) {
  const { token } = connection();
  let answer = client.getQueryData(queryKey);
  let saves: Save[] = [];
  let over = false;
  let writing = false;

  const stopListening = client.getQueryCache().subscribe((event) => {
    if (writing || event.query.queryHash !== hashKey(queryKey)) return;
    const emptied = event.type === 'removed' || event.query.state.data === undefined;
    if (emptied && answer) close();
    else if (lasts() && event.type === 'updated' && event.action.type === 'success') {
      answer = client.getQueryData(queryKey);
      show();
    }
  });

  function close() {
    over = true;
    stopListening();
  }

  function lasts() {
    if (connection().token !== token) close();
    return !over;
  }

  function show() {
    if (!answer) return;
    const preferences = Object.assign({}, answer.preferences, ...saves.map(({ changes }) => changes));
    writing = true;
    client.setQueryData(queryKey, { ...answer, preferences });
    writing = false;
  }

  /** A refetch that is on its way may bring old values. A first load is left alone, as it would not start again. */
  function stopRefetch() {
    if (client.getQueryData(queryKey)) void client.cancelQueries({ queryKey, exact: true });
  }

  function finish() {
    close();
    // After several saves, no answer is sure to be the hub's last word. After a failure, the hub may have taken the save.
    if (saves.length !== 1) void client.invalidateQueries({ queryKey, exact: true });
    else if (answer) client.setQueryData(queryKey, answer);
  }

  function begin(changes: Partial<Preferences>): EndSave {
    const save = { changes, taken: false };
    saves.push(save);
    stopRefetch();
    show();
    return (answered) => {
      if (!lasts()) return false;
      if (answered) {
        stopRefetch();
        answer = answered;
        save.taken = true;
      } else saves = saves.filter((other) => other !== save);
      show();
      if (saves.every(({ taken }) => taken)) finish();
      return true;
    };
  }

  return { begin, lasts };
}
