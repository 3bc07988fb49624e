// How many things wait for the person behind each tab. Each hook gives only a number. What shows it re-renders when the
// number changes, not whenever the data is read.
import { useQuery } from '@tanstack/react-query';

import { threadsQuery } from '@/core/hub/threads/queries';
import { withoutPendingDeletes } from '@/core/session/pending-deletes';
import { isSnoozed } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import { useUnreadMessages } from '@/data/chat/channel-places';
import { inboxQuery } from '@/data/chat/queries';
import type { InboxRecord } from '@/data/chat/records';
import { unreadMail } from '@/data/mail/mailboxes';
import { mailboxesQuery } from '@/data/mail/queries';
import type { Mailboxes } from '@/data/mail/records';
import { useUnreadNotices } from '@/data/notices/queries';

const waitsNow = (thread: Thread) => thread.state === 'waiting' && !isSnoozed(thread, Date.now());
const waitingIn = (threads: Thread[]) => withoutPendingDeletes(threads).filter(waitsNow).length;
const unreadIn = ({ mailboxes }: Mailboxes) => unreadMail(mailboxes);
const mentionsIn = ({ mentions }: InboxRecord) => mentions.length;

/** The sessions that wait for an answer. */
export const useSessionsBadge = () => useQuery({ ...threadsQuery(), select: waitingIn }).data ?? 0;

export const useChatBadge = useUnreadMessages;

export const useMailBadge = () => useQuery({ ...mailboxesQuery, select: unreadIn }).data ?? 0;

/** The sessions that wait for an answer and the messages that mention them. */
export function useInboxBadge() {
  const { data: mentions = 0 } = useQuery({ ...inboxQuery(), select: mentionsIn });
  return useSessionsBadge() + mentions;
}

export const useNoticeBadge = useUnreadNotices;
