// What the list of the chat tab holds: the conversations in their sections, or what a search found.
import type { ChatSection } from '@/data/chat/chat-sections';
import type { Channel, ChatMessage } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import type { Read, StateItem } from '@/ui/components/query-states';
import { withStates } from '@/ui/components/query-states';

interface Cell {
  key: string;
  first: boolean;
  last: boolean;
}

export type ChatItem =
  | { kind: 'chiefs'; key: string }
  | { kind: 'section'; key: string; title: string; count?: number }
  | ({ kind: 'channel'; channel: Channel } & Cell)
  | ({ kind: 'hit'; message: ChatMessage } & Cell);

const cell = (key: string, at: number, { length }: unknown[]): Cell => ({
  key,
  first: at === 0,
  last: at === length - 1,
});

/** The lists come one by one, and each shows as soon as it is there. */
export function conversationItems(
  sections: ChatSection[],
  loaded: boolean,
  error: Error | null,
): (ChatItem | StateItem)[] {
  const data = loaded || sections.length > 0 ? sections : undefined;
  const listed = withStates({ data, error }, (all) =>
    all.flatMap(({ key, title, data: places }): ChatItem[] => [
      { kind: 'section', key: `section-${key}`, title, count: places.length },
      ...places.map(({ channel }, at): ChatItem => ({ kind: 'channel', channel, ...cell(channel.id, at, places) })),
    ]),
  );
  return [{ kind: 'chiefs', key: 'chiefs' }, ...listed];
}

export const foundItems = (found: Read<ChatMessage[]>): (ChatItem | StateItem)[] => [
  { kind: 'section', key: 'found', title: found.data ? counted(found.data.length, 'message') : 'Searching' },
  ...withStates(found, (hits) =>
    hits.map((message, at): ChatItem => ({ kind: 'hit', message, ...cell(message.id, at, hits) })),
  ),
];
