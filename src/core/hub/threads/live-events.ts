// Session events from the live socket, applied to the cache. Many come each second while an agent writes, so an event
// finds what it changes by key and costs the same however long the log is.
import type { Query, QueryClient } from '@tanstack/react-query';

import { readLiveMessage } from '@/core/hub/live-message';
import { applyLimitWaitEvent } from '@/core/hub/usage/live-limit-wait';
import type { LiveEvent, ThreadLog } from '@/core/session/log/log-event';
import { applyLiveEvent } from '@/core/session/log/thread-log';
import { isRecord, recordOf, textOf } from '@/lib/wire-data';

import { cachedLog, writeLog } from './log';
import { threadKeys } from './queries';
import type { NextPrompts, ThreadCapabilities } from './records';

export const THREAD_EVENT = 'thread.event';
export const NEXT_PROMPTS_KIND = 'next_prompts';

/** Reads a message of the live socket; null when it is no session event. */
export function parseThreadEvent(frame: unknown): LiveEvent | null {
  const message = readLiveMessage(frame);
  if (message?.type !== THREAD_EVENT || !isRecord(message.data)) return null;
  const { thread_id, seq, kind, at, data } = message.data;
  if (typeof thread_id !== 'string' || typeof seq !== 'number' || typeof kind !== 'string') return null;
  return { thread_id, seq, kind, at: textOf(at), data: recordOf(data) };
}

/**
 * Writes each log once, however many of the events belong to it: after each write, everything that reads the log looks
 * at it again.
 */
export function applyThreadEvents(client: QueryClient, events: LiveEvent[]) {
  const ofLogs = events.filter(
    (event) =>
      !applySessionEvent(client, event) && !applyLimitWaitEvent(client, event) && !applyNextPromptsEvent(client, event),
  );
  for (const id of new Set(ofLogs.map(({ thread_id }) => thread_id))) {
    const own = ofLogs.filter(({ thread_id }) => thread_id === id);
    applyLogEvents(client, id, own);
  }
}

/** Takes an event that describes the session and is no part of its conversation: commands, context and limits. */
export function applySessionEvent(client: QueryClient, event: LiveEvent): boolean {
  const patch = event.seq === 0 && capabilitiesPatch(event);
  if (!patch) return false;
  const queryKey = threadKeys.capabilities(event.thread_id);
  const held = client.getQueryData<ThreadCapabilities>(queryKey);
  if (held) client.setQueryData<ThreadCapabilities>(queryKey, { ...held, ...patch });
  else void client.invalidateQueries({ queryKey });
  return true;
}

function capabilitiesPatch({ kind, data }: LiveEvent): Partial<ThreadCapabilities> | undefined {
  const { capabilities, context, plan_limits } = data as Partial<ThreadCapabilities> & { plan_limits?: unknown };
  if (kind === 'capabilities' && capabilities) return { capabilities };
  if (kind === 'context' && context) return { context };
  if (kind === 'limits' && Array.isArray(plan_limits)) return { limits: plan_limits };
  return undefined;
}

export function applyNextPromptsEvent(client: QueryClient, { thread_id, seq, kind, data }: LiveEvent): boolean {
  if (kind !== NEXT_PROMPTS_KIND) return false;
  const { after_seq, prompts, pending } = data;
  if (seq !== 0 || typeof after_seq !== 'number' || !Array.isArray(prompts)) return true;
  client.setQueryData<NextPrompts>(threadKeys.nextPrompts(thread_id), (held) =>
    held && held.after_seq > after_seq
      ? held
      : { after_seq, pending: pending === true, prompts: prompts.filter(isPrompt) },
  );
  return true;
}

const isPrompt = (prompt: unknown): prompt is NextPrompts['prompts'][number] =>
  isRecord(prompt) && typeof prompt.text === 'string' && typeof prompt.kind === 'string';

function applyLogEvents(client: QueryClient, id: string, events: LiveEvent[]) {
  const query = cachedLog(client, id);
  if (!query) return;
  const { data: held, fetchStatus } = query.state;
  const fetching = fetchStatus === 'fetching';
  let log = held;
  let incomplete = false;
  for (const event of events) {
    const applied = log && applyLiveEvent(log, event);
    if (applied && !applied.gap) log = applied.log;
    else if (fetching && event.seq > 0) holdBack(client, query, event);
    else if (applied) incomplete = true;
  }
  if (log && log !== held) writeLog(client, id, log);
  if (incomplete) void client.invalidateQueries({ queryKey: query.queryKey });
}

const MISSED = ' …';

/** Marks the place in half-written replies where words are missing, as nobody heard them without a live socket. */
export const markMissedWords = (client: QueryClient) =>
  client.setQueriesData<ThreadLog>({ queryKey: threadKeys.logs }, (log) =>
    log?.streaming && !log.streaming.endsWith(MISSED) ? { ...log, streaming: log.streaming + MISSED } : undefined,
  );

/** Numbered events that came too early for a log that is being fetched, by session. */
const heldBack = new WeakMap<QueryClient, Map<string, LiveEvent[]>>();

/** Keeps the event until the fetch has ended, and applies it then. */
function holdBack(client: QueryClient, query: Query<ThreadLog>, event: LiveEvent) {
  const lists = heldBack.get(client) ?? new Map<string, LiveEvent[]>();
  heldBack.set(client, lists);
  const waiting = lists.get(event.thread_id);
  if (waiting) {
    waiting.push(event);
    return;
  }
  const events = [event];
  lists.set(event.thread_id, events);
  const unsubscribe = client.getQueryCache().subscribe((notice) => {
    if (notice.query !== query) return;
    // A query that is removed in the middle of its fetch says "fetching" for ever.
    const removed = notice.type === 'removed';
    if (!removed && query.state.fetchStatus === 'fetching') return;
    unsubscribe();
    lists.delete(event.thread_id);
    if (!removed) applyThreadEvents(client, events);
  });
}
