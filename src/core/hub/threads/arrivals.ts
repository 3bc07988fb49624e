// How the hub is asked for a message, or for a new session, whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { newIn, readAnew } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { myId } from '@/core/hub/people/use-my-id';
import type { LogEvent } from '@/core/session/log/log-event';
import type { QueuedMessage } from '@/core/session/send-queue';
import { queued, settledSteers } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';

import { cachedLog, readEventsAfter } from './log';
import { threadDiffQuery, threadQuery, threadsQuery } from './queries';
import type { StartThreadBody, ThreadMessageBody } from './records';

type Words = Pick<ThreadMessageBody, 'text' | 'attachments'>;

/** Whether the session's log has taken an item that went once before. */
const hasTaken = (item: QueuedMessage, events: LogEvent[]) => settledSteers([item], 0, events).length > 0;

const readThread = (id: string, signal?: AbortSignal) => unwrap(api.GET('/threads/{id}', { ...pathOf(id), signal }));

const hasArrived = async (session: string, item: QueuedMessage, signal?: AbortSignal) =>
  item.after !== undefined && hasTaken(item, await readEventsAfter(session, item.after, signal));

const wentAfter = (client: QueryClient, after: number, { text, attachments }: Words): QueuedMessage => ({
  ...queued(text, attachments),
  after,
  went: { text, attachments, sender: myId(client) },
});

/** The number of the session's newest event. The log that the phone holds may be behind the session's record. */
async function newestEvent(client: QueryClient, session: string) {
  const thread = client.getQueryData(threadQuery(session).queryKey);
  const log = cachedLog(client, session)?.state.data;
  if (!thread && !log) return (await client.fetchQuery(threadQuery(session))).last_seq;
  return Math.max(thread?.last_seq ?? 0, log?.lastSeq ?? 0);
}

/**
 * Finds a change that leaves an event in the session's log, such as the answer to an agent's question. `says` reads what
 * became of the change from an event of this kind, or gives nothing when the event is about something else.
 */
export const logSays = <Answer>(
  client: QueryClient,
  session: string,
  kind: string,
  says: (data: WireRecord) => Answer | undefined,
): Arrival<Answer, number> => ({
  place: `${kind} ${session}`,
  settles: true,
  known: () => newestEvent(client, session),
  async find(after, signal) {
    const events = await readEventsAfter(session, after, signal);
    const said = events.filter((event) => event.kind === kind).map(({ data }) => says(data));
    return said.findLast((answer) => answer !== undefined);
  },
});

/** The same for a change that has this kind of event to itself, and the session for its answer. */
export function eventArrival(client: QueryClient, session: string, kind: string): Arrival<Thread, number> {
  const { find, ...said } = logSays(client, session, kind, () => ({}) as Thread);
  return {
    ...said,
    find: async (after, signal) => ((await find(after, signal)) ? readThread(session, signal) : undefined),
  };
}

export const messagesTo = (session: string) => `session ${session}`;

export const messageArrival = (client: QueryClient, session: string, message: Words): Arrival<Thread, number> => ({
  place: messagesTo(session),
  known: () => newestEvent(client, session),
  seen(after) {
    const { events = [], lastSeq = 0 } = cachedLog(client, session)?.state.data ?? {};
    // The session's record may be from before it. Where its log stands is all that such an answer tells.
    return hasTaken(wentAfter(client, after, message), events) ? ({ last_seq: lastSeq } as Thread) : undefined;
  },
  find: async (after, signal) =>
    (await hasArrived(session, wentAfter(client, after, message), signal)) ? readThread(session, signal) : undefined,
});

export function startArrival(
  client: QueryClient,
  { project_id, machine_id, also = [], ...first }: StartThreadBody,
): Arrival<Thread, string[]> {
  const isFurther = ({ provider, account, model }: Thread) =>
    also.some((one) => one.provider === provider && (one.account ?? '') === account && (one.model ?? '') === model);
  return {
    place: 'sessions',
    known: async () => (await client.ensureQueryData(threadsQuery())).map(({ id }) => id),
    async find(known, signal) {
      const { threads } = await unwrap(api.GET('/threads', { params: { query: { project_id } }, signal }));
      const started: Thread[] = [];
      for (const thread of threads) {
        const isNew = thread.machine_id === machine_id && !known.includes(thread.id);
        if (isNew && (await hasArrived(thread.id, wentAfter(client, 0, first), signal))) started.push(thread);
      }
      // The sessions of further models have the same message, and may even have the same model.
      return started.find((thread) => !isFurther(thread)) ?? started[0];
    },
  };
}

/**
 * Finds a commit by its words. An older one may have the same, so what was uncommitted must be gone as well. No commit
 * waits for a slow computer: when the phone has not read what is uncommitted, the commit goes, and is not looked for.
 */
export function commitArrival(
  client: QueryClient,
  session: string,
  repo: string,
  message: string,
): Arrival<{ sha: string; branch: string }, string[] | undefined> {
  const copy = threadDiffQuery(session, 'uncommitted', repo);
  const paths = client.getQueryData(copy.queryKey)?.files.map(({ path }) => path);
  return {
    // A commit of other files is another one, whatever its words.
    place: `commits ${session} ${repo} ${String(paths)}`,
    known: () => (paths?.length ? paths : undefined),
    async find(uncommitted = [], signal) {
      const params = { path: { id: session }, query: { repo: repo || undefined } };
      const { commits } = await unwrap(api.GET('/threads/{id}/commits', { params, signal }));
      const [newest] = commits;
      // A summary is the beginning of the message, in one line.
      if (!newest || !message.trim().replace(/\s+/g, ' ').startsWith(newest.summary)) return undefined;
      const { files, branch } = await readAnew(client, copy);
      return files.some((file) => uncommitted.includes(file.path)) ? undefined : { sha: newest.sha, branch };
    },
  };
}

/** A fork has no mark of its own: it is the new session on the same computer that works on the same project. */
export function forkArrival(client: QueryClient, session: string): Arrival<Thread, string[]> {
  const from = client.getQueryData(threadQuery(session).queryKey);
  const isFork = ({ machine_id, project_id }: Thread) =>
    !from || (machine_id === from.machine_id && project_id === from.project_id);
  return newIn(client, threadsQuery(), isFork);
}
