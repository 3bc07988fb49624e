/*
 * Puts together what a screen calls a conversation: its title, its name within a sentence and a
 * line saying where it belongs.
 */
import type { Member, MeRecord } from '@/core/hub/people/records';
import type { ChannelPlace } from '@/data/chat/channel-places';
import { conversationTitle, isPersonal, personalLine } from '@/data/chat/conversations';

export interface ConversationWords {
  title: string;
  /** The name inside a sentence: a channel has its "#". */
  name: string;
  line: string;
}

export function conversationWords(
  { channel, project }: ChannelPlace,
  members: Member[] | undefined,
  viewer: MeRecord,
): ConversationWords {
  const title = conversationTitle(channel, members, viewer.user.id);
  if (isPersonal(channel)) return { title, name: title, line: personalLine(channel) };
  // A private channel in a project with key "WEB" and name "Site" gets the line "Private · WEB ·
  // Site".
  const home = project ? `${project.key} · ${project.name}` : viewer.workspace.name;
  return { title, name: `#${title}`, line: channel.kind === 'private' ? `Private · ${home}` : home };
}
