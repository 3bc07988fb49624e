import type { HubNotice, Notices } from '@/data/notices/records';
import type { Read } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import { inCard } from '@/ui/components/lists/card-cell';

import { groupNotices } from './notice-rules';

export type NoticeItem =
  | { kind: 'open' | 'history'; key: string; count: number }
  | { kind: 'notice'; key: string; notice: HubNotice; first: boolean; last: boolean };

const cells = (notices: HubNotice[]): NoticeItem[] =>
  inCard(notices.map((notice) => ({ kind: 'notice' as const, key: notice.id, notice })));

/**
 * Once the hub has answered, the heading of the history is always there, with the key that opens it: the hub may give one
 * list and fail to give the other.
 */
export function noticeItems(read: Read<Notices>) {
  const { open, resolved } = groupNotices(read.data?.notices ?? []);
  const opened: NoticeItem[] =
    open.length > 0 ? [{ kind: 'open', key: 'open', count: open.length }, ...cells(open)] : [];
  const history: NoticeItem = { kind: 'history', key: 'history', count: resolved.length };
  const above = withStates(read, () => opened).filter(({ kind }) => kind !== 'query-empty' || resolved.length === 0);
  if (!read.data && !read.error) return above;
  return [...above, history, ...cells(resolved)];
}
