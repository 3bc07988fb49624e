// How the hub is asked for a message to a Chief, or a nudge of a session, whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, knownOf, lasting } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { myId } from '@/core/hub/people/use-my-id';
import { messageArrival } from '@/core/hub/threads/arrivals';
import { readEventsAfter } from '@/core/hub/threads/log';
import { KIND } from '@/core/session/log/log-event';

import { projectChiefChatQuery } from './queries';
import type { ChiefMessage } from './records';

/** The chat may begin with this message. Then there was no session before, and everything in its log is new. */
export const chiefMessageArrival = lasting(
  'first message to a Chief',
  (
    client,
    project: string,
    message: ChiefMessage,
  ): Arrival<{ thread_id: string }, { thread: string; after: number }> => ({
    address: `chief ${project}`,
    async known() {
      const { thread_id: thread = '' } = await knownOf(client, projectChiefChatQuery(project));
      return { thread, after: thread ? await messageArrival(client, thread, message).known() : 0 };
    },
    async find({ thread, after }, signal) {
      const { thread_id } = await unwrap(api.GET('/projects/{id}/chief/chat', { ...pathOf(project), signal }));
      if (!thread_id) return undefined;
      const since = thread_id === thread ? after : 0;
      return (await messageArrival(client, thread_id, message).find(since, signal)) && { thread_id };
    },
  }),
);

/** The hub chooses the words of a nudge, and sends them in the person's name. */
export function nudgeArrival(client: QueryClient, session: string): Arrival<void, number> {
  const { known } = messageArrival(client, session, { text: '' });
  return {
    address: `nudge ${session}`,
    known,
    async find(after, signal) {
      const events = await readEventsAfter(session, after, signal);
      const isNudge = events.some(({ kind, data }) => kind === KIND.message && data.sender_id === myId(client));
      return isNudge ? ARRIVED : undefined;
    },
  };
}
