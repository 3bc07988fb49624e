/*
 * Takes one person's mark out of a conversation's typing marks in the query cache.
 */
import type { QueryClient } from '@tanstack/react-query';

import { chatMoreKeys } from '../queries';
import type { TypingMarks } from '../typing';

export function stopTyping(client: QueryClient, channel: string, userId: string) {
  client.setQueryData<TypingMarks>(chatMoreKeys.typing(channel), (marks) => {
    // With no marks cached, returning undefined makes setQueryData write nothing.
    if (!marks || !Object.hasOwn(marks, userId)) return marks;
    const { [userId]: _, ...others } = marks;
    return others;
  });
}
