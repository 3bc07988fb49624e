// Which login of a device an agent runs on. Agents keep an account that any device may have; the pickers offer the logins
// of one device.
import type { ModelSection } from '@/data/models/model-sections';
import type { SessionChoice } from '@/data/models/remembered-choice';

import type { AgentSubscription, CustomAgent } from '../records';
import { sameSubscription } from '../subscriptions';

type Sections = readonly ModelSection[];

export function sectionOfAgent(sections: Sections, provider: string, account: string): ModelSection | undefined {
  if (account === '') return undefined;
  const own = sections.filter((section) => section.provider === provider);
  return (
    own.find((section) => section.account === account) ??
    own.find(({ subscription = '' }) => sameSubscription(subscription, account)) ??
    own.find(({ label }) => label?.toLowerCase() === account.toLowerCase())
  );
}

/** What an agent keeps for a login that was picked. */
export const agentAccountOf = ({ subscription, account, isDefault }: ModelSection) =>
  subscription || (isDefault ? '' : account);

/** Picking another model of the same login leaves the account as it is. */
export const accountAfterPick = (account: string, before: ModelSection | undefined, picked: ModelSection) =>
  before?.id === picked.id ? account : agentAccountOf(picked);

/** "Team · on studio, laptop" */
export function subscriptionTitle({ id, name, devices }: AgentSubscription): string {
  const title = name || (devices[0] ? `~/${devices[0].account}` : id);
  return `${title} · on ${devices.map(({ machine_name }) => machine_name).join(', ')}`;
}

/** How a session starts that works as the agent does. */
export function agentSessionChoice(
  { provider, account, model, effort }: Pick<CustomAgent, keyof SessionChoice>,
  sections: Sections,
): SessionChoice {
  const own = sections.filter((section) => section.provider === provider);
  const section = sectionOfAgent(own, provider, account) ?? own.find(({ disabled }) => !disabled) ?? own[0];
  return { provider, account: section?.account ?? account, model, effort };
}
