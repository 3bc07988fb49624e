import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { threadKeys } from '@/core/hub/threads/queries';

/** The files that agents touched, in one session or in a whole project. */
export const sessionGraphKeys = {
  thread: (id: string) => ['session-graph', 'thread', id],
  project: (id: string) => ['session-graph', 'project', id],
} as const;

/** `mark` is the log's `planMark`: the agent's next change of its plan makes another key. */
export const planKey = (thread: string, ...mark: number[]) => [...threadKeys.thread(thread), 'plan', ...mark];
export const sideChatKey = (thread: string) => ['threads', thread, 'side-chat'];
export const sideChatsKey = (thread: string) => ['threads', thread, 'side-chats'];

export const threadPlanQuery = (thread: string, mark: number) =>
  hubQuery(planKey(thread, mark), () => api.GET('/threads/{id}/plan', pathOf(thread)));

const PENDING_ANSWER_EVERY_MS = 1500;

/** The questions asked on the side, oldest first. Read again and again while one waits for its answer. */
export const sideChatQuery = (thread: string) =>
  hubListQuery(sideChatKey(thread), 'messages', () => api.GET('/threads/{id}/side-chat', pathOf(thread)), {
    refetchInterval: ({ state: { data = [] } }) => data.some(({ pending }) => pending) && PENDING_ANSWER_EVERY_MS,
  });

export const threadGraphQuery = (thread: string) =>
  hubQuery(sessionGraphKeys.thread(thread), () => api.GET('/threads/{id}/graph', pathOf(thread)));
