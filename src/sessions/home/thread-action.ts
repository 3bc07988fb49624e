// One action on a session. The lists show it at once and a toast confirms it, with an undo if the session went out of
// sight. When the action fails, the session is where it was, and the reason is shown.
import type { QueryClient } from '@tanstack/react-query';
import { mutationOptions } from '@tanstack/react-query';

import { ownedBy, useOwnMutation } from '@/core/hub/changes/own-mutation';
import { refreshKeys } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { currentVisit } from '@/core/hub/shown-place';
import { threadChanged } from '@/core/hub/threads/changes';
import type { ListChange } from '@/core/hub/threads/list-changes';
import { applyPatch, LIST_CHANGE, placeIn, putBack } from '@/core/hub/threads/list-changes';
import { threadKeys } from '@/core/hub/threads/queries';
import type { ThreadChange } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { undoOf } from '@/data/sessions/undo';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { haptic } from '@/ui/components/keys/haptic';
import { holdTaps } from '@/ui/components/keys/tap-shield';

export interface ThreadActionRequest extends ListChange {
  /** The words of the toast. */
  done: string;
  /** The change that undoes the action. */
  undo?: ThreadChange;
}

/** `thread` is the session before the action. */
export const withUndo = (thread: Thread, body: ThreadChange, done: string, now: Date): ThreadActionRequest => ({
  id: thread.id,
  body,
  done,
  undo: undoOf(body, thread, now)?.revert,
});

const threadAction = mutationOptions({
  mutationKey: LIST_CHANGE,
  mutationFn: ({ id, body }: ThreadActionRequest) =>
    unwrap(api.PATCH('/threads/{id}', { params: { path: { id } }, body })),

  async onMutate({ id, body }, { client }) {
    // The next session moves to where the finger is, and must not get the second tap.
    holdTaps();
    // From now on, whatever is read shows the session as if the action were done.
    const lists = { queryKey: threadKeys.lists };
    const places = client
      .getQueriesData<Thread[]>(lists)
      .map(([queryKey, list]) => ({ queryKey, place: placeIn(list, id) }));
    // A list that is being read would bring the session back as it was.
    await client.cancelQueries(lists);
    client.setQueriesData<Thread[]>(lists, (list) => list && applyPatch(list, id, body, new Date()));
    return places;
  },

  onSuccess(thread, { id, done, undo }, _places, { client }) {
    threadChanged(client, id, thread);
    haptic('success');
    showToast(done, 'info', undo && { label: 'Undo', onPress: () => takeBack(client, id, undo) });
  },

  onError(error, _request, places, { client }) {
    for (const { queryKey, place } of places ?? []) {
      client.setQueryData<Thread[]>(queryKey, (list) => list && place && putBack(list, place));
    }
    void refreshKeys(client, [threadKeys.threads]);
    toastError(error);
  },
});

export const useThreadAction = () => useOwnMutation(threadAction);

/** This is no hook, as the toast outlives the screen that showed it. */
function takeBack(client: QueryClient, id: string, body: ThreadChange) {
  const undone = client
    .getMutationCache()
    .build(client, ownedBy(currentVisit(), threadAction))
    .execute({ id, body, done: 'Undone' });
  // The mutation has told the failure.
  undone.catch(() => {});
}
