import type { QueryClient } from '@tanstack/react-query';

import { knownUntil, newIn } from '@/core/hub/changes/arrival';
import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import type { Change } from '@/core/hub/changes/use-change';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { placeIn, putBack } from '@/core/hub/threads/list-changes';
import { mailInChatArrival } from '@/data/chat/arrivals';

import { mailIssueArrival, sendArrival, stateArrival } from './arrivals';
import { mailDraftQuery, mailDraftsQuery, mailKeys } from './queries';
import type { DraftText, MailDraft, NewDraft } from './records';
import type { ThreadAction, ThreadList } from './thread-lists';
import { THREAD_ACTION, threadsAfter } from './thread-lists';

/** How long a sent mail waits on the hub, where it can still be taken back. */
export const UNDO_SECONDS = 10;

/** A change after which all mail is read again. Nobody waits for that, as the change itself is done. */
export const useMailChange = <Answer, Call>(change: Change<Answer, Call>) =>
  useChange({ ...change, refresh: [mailKeys.all], wait: false });

// Conversations

/** The lists show the action at once. When it fails, the conversation is where it was. */
export const useMailAction = () =>
  useOwnMutation({
    mutationKey: THREAD_ACTION,
    mutationFn: ({ id, action, folder }: ThreadAction) =>
      unwrap(
        api.POST('/mail/threads/{id}/actions', {
          ...pathOf(id),
          body: { action, folder_id: folder },
          // Deleting is not repeated: the second request would not find the conversation, and fail.
          ...(action !== 'delete' && SENT_SURELY),
        }),
      ),
    onMutate: async (done: ThreadAction, { client }) => {
      const lists = { queryKey: mailKeys.threadLists };
      await client.cancelQueries(lists);
      const places = client
        .getQueriesData<ThreadList>(lists)
        .map(([queryKey, list]) => ({ queryKey, place: placeIn(list?.threads, done.id) }));
      client.setQueriesData<ThreadList>(lists, (list) => list && { threads: threadsAfter(list.threads, done) });
      return places;
    },
    onError: (_error, _done, places, { client }) => {
      for (const { queryKey, place } of places ?? []) {
        client.setQueryData<ThreadList>(queryKey, (list) => list && place && { threads: putBack(list.threads, place) });
      }
    },
    onSettled: (_answer, _error, { action }, _marks, { client }) =>
      void client.invalidateQueries({
        queryKey: mailKeys.all,
        // A conversation is marked read when it has just been opened, and need not be read again for that.
        predicate: ({ queryKey }) => action !== 'read' || queryKey[1] !== 'thread',
      }),
  });

export const useMailToIssue = () =>
  useChange({
    send: ({ id, projectId, title }: { id: string; projectId: string; title?: string }) =>
      api.POST('/mail/threads/{id}/issue', {
        ...pathOf(id),
        body: { project_id: projectId, title: title?.trim() || undefined },
      }),
    arrival: (client, { projectId, title }) => mailIssueArrival(client, projectId, title?.trim() || undefined),
    failure: 'Not filed',
    refresh: ({ projectId }) => [queryKeys.issues(projectId), queryKeys.milestones(projectId)],
  });

export const useShareMailThread = () =>
  useChange({
    send: ({ id, channelId, note }: { id: string; channelId: string; note?: string }) =>
      api.POST('/mail/threads/{id}/share', {
        ...pathOf(id),
        body: { channel_id: channelId, note: note?.trim() || undefined },
      }),
    arrival: (client, { channelId }) => mailInChatArrival(client, channelId),
    failure: 'Not shared',
    refresh: ({ channelId }) => [queryKeys.messages(channelId), queryKeys.channels],
  });

// Drafts

/** Shows in the list at once what has become of a draft. */
const listDraft = (client: QueryClient, id: string, change: (draft: MailDraft) => MailDraft | []) =>
  client.setQueryData(mailDraftsQuery.queryKey, (drafts) =>
    drafts?.flatMap((draft) => (draft.id === id ? change(draft) : draft)),
  );

export const useCreateDraft = () =>
  useChange({
    send: (body: NewDraft) => api.POST('/mail/drafts', { body }),
    arrival(client, { kind, mailbox_id }) {
      const since = knownUntil();
      const isIt = (one: MailDraft) => one.kind === kind && one.mailbox_id === mailbox_id && one.updated_at > since;
      // A draft opens at once, without another look at the list first.
      const known = () => client.getQueryData(mailDraftsQuery.queryKey)?.map(({ id }) => id) ?? [];
      return { ...newIn(client, mailDraftsQuery, isIt), known };
    },
    refresh: [mailKeys.drafts],
    wait: false,
  });

/** The cache has a draft only between its making and its opening. Otherwise old words could come up. */
export const readDraft = (client: QueryClient, id: string) =>
  client
    .fetchQuery(mailDraftQuery(id))
    .finally(() => client.removeQueries({ queryKey: mailKeys.draft(id), exact: true }));

/** A draft is saved while somebody writes, so nothing is read again, and the list takes the words over. */
export const useUpdateDraft = () =>
  useOwnMutation({
    mutationFn: ({ id, body }: { id: string; body: DraftText }) =>
      unwrap(api.PATCH('/mail/drafts/{id}', { ...pathOf(id), body })),
    onMutate: ({ id, body }, { client }) => {
      listDraft(client, id, (draft) => ({ ...draft, ...body }));
      // The cache takes a list that was written to for fresh, although it may lack a draft that was begun since the
      // last read.
      void client.invalidateQueries({ queryKey: mailKeys.drafts, refetchType: 'none' });
    },
  });

export const useDeleteDraft = () =>
  useMailChange({
    send: (id: string) => api.DELETE('/mail/drafts/{id}', pathOf(id)),
    failure: null,
    onSuccess: (_answer, id, client) => listDraft(client, id, () => []),
  });

interface Sent {
  id: string;
  subject: string;
  /** The seconds that it waits first. Once it is delivered, its draft is gone. */
  delay: number;
  /** Saves the last words first. */
  save: () => Promise<unknown>;
}

export const useSendDraft = () =>
  useMailChange({
    run: ({ id, subject, delay, save }: Sent, client, once) =>
      once(sendArrival(client, id), subject, async () => {
        await save();
        await unwrap(api.POST('/mail/drafts/{id}/send', { ...pathOf(id), body: { delay_seconds: delay } }));
      }),
    failure: 'Not sent',
    onSuccess: (_answer, { id }, client) => listDraft(client, id, (draft) => ({ ...draft, state: 'sending' })),
  });

/** Takes back a mail that still waits on the hub. It becomes a draft again. */
export const useUndoSend = () =>
  useMailChange({
    send: (id: string) => api.POST('/mail/drafts/{id}/undo', pathOf(id)),
    arrival: (client, id) => stateArrival(client, id, true),
  });
