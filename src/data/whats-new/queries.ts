/*
 * Reads the release notes and picks the unseen ones, giving an empty list while there is no answer
 * yet.
 */
import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

import type { WhatsNewNote } from './records';

export const whatsNewKeys = { all: ['whats-new'] } as const;

export const whatsNewQuery = hubQuery(whatsNewKeys.all, () => api.GET('/whats-new'));

export const unseenNotes = (answer: { notes: WhatsNewNote[] } | undefined) =>
  answer?.notes.filter(({ unseen }) => unseen) ?? [];
