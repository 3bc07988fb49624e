// The log of an agent session as the hub keeps it: numbered without holes, and told to everyone who looks.
import type { ThreadEventMessage } from '@/core/hub/threads/web-page/live-events';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';

import type { Company } from './company';
import { todosIn } from './session-facts';
import type { Beat } from './turns';

/** Where a session is. Every visit of a member is such a place. */
export interface Place {
  hub: {
    now(): Date;
    announce(company: Company, message: object, to?: (personId: string) => boolean): void;
    agent: { answer(place: Place, thread: Thread, text: string): void };
  };
  company: Company;
}

const tellEvent = ({ hub, company }: Place, thread: Thread, event: LogEvent) =>
  hub.announce(company, {
    type: 'thread.event',
    data: { thread_id: thread.id, ...event },
  } satisfies ThreadEventMessage);

/** Adds an event to the log and sends it to everyone. The session's record follows. */
export function log(place: Place, thread: Thread, beat: Beat) {
  const events = place.company.logs.get(thread.id);
  const event = { seq: events.length + 1, at: place.hub.now().toISOString(), ...beat };
  events.push(event);
  thread.last_seq = event.seq;
  thread.updated_at = event.at;
  tellEvent(place, thread, event);
  const todos = todosIn([beat]);
  if (todos) change(place, thread, { todos });
  if (beat.kind === KIND.toolResult) {
    const { id, project_id } = thread;
    place.hub.announce(place.company, { type: 'thread.graph', project_id, data: { id } });
  }
}

/** Sends an event that is never kept: streamed text, thoughts, limits. */
export const pass = (place: Place, thread: Thread, { kind, data }: Beat) =>
  tellEvent(place, thread, { seq: 0, kind, at: place.hub.now().toISOString(), data });

/** Changes a session's record. A field set to undefined is gone. */
export function change(place: Place, thread: Thread, fields: Partial<Thread>) {
  Object.assign(thread, fields);
  const { id, state, project_id } = thread;
  place.hub.announce(place.company, { type: 'thread.updated', project_id, data: { id, state } });
}
