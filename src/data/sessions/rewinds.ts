// Taking a session back to just before one of the person's messages. The log itself changes only through the events
// that the hub then sends.
import type { QueryClient } from '@tanstack/react-query';
import { queryOptions } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { eventArrival } from '@/core/hub/threads/arrivals';
import { threadChanged } from '@/core/hub/threads/changes';
import { cachedLog } from '@/core/hub/threads/log';
import { threadKeys } from '@/core/hub/threads/queries';
import { KIND } from '@/core/session/log/log-event';
import { readQuotes, removeQuote, restoreQuotes } from '@/core/session/pending/pending-quotes';
import { quotesOf } from '@/core/session/pending/quotes';
import type { Thread } from '@/core/session/thread';
import { textOf } from '@/lib/wire-data';

/** What a rewind would take away. */
export interface RewindPreview {
  /** How many of the person's turns go, the chosen one among them. */
  turns: number;
  /** The files were kept when that turn began, and can go back as well. */
  files: boolean;
  /** The files that would change. A status is "added", "modified", "deleted", "renamed", "untracked" or another word. */
  repos: { name: string; files: { path: string; status: string }[] }[];
  /** The agent goes on from its own conversation. Otherwise it starts anew, and is told what was said. */
  exact: boolean;
}

export interface RewindResult {
  thread: Thread;
  /** The text of the message that was taken back. */
  text: string;
}

interface Rewind {
  seq: number;
  files: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/rewind': { query: { seq: number }; answer: RewindPreview };
    'POST /threads/{id}/rewind': { body: Rewind; answer: RewindResult };
    'POST /threads/{id}/rewind/undo': { body: { seq: number }; answer: Thread };
  }
}

export const rewindPreviewQuery = (id: string, seq: number) =>
  queryOptions({
    queryKey: [...threadKeys.copy(id), 'rewind', seq],
    queryFn: ({ signal }) =>
      unwrap(api.GET('/threads/{id}/rewind', { params: { path: { id }, query: { seq } }, signal })),
    staleTime: 0,
  });

const eventOf = (client: QueryClient, id: string, seq: unknown) =>
  cachedLog(client, id)?.state.data?.events.find((event) => event.seq === seq);

/** The message to just before which the session went back. */
export const takenBackBy = (client: QueryClient, id: string, rewind: number) =>
  eventOf(client, id, eventOf(client, id, rewind)?.data.seq)?.data ?? {};

/** Whether somebody has written since. An undo of the rewind takes that away for good. */
export const wentOnSince = (client: QueryClient, id: string, rewind: number) =>
  cachedLog(client, id)?.state.data?.events.some(({ kind, seq }) => kind === KIND.message && seq > rewind);

/** Goes back. The message's quotes then wait for the next message, and the answer has its text for the composer. */
export const useRewindThread = (id: string) =>
  useChange({
    send: (body: Rewind) => api.POST('/threads/{id}/rewind', { ...pathOf(id), body }),
    arrival(client, { seq }) {
      const { address, known, find } = eventArrival(client, id, KIND.rewound, (data) => data.seq === seq);
      return {
        address,
        known,
        async find(after, signal) {
          const thread = await find(after, signal);
          return thread && { thread, text: textOf(eventOf(client, id, seq)?.data.text) };
        },
      };
    },
    onSuccess: ({ thread }, { seq }, client) => {
      const message = eventOf(client, id, seq);
      threadChanged(client, id, thread);
      if (message && readQuotes(id).length === 0) restoreQuotes(id, quotesOf(message.data));
    },
    refresh: [threadKeys.copy(id)],
    wait: false,
  });

/**
 * Called with the number of the rewind's own event. The message and its quotes are in the conversation again
 * afterwards.
 */
export const useUndoRewind = (id: string) =>
  useChange({
    send: (seq: number) => api.POST('/threads/{id}/rewind/undo', { ...pathOf(id), body: { seq } }),
    arrival: (client, seq) => eventArrival(client, id, KIND.rewindUndone, (data) => data.rewind === seq),
    onSuccess: (thread, seq, client) => {
      threadChanged(client, id, thread);
      const restored = quotesOf(takenBackBy(client, id, seq)).map(({ text }) => text);
      for (const quote of readQuotes(id)) if (restored.includes(quote.text)) removeQuote(id, quote.id);
    },
    refresh: [threadKeys.copy(id)],
    wait: false,
  });
