// What the list of the chat tab holds: the conversations in their sections, or what a search found.
import type { ChannelPlace, ChannelPlaces } from '@/data/chat/channel-places';
import type { ChatSection } from '@/data/chat/chat-sections';
import type { Channel, ChatMessage } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import type { Read, StateItem } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import { inCard } from '@/ui/components/lists/card-cell';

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

const chiefItems = (key: string, chats: ChiefChat[]): ChatItem[] =>
  chats.length > 0 ? [{ kind: 'chiefs', key, chats }] : [];

interface Conversations {
  /** Missing while they are read, like the next ones. */
  ofCompany?: ChatSection[];
  ofProjects?: ChatSection[];
  chiefs: ChiefChat[];
  error: Error | null;
  /** What stood above the conversations when they were first seen. */
  above: { chiefs: ChiefChat[]; failed: boolean };
}

/**
 * The Chiefs, and the notice that something could not be read, stand above the conversations. Once these are there, nothing
 * more comes above them: a late notice stands where the missing ones would, and late Chiefs below all.
 */
export function conversationItems(read: Conversations): readonly (ChatItem | StateItem)[] {
  const { ofCompany = [], ofProjects, chiefs, error, above } = read;
  // A list that loads holds nothing else: its first rows would take no taps, like rows that have moved.
  if (!read.ofCompany && !ofProjects) return withStates({ data: ofProjects, error: null }, sectionItems);
  const missing = error ? !above.failed : !ofProjects;
  const conversations = missing
    ? [...sectionItems(ofCompany), ...withStates({ data: ofProjects, error }, sectionItems)]
    : withStates({ data: [...ofCompany, ...(ofProjects ?? [])], error }, sectionItems);
  const isAbove = ({ chief }: ChiefChat) => above.chiefs.some((one) => one.chief.project_id === chief.project_id);
  const late = ofProjects ? chiefs.filter((one) => !isAbove(one)) : [];
  return [...chiefItems('chiefs', above.chiefs), ...conversations, ...chiefItems('late-chiefs', late)];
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
