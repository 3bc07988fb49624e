import { useQuery } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { readLiveMessage } from '@/core/hub/live-message';

import type { Notices } from './records';

export const noticeKeys = {
  all: ['notices'],
  list: (history: boolean) => ['notices', 'list', history],
} as const;

/** With `history`, the settled ones as well. */
export const noticesQuery = (history = false) =>
  hubQuery(noticeKeys.list(history), () =>
    api.GET('/notices', { params: { query: { history: history || undefined } } }),
  );

const unreadOf = ({ unread }: Notices) => unread;

export const useUnreadNotices = () => useQuery({ ...noticesQuery(), select: unreadOf }).data ?? 0;

export const NOTICE_CHANGED = 'notice.changed';

/** Whether a message of the live socket says that the person's notices changed. */
export const isNoticeChanged = (frame: unknown) => readLiveMessage(frame)?.type === NOTICE_CHANGED;
