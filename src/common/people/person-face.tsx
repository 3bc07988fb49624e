import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { AgentLooks } from '@/data/agents/looks';
import { lookOf } from '@/data/agents/looks';
import { Avatar } from '@/ui/components/marks/avatar';

import { AgentFace } from './agent-face';

interface PersonFaceProps {
  member: Member;
  /** From `useAgentLooks`. */
  looks?: AgentLooks;
  size?: number;
}

/** A member in a list: an agent's face, or a person's initials. */
export function PersonFace({ member, looks, size = 32 }: PersonFaceProps) {
  const look = lookOf(member, looks);
  return look ? (
    <AgentFace look={look} size={size} />
  ) : (
    <Avatar name={displayName(member)} seed={member.id} size={size} />
  );
}
