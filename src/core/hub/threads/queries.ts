import type { QueryClient } from '@tanstack/react-query';
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { withoutPendingDeletes } from '@/core/session/pending-deletes';
import { msUntilNextWake } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';

import { withChangesUnderWay } from './list-changes';

export const threadKeys = {
  machines: ['machines'],
  threads: ['threads'],
  threadList: (project?: string) => ['threads', 'list', project ?? 'all'],
  archived: ['threads', 'list', 'archived'],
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

/** A list is read again when the first of its snoozes has ended. */
export function wakeInterval(threads: Thread[] | undefined, now: number) {
  const wait = msUntilNextWake(threads, now);
  return wait && Math.min(wait, LONGEST_WAIT_MS);
}

export const machinesQuery = queryOptions({
  queryKey: threadKeys.machines,
  queryFn: async () => (await unwrap(api.GET('/machines'))).machines,
});

async function readList(client: QueryClient, query: { project_id?: string; state?: 'archived' }) {
  const { threads } = await unwrap(api.GET('/threads', { params: { query } }));
  return withChangesUnderWay(client, threads);
}

export const threadsQuery = (project?: string) =>
  queryOptions({
    queryKey: threadKeys.threadList(project),
    queryFn: ({ client }) => readList(client, { project_id: project }),
    select: withoutPendingDeletes,
    refetchInterval: ({ state }) => wakeInterval(state.data, Date.now()),
  });

export const archivedThreadsQuery = queryOptions({
  queryKey: threadKeys.archived,
  queryFn: ({ client }) => readList(client, { state: 'archived' }),
  select: withoutPendingDeletes,
});

export const threadQuery = (id: string) =>
  queryOptions({
    queryKey: threadKeys.thread(id),
    queryFn: () => unwrap(api.GET('/threads/{id}', { params: { path: { id } } })),
    meta: { live: true },
  });

/** The session as one of the lists has it. It stands in until the session itself has been read. */
export const listedThread = (client: QueryClient, id: string) =>
  client
    .getQueriesData<Thread[]>({ queryKey: [...threadKeys.threads, 'list'] })
    .flatMap(([, threads]) => threads ?? [])
    .find((thread) => thread.id === id);

/** Live events keep it current. */
export const threadCapabilitiesQuery = (id: string) =>
  queryOptions({
    queryKey: threadKeys.capabilities(id),
    queryFn: () => unwrap(api.GET('/threads/{id}/capabilities', { params: { path: { id } } })),
    staleTime: Infinity,
  });

/** Live events keep it current. */
export const nextPromptsQuery = (id: string) =>
  queryOptions({
    queryKey: threadKeys.nextPrompts(id),
    queryFn: () => unwrap(api.GET('/threads/{id}/next-prompts', { params: { path: { id } } })),
    staleTime: Infinity,
  });

export const threadDiffQuery = (id: string, scope: string, repo = '') =>
  queryOptions({
    queryKey: threadKeys.diff(id, scope, repo),
    queryFn: () =>
      unwrap(api.GET('/threads/{id}/diff', { params: { path: { id }, query: { scope, repo: repo || undefined } } })),
    retry: false,
  });

export const threadFilesQuery = (id: string, path: string, repo = '') =>
  queryOptions({
    queryKey: threadKeys.files(id, path, repo),
    queryFn: () =>
      unwrap(
        api.GET('/threads/{id}/files', {
          params: { path: { id }, query: { path: path || undefined, repo: repo || undefined } },
        }),
      ),
    retry: false,
  });
