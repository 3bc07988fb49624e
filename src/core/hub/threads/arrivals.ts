// How the hub is asked for a message, or for a new session, whose answer was lost.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { knownOf, lasting, readAnew } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { myId } from '@/core/hub/people/use-my-id';
import type { LogEvent } from '@/core/session/log/log-event';
import { queued, withoutArrived } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';

import { tellQueue } from './beside-queue';
import { cachedLog, readEventsAfter } from './log';
import { inRepo, threadDiffQuery, threadQuery, threadsQuery } from './queries';
import type { AgentChoice, StartThreadBody, ThreadMessageBody } from './records';

type Words = Pick<ThreadMessageBody, 'text' | 'attachments'>;

const readThread = (id: string, signal?: AbortSignal) => unwrap(api.GET('/threads/{id}', { ...pathOf(id), signal }));

/** Whether these words of the person are among the events that a session has had since. */
function hasTaken(client: QueryClient, { text, attachments }: Words, after: number, events: LogEvent[]) {
  const went = { sender: myId(client) };
  return withoutArrived([{ ...queued(text, attachments), after, went }], 0, events).length === 0;
}

/** The number of the newest event that the phone knows of. Its log of the session may be behind the session's record. */
export function newestKnown(client: QueryClient, session: string) {
  const thread = client.getQueryData(threadQuery(session).queryKey);
  const log = cachedLog(client, session)?.state.data;
  return thread || log ? Math.max(thread?.last_seq ?? 0, log?.lastSeq ?? 0) : undefined;
}

const newestEvent = async (client: QueryClient, session: string) =>
  newestKnown(client, session) ?? (await readThread(session)).last_seq;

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
  address: `${kind} ${session}`,
  known: () => newestEvent(client, session),
  async find(after, signal) {
    const events = await readEventsAfter(session, after, signal);
    const said = events.filter((event) => event.kind === kind).map(({ data }) => says(data));
    return said.findLast((answer) => answer !== undefined);
  },
});

/** The same for a change that has the session for its answer. Without `isIt` it does not matter who made the event. */
export function eventArrival(
  client: QueryClient,
  session: string,
  kind: string,
  isIt: (data: WireRecord) => boolean = () => true,
): Arrival<Thread, number> {
  const { find, ...said } = logSays(client, session, kind, (data) => (isIt(data) ? ({} as Thread) : undefined));
  return {
    ...said,
    find: async (after, signal) => ((await find(after, signal)) ? readThread(session, signal) : undefined),
  };
}

export const messagesTo = (session: string) => `session ${session}`;

export const messageArrival = lasting(
  'message',
  (client, session: string, { text, attachments }: Words): Arrival<Thread, number> => {
    const message = { text, attachments };
    return {
      address: messagesTo(session),
      known: () => newestEvent(client, session),
      seen(after) {
        const { events = [], lastSeq = 0 } = cachedLog(client, session)?.state.data ?? {};
        // The session's record may be from before it. Where its log stands is all that such an answer tells.
        return hasTaken(client, message, after, events) ? ({ last_seq: lastSeq } as Thread) : undefined;
      },
      async find(after, signal) {
        const events = await readEventsAfter(session, after, signal);
        return hasTaken(client, message, after, events) ? readThread(session, signal) : undefined;
      },
      arrived: (thread) => tellQueue(client, session, message, thread),
    };
  },
);

/** With another mode or model the same words are still the same start. */
export type StartWords = Words & Pick<StartThreadBody, 'project_id' | 'issue_id'>;

export const startArrival = lasting(
  'start',
  (
    client,
    { project_id, provider, model = '', ...words }: StartWords & Partial<AgentChoice>,
  ): Arrival<Thread, string[]> => ({
    address: 'sessions',
    known: async () => (await knownOf(client, threadsQuery())).map(({ id }) => id),
    async find(known, signal) {
      const { threads } = await unwrap(api.GET('/threads', { params: { query: { project_id } }, signal }));
      const started: Thread[] = [];
      for (const thread of threads.filter(({ id }) => !known.includes(id)))
        if (hasTaken(client, words, 0, await readEventsAfter(thread.id, 0, signal))) started.push(thread);
      // The sessions of further models have the same message.
      return started.find((thread) => thread.provider === provider && thread.model === model) ?? started[0];
    },
  }),
);

/**
 * Finds a commit by its words. An older one may have the same, so what was uncommitted must be gone as well. No commit
 * waits for a slow computer: when the phone has not read what is uncommitted, the commit goes, and is not looked for.
 */
export const commitArrival = lasting(
  'commit',
  (
    client,
    session: string,
    repo: string,
    message: string,
  ): Arrival<{ sha: string; branch: string }, string[] | undefined> => {
    const copy = threadDiffQuery(session, 'uncommitted', repo);
    const paths = client.getQueryData(copy.queryKey)?.files.map(({ path }) => path);
    return {
      // A commit of other files is another one, whatever its words.
      address: `commits ${session} ${repo} ${String(paths)}`,
      known: () => (paths?.length ? paths : undefined),
      async find(uncommitted = [], signal) {
        const { commits } = await unwrap(api.GET('/threads/{id}/commits', { ...inRepo(session, repo, {}), signal }));
        const [newest] = commits;
        // A summary is the beginning of the message, in one line.
        if (!newest || !message.trim().replace(/\s+/g, ' ').startsWith(newest.summary)) return undefined;
        const { files, branch } = await readAnew(client, copy);
        return files.some((file) => uncommitted.includes(file.path)) ? undefined : { sha: newest.sha, branch };
      },
    };
  },
);
