/** The files that agents touched, in one session or in a whole project. */
export const sessionGraphKeys = {
  thread: (id: string) => ['session-graph', 'thread', id],
  project: (id: string) => ['session-graph', 'project', id],
} as const;

export const sideChatsKey = (thread: string) => ['threads', thread, 'side-chats'];
