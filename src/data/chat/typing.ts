// Who is typing in a conversation. The hub never keeps it: live messages write it into the query cache, and the typing
// line reads it there.
import type { QueryClient } from '@tanstack/react-query';
import { queryOptions, skipToken } from '@tanstack/react-query';

import { FORMER_MEMBER, personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';

import { chatMoreKeys } from './queries';

export const TYPING_EVENT = 'channel.typing';
/** How long a signal shows its sender as typing. */
export const TYPING_SHOWN_MS = 6000;

/** Until when each person counts as typing, in ms, by user id. */
export type TypingMarks = Record<string, number>;

interface TypingEvent {
  type: string;
  /** The conversation's id, and who types there. */
  data: { id: string; user_id?: string };
}

export const typingQuery = (channel: string) =>
  queryOptions({
    queryKey: chatMoreKeys.typing(channel),
    queryFn: skipToken,
    initialData: {} as TypingMarks,
    staleTime: Infinity,
  });

/** Takes a live message that says that somebody types. False for any other message. */
export function applyTypingEvent(client: QueryClient, { type, data }: TypingEvent, now = Date.now()): boolean {
  if (type !== TYPING_EVENT || !data.user_id) return false;
  noteTyping(client, data.id, data.user_id, now);
  return true;
}

export function noteTyping(client: QueryClient, channel: string, userId: string, now = Date.now()) {
  client.setQueryData<TypingMarks>(chatMoreKeys.typing(channel), (marks) => ({
    ...marks,
    [userId]: now + TYPING_SHOWN_MS,
  }));
}

export function stopTyping(client: QueryClient, channel: string, userId: string) {
  client.setQueryData<TypingMarks>(chatMoreKeys.typing(channel), (marks) => {
    if (!marks || !Object.hasOwn(marks, userId)) return marks;
    const { [userId]: _, ...others } = marks;
    return others;
  });
}

/** The others who type at this moment. */
export const typingNow = (marks: TypingMarks | undefined, viewerId: string, now: number): string[] =>
  Object.entries(marks ?? {}).flatMap(([userId, until]) => (userId !== viewerId && until > now ? [userId] : []));

export function typingLine(userIds: string[], members: Member[] | undefined): string {
  if (userIds.length === 0) return '';
  if (userIds.length > 2) return 'Several people are typing…';
  const names = userIds.map((id) => personName(members, id) ?? FORMER_MEMBER);
  return `${names.join(' and ')} ${names.length === 1 ? 'is' : 'are'} typing…`;
}
