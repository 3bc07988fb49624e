import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import type { WhatsNewNote } from './records';

export const whatsNewKeys = { all: ['whats-new'] } as const;

export const whatsNewQuery = queryOptions({
  queryKey: whatsNewKeys.all,
  queryFn: () => unwrap(api.GET('/whats-new')),
});

export const unseenNotes = (answer: { notes: WhatsNewNote[] } | undefined) =>
  answer?.notes.filter(({ unseen }) => unseen) ?? [];
