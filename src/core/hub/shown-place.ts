// Whose data is on show.
import type { QueryClient } from '@tanstack/react-query';
import { hashKey } from '@tanstack/react-query';
import { createStore, useStore } from 'zustand';

import { ApiError } from '@/core/hub/client/api-error';
import type { MeRecord } from '@/core/hub/people/records';
import { queryKeys } from '@/core/hub/query-keys';
import { inTime } from '@/lib/in-time';

export interface ShownPlace {
  /** The person's id, the same in every company. */
  person: string;
  company: string;
}

/** A visit lasts until the app leaves the account or the company. They are numbered. */
const shown = createStore<{ place: ShownPlace | null; visit: number }>(() => ({ place: null, visit: 0 }));

/** The person and the company that are shown; null while nobody is signed in, and until the hub has said who it is. */
export const shownPlace = () => shown.getState().place;
export const useShownPlace = () => useStore(shown, ({ place }) => place);
export const subscribeShownPlace = shown.subscribe;

/** The same as a text: two people on one phone may send the same words to the same place. */
export const here = () => JSON.stringify(shownPlace());

export const currentVisit = () => shown.getState().visit;

/** As the key of a view: what somebody has typed or chosen in it is gone when another account or company is shown. */
export const useVisit = () => useStore(shown, ({ visit }) => visit);

/** Throws when another account or company is shown by now, in whose name nothing of that visit may go. */
export function stillIn(visit: number) {
  if (visit !== currentVisit()) throw new ApiError(0, 'elsewhere', 'The account changed before this was sent.');
}

const ME = hashKey(queryKeys.me);

/** Call it once for a cache. The person's record in that cache says who is shown. */
export function followShownPlace(client: QueryClient) {
  client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success' || event.query.queryHash !== ME) return;
    const { person_id, workspace } = event.query.state.data as Partial<MeRecord>;
    if (!person_id || !workspace) return;
    const now = shownPlace();
    if (now?.person === person_id && now.company === workspace.id) return;
    // The hub can take a session to another company by itself.
    shown.setState({
      place: { person: person_id, company: workspace.id },
      visit: currentVisit() + Number(now !== null),
    });
  });
}

export const leavePlace = () => shown.setState({ place: null, visit: currentVisit() + 1 });

/** Waits until the hub has said who is shown. Throws when the app goes on to another account or company first. */
export async function placeNamed(): Promise<void> {
  if (shownPlace()) return;
  const visit = currentVisit();
  let stop = () => {};
  const named = new Promise<void>((resolve) => (stop = shown.subscribe(() => resolve())));
  await inTime(named).finally(stop);
  stillIn(visit);
}
