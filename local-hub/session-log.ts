// The log of an agent session as the hub keeps it: numbered without holes, and told to everyone who looks.
import type { LogEvent } from '@/core/session/log-event';
import type { Thread } from '@/core/session/thread';
import { listOf, recordOf } from '@/core/session/wire-data';

import type { Company } from './company';
import type { Hub } from './hub';
import type { Beat } from './turns';

/** Where a session is. Every visit of a member is such a place. */
export interface Place {
  hub: Hub;
  company: Company;
}

/** Adds an event. The session's record follows: its last number, its last activity and its to-dos. */
export function append(thread: Thread, log: LogEvent[], { kind, data }: Beat, at: Date): LogEvent {
  const event = { seq: log.length + 1, kind, at: at.toISOString(), data };
  log.push(event);
  thread.last_seq = event.seq;
  thread.updated_at = event.at;
  if (data.tool === 'TodoWrite') thread.todos = countTodos(recordOf(data.input).todos);
  return event;
}

function countTodos(todos: unknown): Thread['todos'] {
  const all = listOf(todos).map(recordOf);
  const doing = all.find(({ status }) => status === 'in_progress')?.content;
  return {
    done: all.filter(({ status }) => status === 'completed').length,
    total: all.length,
    ...(typeof doing === 'string' && { doing }),
  };
}

export function logOf(company: Company, thread: Thread): LogEvent[] {
  const log = company.logs.get(thread.id) ?? [];
  company.logs.set(thread.id, log);
  return log;
}

const tellEvent = ({ hub, company }: Place, thread: Thread, event: LogEvent) =>
  hub.announce(company, { type: 'thread.event', data: { thread_id: thread.id, ...event } });

/** Adds an event to the log and sends it to everyone. */
export function log(place: Place, thread: Thread, beat: Beat) {
  const event = append(thread, logOf(place.company, thread), beat, place.hub.now());
  tellEvent(place, thread, event);
  return event;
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
