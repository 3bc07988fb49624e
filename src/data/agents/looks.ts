// How agents are drawn. A person has a round mark with initials; an agent has a tile in its own colour.
import { isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { initials } from '@/lib/initials';
import { FACE_HUES } from '@/ui/theme/face-hues';
import type { Mode } from '@/ui/theme/palette-types';

import type { CustomAgent } from './records';

export const AGENT_COLORS = ['sea', 'violet', 'amber', 'rose', 'lime', 'sky', 'slate'] as const;
export type AgentColor = (typeof AGENT_COLORS)[number];

export interface AgentLook {
  /** An emoji or up to two letters. */
  face: string;
  color: AgentColor;
  /** Empty for an agent that is not one of the company's own. */
  role: string;
}

/** A colour that the app does not know is "sea". */
export const agentColor = (color: string): AgentColor => AGENT_COLORS.find((one) => one === color) ?? 'sea';

export const agentFace = ({ avatar, name }: Pick<CustomAgent, 'avatar' | 'name'>) =>
  avatar.trim() || initials(name) || '?';

export const roleLine = ({ title }: Pick<CustomAgent, 'title'>) => title || 'No role given';

export type AgentLooks = ReadonlyMap<string, AgentLook>;

/** How each agent is drawn, by its id, which is also its member id. */
export const agentLooks = (agents: CustomAgent[] = []): AgentLooks =>
  new Map(
    agents.map((agent) => [
      agent.id,
      { face: agentFace(agent), color: agentColor(agent.color), role: roleLine(agent) },
    ]),
  );

/** Undefined for a person. */
export function lookOf(member: Pick<Member, 'id' | 'kind' | 'name'>, looks?: AgentLooks): AgentLook | undefined {
  if (!isAgentMember(member)) return undefined;
  return looks?.get(member.id) ?? { face: agentFace({ avatar: '', name: member.name }), color: 'sea', role: '' };
}

/** The colour "slate" has no hue: it is drawn in the theme's muted colour. */
export const agentHue = (color: AgentColor, mode: Mode): string | undefined =>
  color === 'slate' ? undefined : FACE_HUES[mode][color];
