// Which wakes are shown, and where it is worth asking the hub for them.
import { isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { Channel } from '@/data/chat/records';

import type { AgentWake } from './records';

/** The latest wake of each agent: the hub lists them newest first. */
export function latestWakes(wakes: readonly AgentWake[], accepts: (wake: AgentWake) => boolean): AgentWake[] {
  return wakes.filter(accepts).filter((wake, at, all) => all.findIndex((one) => one.agent_id === wake.agent_id) === at);
}

export const namesAgent = (ids: readonly string[], members: Member[] = []) =>
  ids.length > 0 && members.some((member) => isAgentMember(member) && ids.includes(member.id));

/** A conversation of one person and one agent. Every message there wakes the agent, without a mention. */
export const directWithAgent = ({ kind, member_ids = [] }: Channel, members: Member[] | undefined) =>
  kind === 'dm' && namesAgent(member_ids, members);

/** Whether an agent may have been asked for something on an issue. */
export function issueAsksAgent(
  issue: { assigneeId?: string | null; description?: string } | undefined,
  comments: readonly { body: string }[] | undefined,
  members: Member[] | undefined,
): boolean {
  if (!issue) return false;
  const texts = [issue.description ?? '', ...(comments ?? []).map(({ body }) => body)];
  return (!!issue.assigneeId && namesAgent([issue.assigneeId], members)) || texts.some((text) => text.includes('@'));
}
