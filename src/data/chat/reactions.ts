import { FORMER_MEMBER, personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { counted } from '@/lib/counted';

import type { Reaction } from './records';

export const QUICK_REACTIONS = ['👍', '❤️', '😂', '🎉', '👀', '🚀', '✅', '🙏'];

const MOST_NAMES = 3;

export const reacted = ({ user_ids }: Reaction, userId: string) => user_ids.includes(userId);

/** "You", "Ada and Ben", "Ada, Ben, Cleo and 2 others". */
export function reactorNames({ user_ids }: Reaction, members: Member[] | undefined, viewerId: string): string {
  const names = user_ids.map((id) => (id === viewerId ? 'You' : (personName(members, id) ?? FORMER_MEMBER)));
  const others = names.length - MOST_NAMES;
  if (others > 0) names.splice(MOST_NAMES, others, counted(others, 'other'));
  const last = names.pop() ?? '';
  return names.length > 0 ? `${names.join(', ')} and ${last}` : last;
}
