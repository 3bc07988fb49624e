// What a new conversation comes to with the people who were picked.
import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { existingConversation } from '@/data/chat/conversations';
import type { Channel } from '@/data/chat/records';

export type StartPlan = { action: 'open'; channelId: string } | { action: 'dm' } | { action: 'group'; name?: string };

/** A group with a name is always a new one. */
export function startPlan(picked: string[], groupName: string, channels: Channel[], viewerId: string): StartPlan {
  // Only a group shows the box for its name. What was left in there must not name a conversation of two.
  const name = (picked.length > 1 && groupName.trim()) || undefined;
  const old = name || picked.length === 0 ? undefined : existingConversation(channels, viewerId, picked);
  if (old) return { action: 'open', channelId: old.id };
  return picked.length > 1 ? { action: 'group', name } : { action: 'dm' };
}

export function startPlanLabel({ action }: StartPlan, picked: Member[]): string {
  const [first] = picked;
  if (action === 'open') return 'Open the conversation';
  if (!first) return 'Pick someone';
  return picked.length === 1 ? `Message ${displayName(first)}` : `Start a group of ${picked.length + 1}`;
}

export function pickable(members: Member[], viewerId: string, filter: string): Member[] {
  const wanted = filter.trim().toLowerCase();
  return members.filter(
    (one) => one.id !== viewerId && [displayName(one), one.email].some((text) => text.toLowerCase().includes(wanted)),
  );
}
