import { useMutation } from '@tanstack/react-query';

import type { CallResult } from '@/core/hub/client/api';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useChange } from '@/core/hub/use-change';

import { mailDraftQuery, mailDraftsQuery, mailKeys } from './queries';
import type { DraftText, MailAction, MailThread, NewDraft } from './records';

/** How long a sent mail waits on the hub, where it can still be taken back. */
export const UNDO_SECONDS = 10;

/** Reads all mail again, also after a refusal. */
export const useMailChange = <Answer, Call>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useChange({ send, refresh: [mailKeys.all], evenAfterFailure: true });

// Conversations

interface ThreadAction {
  id: string;
  action: MailAction;
  /** Where to "move" it. */
  folder?: string;
}

/** The lists show it at once. If the hub refuses, what they read afterwards puts them right. */
export const useMailAction = () =>
  useMutation({
    mutationFn: ({ id, action, folder }: ThreadAction) =>
      unwrap(api.POST('/mail/threads/{id}/actions', { ...pathOf(id), body: { action, folder_id: folder } })),
    onMutate: async (done: ThreadAction, { client }) => {
      const lists = { queryKey: mailKeys.threadLists };
      await client.cancelQueries(lists);
      client.setQueriesData<{ threads: MailThread[] }>(
        lists,
        (list) => list && { ...list, threads: threadsAfter(list.threads, done) },
      );
    },
    onSettled: (_answer, _error, _done, _marks, { client }) => client.invalidateQueries({ queryKey: mailKeys.all }),
  });

const MARKS: Partial<Record<MailAction, Partial<MailThread>>> = {
  read: { unread: false },
  unread: { unread: true },
  star: { starred: true },
  unstar: { starred: false },
};

/** Any action but a mark takes the conversation out of the list. */
function threadsAfter(threads: MailThread[], { id, action }: ThreadAction): MailThread[] {
  const mark = MARKS[action];
  if (!mark) return threads.filter((thread) => thread.id !== id);
  return threads.map((thread) => (thread.id === id ? { ...thread, ...mark } : thread));
}

export const useMailToIssue = () =>
  useChange({
    send: ({ id, projectId, title }: { id: string; projectId: string; title?: string }) =>
      api.POST('/mail/threads/{id}/issue', {
        ...pathOf(id),
        body: { project_id: projectId, title: title?.trim() || undefined },
      }),
  });

/** Posts it into a chat conversation. */
export const useShareMailThread = () =>
  useChange({
    send: ({ id, channelId, note }: { id: string; channelId: string; note?: string }) =>
      api.POST('/mail/threads/{id}/share', {
        ...pathOf(id),
        body: { channel_id: channelId, note: note?.trim() || undefined },
      }),
  });

// Drafts

export const useCreateDraft = () => useMailChange((body: NewDraft) => api.POST('/mail/drafts', { body }));

/**
 * A draft is saved while somebody writes, so nothing is read again. What is cached takes the words over instead: whoever
 * opens the draft again finds them there.
 */
export const useUpdateDraft = () =>
  useMutation({
    mutationFn: ({ id, body }: { id: string; body: DraftText }) =>
      unwrap(api.PATCH('/mail/drafts/{id}', { ...pathOf(id), body })),
    onMutate: ({ id, body }, { client }) => {
      client.setQueryData(mailDraftQuery(id).queryKey, (draft) => draft && { ...draft, ...body });
      client.setQueryData(mailDraftsQuery.queryKey, (drafts) =>
        drafts?.map((draft) => (draft.id === id ? { ...draft, ...body } : draft)),
      );
      // Writing to the list makes it count as fresh, though it may lack a draft that was begun since it was read.
      void client.invalidateQueries({ queryKey: mailKeys.drafts, refetchType: 'none' });
    },
  });

export const useDeleteDraft = () => useMailChange((id: string) => api.DELETE('/mail/drafts/{id}', pathOf(id)));

/** `delay`: the seconds that it waits first. They run from the answer on, so that waits for no refresh. */
export const useSendDraft = () =>
  useChange({
    send: ({ id, delay }: { id: string; delay: number }) =>
      api.POST('/mail/drafts/{id}/send', { ...pathOf(id), body: { delay_seconds: delay } }),
    refresh: [mailKeys.all],
    evenAfterFailure: true,
    wait: false,
  });

/** Takes a mail back that still waits. It is a draft again. */
export const useUndoSend = () => useMailChange((id: string) => api.POST('/mail/drafts/{id}/undo', pathOf(id)));
