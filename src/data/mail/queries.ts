import { queryOptions } from '@tanstack/react-query';

import { tellIfUnheard } from '@/core/hub/changes/unheard-failures';
import { api, unwrap } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import type { MailDraft, MailFilter } from './records';
import { withActionsUnderWay } from './thread-lists';

export const mailKeys = {
  all: ['mail'],
  presets: ['mail', 'presets'],
  mailboxes: ['mail', 'mailboxes'],
  members: (mailbox: string) => ['mail', 'members', mailbox],
  threadLists: ['mail', 'threads'],
  threads: (filter: MailFilter) => ['mail', 'threads', filter],
  thread: (id: string, images: boolean) => ['mail', 'thread', id, images],
  drafts: ['mail', 'drafts'],
  draft: (id: string) => ['mail', 'draft', id],
} as const;

export const mailboxesQuery = hubQuery(mailKeys.mailboxes, () => api.GET('/mail/mailboxes'));

/** The old list stays on show while a search of the same place runs. */
export const mailThreadsQuery = (filter: MailFilter) =>
  queryOptions({
    queryKey: mailKeys.threads(filter),
    queryFn: async ({ client }) => {
      const query = { ...filter, q: filter.q || undefined, unread: filter.unread || undefined };
      const { threads } = await unwrap(api.GET('/mail/threads', { params: { query } }));
      return { threads: withActionsUnderWay(client, threads) };
    },
    placeholderData: (old, oldQuery) => {
      const { view, mailbox, folder } = (oldQuery?.queryKey[2] ?? {}) as Partial<MailFilter>;
      return view === filter.view && mailbox === filter.mailbox && folder === filter.folder ? old : undefined;
    },
  });

/** With `images`, the pictures that its HTML loads from other servers. */
export const mailThreadQuery = (id: string, images: boolean) =>
  queryOptions({
    queryKey: mailKeys.thread(id, images),
    queryFn: () => {
      const query = { images: images || undefined };
      return unwrap(api.GET('/mail/threads/{id}', { params: { path: { id }, query } }));
    },
  });

export const mailDraftsQuery = queryOptions({
  queryKey: mailKeys.drafts,
  queryFn: async ({ client }) => {
    // By the answer, the person may have thrown away one that had failed.
    const before = client.getQueryData<MailDraft[]>(mailKeys.drafts);
    const { drafts } = await unwrap(api.GET('/mail/drafts'));
    tellUndelivered(drafts, before);
    return drafts;
  },
});

/**
 * Whether a mail can be delivered shows only seconds after it was sent, when the person is elsewhere. An answer may never have
 * been seen leaving: nobody reads this list below an open conversation.
 */
function tellUndelivered(now: MailDraft[], before = now) {
  const hadFailed = (id: string) => before.some((draft) => draft.id === id && draft.state === 'failed');
  for (const { id, state, error } of now) {
    if (state === 'failed' && !hadFailed(id)) tellIfUnheard('Not sent', new Error(error));
  }
}

/** Cached only from its making to its opening: see `readDraft`. */
export const mailDraftQuery = (id: string) =>
  hubQuery(mailKeys.draft(id), () => api.GET('/mail/drafts/{id}', pathOf(id)));
