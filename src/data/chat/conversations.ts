// What a conversation is, how it is called and who is in it. Personal chats are named by their people, channels by their
// name. A kind that the app does not know yet counts as a direct message.
import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { byLocale } from '@/lib/by-locale';
import { counted } from '@/lib/counted';

import type { Channel } from './records';

export const CHANNEL_NAME_MAX_LENGTH = 50;
export const GROUP_NAME_MAX_LENGTH = 80;

const DIRECT_MESSAGE = 'Direct message';

/** What the hub will make of a channel's name. */
export const channelNameHint = (name = '') => name.trim().toLowerCase().replace(/\s+/g, '-');

type Kind = Pick<Channel, 'kind'>;

export const isGroupChat = ({ kind }: Kind) => kind === 'group';
export const isDirectMessage = ({ kind }: Kind) => kind === 'dm' || kind === 'group';
export const isPersonal = ({ kind }: Kind) => kind !== 'private' && kind !== 'open';

/** It keeps a list of its own members, which people can leave. */
export const hasMemberList = ({ kind }: Kind) => kind === 'private' || kind === 'group';
export const canLeave = hasMemberList;

/** Where the list of its members comes from: the conversation itself, the hub's list of a channel, a project, the company. */
export function membersSource({ kind, project_id }: Pick<Channel, 'kind' | 'project_id'>) {
  if (kind === 'group' || kind === 'private') return kind;
  if (kind !== 'open') return 'conversation';
  return project_id ? 'project' : 'company';
}

// Titles

export function channelTitle(channel: Channel, members: Member[] | undefined, viewerId: string): string {
  const { name, member_ids = [] } = channel;
  if (name || !isDirectMessage(channel)) return name ?? '';
  const others = members ? member_ids.filter((id) => id !== viewerId) : [];
  return others.map((id) => personName(members, id)).join(', ') || DIRECT_MESSAGE;
}

export function conversationTitle(channel: Channel, members: Member[] | undefined, viewerId: string): string {
  const known = membersSource(channel) === 'conversation' ? { ...channel, kind: 'dm' as const } : channel;
  return channelTitle(known, members, viewerId);
}

/** As search results show it. */
export function channelHeading(channel: Channel, members: Member[] | undefined, viewerId: string): string {
  const title = conversationTitle(channel, members, viewerId);
  return isDirectMessage(channel) ? title : `# ${title}`;
}

/** What stands under the title of a personal chat. */
export function personalLine(channel: Pick<Channel, 'kind' | 'member_ids'>): string {
  const count = channel.member_ids?.length ?? 0;
  if (isGroupChat(channel)) return `Group chat · ${counted(count, 'person', 'people')}`;
  return count > 2 ? 'Group message' : DIRECT_MESSAGE;
}

// People

/** The members with these ids, the viewer first and then by name. Who has left is missing. */
export function peopleOf(ids: string[], members: Member[], viewerId: string): Member[] {
  const byId = new Map(members.map((member) => [member.id, member]));
  const isOther = ({ id }: Member) => Number(id !== viewerId);
  return ids
    .flatMap((id) => byId.get(id) ?? [])
    .sort((a, b) => isOther(a) - isOther(b) || byLocale(a.name || a.email, b.name || b.email));
}

const peopleKey = (ids: string[]) => [...new Set(ids)].sort().join();

/** The personal chat with exactly these people, unless they gave it a name of its own. */
export function existingConversation(channels: Channel[], viewerId: string, others: string[]): Channel | undefined {
  const wanted = peopleKey([viewerId, ...others]);
  return channels.find(
    ({ kind, name, member_ids = [] }) =>
      (kind === 'dm' || (kind === 'group' && !name)) && peopleKey(member_ids) === wanted,
  );
}
