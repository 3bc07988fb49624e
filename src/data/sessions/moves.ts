// A session goes on on another device: because the person hands it off, or because the agent asked for it.
import { ARRIVED, nowSays } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { logSays } from '@/core/hub/threads/arrivals';
import { threadChanged } from '@/core/hub/threads/changes';
import { threadKeys, threadQuery } from '@/core/hub/threads/queries';
import type { DeviceMovePlan } from '@/core/session/asks/device-move';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';

export interface DeviceMovePreview extends DeviceMovePlan {
  /** The devices to choose from. */
  targets: { id: string; name: string; os: string; ready: boolean; why?: string }[];
  /** Why the session cannot move at all. */
  refused?: string;
}

interface MoveAnswer {
  accept: boolean;
  /** Another first message than the agent's. */
  prompt?: string;
}

/**
 * TypeScript merges these entries into the one `HubCalls` interface, to which other modules add
 * their own calls, so a key must not be declared twice with different types.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/device-move': { query: { machine_id?: string }; answer: DeviceMovePreview };
    'POST /threads/{id}/device-move': { body: { machine_id: string }; answer: Thread };
    'POST /threads/{id}/moves/{ask_id}/answer': { body: MoveAnswer; answer: void };
  }
}

/** What would go along to a device. Without one: the devices to choose from. */
export const deviceMoveQuery = (id: string, machine = '') =>
  hubQuery(
    ['device-move', id, machine],
    () =>
      api.GET('/threads/{id}/device-move', { params: { path: { id }, query: { machine_id: machine || undefined } } }),
    { retry: false, staleTime: 0 },
  );

export const useMoveToDevice = (id: string) =>
  useChange({
    send: (body: { machine_id: string }) => api.POST('/threads/{id}/device-move', { ...pathOf(id), body }),
    arrival(client, { machine_id }) {
      // `moving_to` holds a device's name while the change has only its id, so the name comes from
      // the cached preview for this very device. Without that preview `target` is undefined, and
      // only a session that has already reached the device counts as moved.
      const target = client.getQueryData(deviceMoveQuery(id, machine_id).queryKey)?.to;
      // Gives the thread itself rather than a mere sign of arrival, because `onSuccess` needs it
      // just as it would come from the hub's answer.
      return nowSays(client, threadQuery(id), (thread) =>
        thread.machine_id === machine_id || (target && thread.moving_to === target.name) ? thread : undefined,
      );
    },
    onSuccess: (thread, _body, client) => threadChanged(client, id, thread),
  });

export const useAnswerSessionMove = (id: string) =>
  useChange({
    // `askId` belongs in the path, so it is split off and the body keeps only `accept` and
    // `prompt`.
    send: ({ askId, ...body }: MoveAnswer & { askId: string }) =>
      api.POST('/threads/{id}/moves/{ask_id}/answer', { params: { path: { id, ask_id: askId } }, body }),
    // A move still in state "asked" has no answer yet. After that, a yes matches every state but
    // "declined", as an accepted move may have gone further, and a no matches only "declined".
    // With `accept` true and state "declined" the comparison is true === false, so somebody else's
    // no is not taken for this yes.
    arrival: (client, { askId, accept }) =>
      logSays(client, id, KIND.sessionMove, ({ ask_id, state }) =>
        ask_id === askId && state !== 'asked' && accept === (state !== 'declined') ? ARRIVED : undefined,
      ),
    refresh: [threadKeys.thread(id)],
    wait: false,
  });
