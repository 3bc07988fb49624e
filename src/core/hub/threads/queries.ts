import type { QueryClient } from '@tanstack/react-query';
import { queryOptions, replaceEqualDeep } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { writeCached } from '@/core/hub/reads/write-cached';
import { withoutPendingDeletes } from '@/core/session/pending-deletes';
import { msUntilNextWake } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';

import { withChangesUnderWay } from './list-changes';

export const threadKeys = {
  machines: ['machines'],
  threads: ['threads'],
  /** The lists of all sessions, of a project's, and the archive. */
  lists: ['threads', 'list'],
  threadList: (project?: string) => ['threads', 'list', project ?? 'all'],
  archived: ['threads', 'list', 'archived'],
  searches: ['threads', 'search'],
  thread: (id: string) => ['threads', 'one', id],
  logs: ['thread-log'],
  log: (id: string) => ['thread-log', id],
  event: (id: string, seq: number) => ['thread-log-event', id, seq],
  /** Everything read from the session's working copy. */
  copy: (id: string) => ['thread-copy', id],
  diff: (id: string, scope: string, repo = '') => ['thread-copy', id, 'diff', scope, repo],
  files: (id: string, path: string, repo = '') => ['thread-copy', id, 'files', path, repo],
  queue: (id: string) => ['thread-queue', id],
  capabilities: (id: string) => ['thread-capabilities', id],
  nextPrompts: (id: string) => ['thread-next-prompts', id],
} as const;

/** The longest wait of a timer, 24.8 days: a longer one would fire at once, again and again. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

/** A list may be long. So what changes in sessions is read with each of them, and the lists follow at this pace. */
export const LIST_PACE = { rest: 10_000 };

/** A list is read again when the first of its snoozes has ended. */
export function wakeInterval(threads: Thread[] | undefined, now: number) {
  const wait = msUntilNextWake(threads, now);
  return wait && Math.min(wait, LONGEST_WAIT_MS);
}

export const machinesQuery = hubListQuery(threadKeys.machines, 'machines', () => api.GET('/machines'));

async function readList(client: QueryClient, query: { project_id?: string; state?: 'archived' }) {
  const { threads } = await unwrap(api.GET('/threads', { params: { query } }));
  return withChangesUnderWay(client, threads);
}

export const threadsQuery = (project?: string) =>
  queryOptions({
    queryKey: threadKeys.threadList(project),
    queryFn: ({ client }) => readList(client, { project_id: project }),
    select: withoutPendingDeletes,
    meta: LIST_PACE,
    refetchInterval: ({ state }) => wakeInterval(state.data, Date.now()),
  });

export const archivedThreadsQuery = queryOptions({
  queryKey: threadKeys.archived,
  queryFn: ({ client }) => readList(client, { state: 'archived' }),
  select: withoutPendingDeletes,
  meta: LIST_PACE,
});

export const threadQuery = (id: string) =>
  queryOptions({
    queryKey: threadKeys.thread(id),
    queryFn: async (read) => {
      const { client } = read;
      const thread = await unwrap(api.GET('/threads/{id}', pathOf(id)));
      const withIt = (threads: Thread[]) => withChangesUnderWay(client, withNews(threads, thread));
      // When a newer read has taken the place of this one, the lists know more. Asked for earlier, `signal` would end the
      // read with the screen that is left, and the lists would miss its news.
      if (!read.signal.aborted) writeCached(client, threadKeys.lists, withIt);
      return thread;
    },
    meta: { live: true },
  });

const isArchived = ({ state }: Thread) => state === 'archived';

/** The list with the session as it is now. It loses one that has come to the archive, or back. */
function withNews(threads: Thread[], thread: Thread): Thread[] {
  const at = threads.findIndex(({ id }) => id === thread.id);
  const known = threads[at];
  if (!known) return threads;
  if (isArchived(known) !== isArchived(thread)) return threads.toSpliced(at, 1);
  const now = replaceEqualDeep(known, thread);
  return now === known ? threads : threads.toSpliced(at, 1, now);
}

/** The session as one of the lists has it. It stands in until the session itself has been read. */
export const listedThread = (client: QueryClient, id: string) =>
  client
    .getQueriesData<Thread[]>({ queryKey: threadKeys.lists })
    .flatMap(([, threads]) => threads ?? [])
    .find((thread) => thread.id === id);

/** Live events keep it current. */
export const threadCapabilitiesQuery = (id: string) =>
  hubQuery(threadKeys.capabilities(id), () => api.GET('/threads/{id}/capabilities', pathOf(id)), {
    staleTime: Infinity,
    meta: { live: true },
  });

/** Live events keep it current. */
export const nextPromptsQuery = (id: string) =>
  hubQuery(threadKeys.nextPrompts(id), () => api.GET('/threads/{id}/next-prompts', pathOf(id)), {
    staleTime: Infinity,
    meta: { live: true },
  });

/** The options of a call on a session's working copy. `repo` is empty for its only repository. */
export const inRepo = <Query extends object>(id: string, repo: string, query: Query) => ({
  params: { path: { id }, query: { ...query, repo: repo || undefined } },
});

export const threadDiffQuery = (id: string, scope: string, repo = '') =>
  hubQuery(threadKeys.diff(id, scope, repo), () => api.GET('/threads/{id}/diff', inRepo(id, repo, { scope })), {
    retry: false,
  });

export const threadFilesQuery = (id: string, path: string, repo = '') =>
  hubQuery(
    threadKeys.files(id, path, repo),
    () => api.GET('/threads/{id}/files', inRepo(id, repo, { path: path || undefined })),
    { retry: false },
  );
