// What the list of the chat tab holds: the conversations in their sections, or what a search found.
import type { ChannelPlace, ChannelPlaces } from '@/data/chat/channel-places';
import type { ChatSection } from '@/data/chat/chat-sections';
import type { Channel, ChatMessage } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import { inCard } from '@/ui/components/card-cell';
import type { Read, StateItem } from '@/ui/components/query-states';
import { withStates } from '@/ui/components/query-states';

import type { ChiefChat } from './chief-chat-rows';

interface Cell {
  key: string;
  first: boolean;
  last: boolean;
}

export type ChatItem =
  | { kind: 'chiefs'; key: string; chats: ChiefChat[] }
  | { kind: 'section'; key: string; title: string; count?: number }
  | ({ kind: 'channel'; channel: Channel } & Cell)
  | ({ kind: 'hit'; message: ChatMessage; place?: ChannelPlace } & Cell);

const sectionItems = (sections: ChatSection[]) =>
  sections.flatMap(({ key, title, data: places }): ChatItem[] => [
    { kind: 'section', key: `section-${key}`, title, count: places.length },
    ...inCard(places.map(({ channel }) => ({ kind: 'channel' as const, key: channel.id, channel }))),
  ]);

interface Conversations {
  chiefs: ChiefChat[];
  /** Those that were there when the list was first seen. */
  firstChiefs: ChiefChat[];
  /** Missing while they are read, like the next ones. */
  ofCompany?: ChatSection[];
  ofProjects?: ChatSection[];
  /** Whether the hub has told all conversations. */
  loaded: boolean;
  error: Error | null;
}

/** What comes later than the first rows stands below them, also the notice that something could not be read. */
export function conversationItems(read: Conversations): (ChatItem | StateItem)[] {
  const { chiefs, ofCompany = [], ofProjects, loaded, error } = read;
  const above = read.ofCompany ? read.firstChiefs : [];
  const isAbove = ({ chief }: ChiefChat) => above.some((one) => one.chief.project_id === chief.project_id);
  const conversations =
    loaded && ofProjects
      ? withStates({ data: [...ofCompany, ...ofProjects], error }, sectionItems)
      : [...sectionItems(ofCompany), ...withStates({ data: ofProjects, error }, sectionItems)];
  return [
    { kind: 'chiefs', key: 'chiefs', chats: above },
    ...conversations,
    { kind: 'chiefs', key: 'late-chiefs', chats: ofProjects ? chiefs.filter((one) => !isAbove(one)) : [] },
  ];
}

export const foundItems = (found: Read<ChatMessage[]>, places: ChannelPlaces): (ChatItem | StateItem)[] => [
  { kind: 'section', key: 'found', title: found.data ? counted(found.data.length, 'message') : 'Searching' },
  ...withStates(found, (hits) =>
    inCard(
      hits.map((message) => ({
        kind: 'hit' as const,
        key: message.id,
        message,
        place: places.get(message.channel_id),
      })),
    ),
  ),
];
