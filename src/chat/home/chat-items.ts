// What the list of the chat tab holds: the conversations in their sections, or what a search found.
import type { ChatSection } from '@/data/chat/chat-sections';
import type { Channel, ChatMessage } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import { inCard } from '@/ui/components/card-cell';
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

export function conversationItems(sections: Read<ChatSection[]>, chiefsFirst: boolean): (ChatItem | StateItem)[] {
  const chiefs: ChatItem = { kind: 'chiefs', key: 'chiefs' };
  const conversations = withStates(sections, (all) =>
    all.flatMap(({ key, title, data: places }): ChatItem[] => [
      { kind: 'section', key: `section-${key}`, title, count: places.length },
      ...inCard(places.map(({ channel }) => ({ kind: 'channel' as const, key: channel.id, channel }))),
    ]),
  );
  return chiefsFirst ? [chiefs, ...conversations] : [...conversations, chiefs];
}

export const foundItems = (found: Read<ChatMessage[]>): (ChatItem | StateItem)[] => [
  { kind: 'section', key: 'found', title: found.data ? counted(found.data.length, 'message') : 'Searching' },
  ...withStates(found, (hits) => inCard(hits.map((message) => ({ kind: 'hit' as const, key: message.id, message })))),
];
