/*
 * Holds the two changes a person can make to notices, one by one or all at once. Both refresh
 * `noticeKeys.all`, the start of each list's key, so the list, its history and the unread count
 * follow.
 */
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';

import { noticeKeys } from './queries';
import type { NoticeChange } from './records';

export const useUpdateNotice = () =>
  useChange({
    send: ({ id, ...body }: NoticeChange & { id: string }) =>
      api.PATCH('/notices/{id}', { params: { path: { id } }, body }),
    refresh: [noticeKeys.all],
  });

const readAllNotices = () => api.POST('/notices/read', SENT_SURELY);

export const useReadAllNotices = () =>
  useChange({ send: readAllNotices, arrival: 'What is read stays read.', refresh: [noticeKeys.all] });
