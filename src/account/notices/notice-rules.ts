// What can be said of one of the hub's notices, and done with it.
import type { Href } from 'expo-router';

import type { HubNotice, NoticeChange, NoticeKind } from '@/data/notices/records';
import { HOUR_MS } from '@/lib/durations';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import { pageRoute } from '@/ui/richtext/app-links';

/** These tell of something that happened. The others tell of a condition, which can clear. */
const EVENTS: NoticeKind[] = ['secret_changed', 'second_step_failing', 'page_comment'];

const MUTE_LABELS = { hour: 'Mute for 1 hour', tomorrow: 'Mute until tomorrow' };
type MuteChoice = keyof typeof MUTE_LABELS;

export const isResolved = ({ resolved_at }: HubNotice) => !!resolved_at;
export const isUnread = ({ read_at }: HubNotice) => !read_at;
export const hasCondition = (notice: HubNotice) => !EVENTS.includes(notice.kind) && !isResolved(notice);

export const isMuted = ({ muted_until_clears, muted_until = '' }: HubNotice, now: number) =>
  !!muted_until_clears || Date.parse(muted_until) > now;

export const groupNotices = (notices: HubNotice[]) => ({
  open: notices.filter((notice) => !isResolved(notice)),
  resolved: notices.filter(isResolved),
});

export function mutedNote(notice: HubNotice, now: number, format: (time: string) => string) {
  if (!isMuted(notice, now)) return undefined;
  return notice.muted_until_clears ? 'Muted until it clears' : `Muted until ${format(notice.muted_until ?? '')}`;
}

/** Tomorrow begins at midnight on the phone's clock. */
export function muteUntil(choice: MuteChoice, now: number): Date {
  if (choice === 'hour') return new Date(now + HOUR_MS);
  const today = new Date(now);
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() + 1);
}

export function noticeActions(notice: HubNotice, now: number, change: (body: NoticeChange) => void): MenuAction[] {
  const unread = isUnread(notice);
  // The time counts from the press, not from when the menu was drawn: the menu may have been open for long.
  const muteFor = (choice: MuteChoice) => ({
    id: choice,
    label: MUTE_LABELS[choice],
    hidden: isResolved(notice),
    onPress: () => change({ mute: 'until', muted_until: muteUntil(choice, Date.now()).toISOString() }),
  });
  return [
    { id: 'read', label: unread ? 'Mark read' : 'Mark unread', icon: 'check', onPress: () => change({ read: unread }) },
    {
      id: 'clears',
      label: 'Mute until it clears',
      icon: 'bell',
      hidden: !hasCondition(notice) || notice.muted_until_clears,
      onPress: () => change({ mute: 'clears' }),
    },
    { ...muteFor('hour'), icon: 'moon' },
    { ...muteFor('tomorrow'), icon: 'calendar' },
    {
      id: 'unmute',
      label: 'Unmute',
      icon: 'bell',
      hidden: !isMuted(notice, now),
      onPress: () => change({ mute: 'none' }),
    },
  ];
}

/** The app's own screen for the hub's page that a notice is about, if it has one. */
export const noticePath = (href: string) => (href.startsWith('/') && (pageRoute(href) as Href | null)) || undefined;
