import { personName } from '@/core/hub/people/names';
import type { ByAgent, Member } from '@/core/hub/people/records';

/** How the agent that wrote a message, a comment or an issue is shown. */
export interface AgentByline {
  name: string;
  /** The person whom it worked for; empty while the members are not known. */
  onBehalfOf: string;
  /** Only an agent of the company has one. */
  face?: { avatar: string; name: string; color: string };
  /** All of it in one sentence, for screen readers. */
  tooltip: string;
}

/** Undefined for what a person wrote. */
export function agentByline(
  { author_id, author_agent, on_behalf_of }: ByAgent & { author_id?: string },
  members: Member[] | undefined,
): AgentByline | undefined {
  if (!author_agent) return undefined;
  const { kind, name, avatar = '', color = '' } = author_agent;
  const person = on_behalf_of || author_id;
  const onBehalfOf = (person && personName(members, person)) || '';
  return kind === 'custom'
    ? { name, onBehalfOf, face: { avatar, name, color }, tooltip: `${name} is an agent run by ${onBehalfOf}` }
    : { name, onBehalfOf, tooltip: `${name} ran in ${onBehalfOf}'s session` };
}
