// What the list of agents and an agent's screen say about an agent.
import type { Project } from '@/core/hub/projects/records';
import type { AgentSpend, CustomAgent, HeartbeatRun } from '@/data/agents/records';
import { agentAccountName } from '@/data/agents/subscriptions';
import type { BeatTone } from '@/data/agents/words';
import { AGENT_MODES, BEAT_SOURCE, BEAT_STATUS, budgetState } from '@/data/agents/words';
import { modelLabel } from '@/data/models/catalogue';
import { effortLabel } from '@/data/models/model-choice';
import { providerLabel } from '@/data/models/providers';
import { formatUsd } from '@/lib/cost-words';
import { dotted } from '@/lib/dotted';

/** The percentage is missing without a budget. */
export function spendLine({ usd }: Pick<AgentSpend, 'usd'>, budget: number) {
  const { percent, tone = 'ok' } = budgetState(usd, budget) ?? {};
  return { amount: `${formatUsd(usd)}${budget > 0 ? ` of ${formatUsd(budget)}` : ' · no budget'}`, percent, tone };
}

export const limitsLine = ({ max_sessions, budget_usd }: Pick<CustomAgent, 'max_sessions' | 'budget_usd'>) =>
  `${max_sessions} at once · ${budget_usd > 0 ? `${formatUsd(budget_usd)} a month` : 'no budget limit'}`;

/** A word that the app does not know stays as it is. */
export function beatLine({ status, source }: Pick<HeartbeatRun, 'status' | 'source'>) {
  const outcome: { label: string; tone: BeatTone } = BEAT_STATUS.get(status) ?? { label: status, tone: 'quiet' };
  return { ...outcome, source: BEAT_SOURCE.get(source) ?? source };
}

/** The address of an issue whose record names its project only by the key. */
export function issueTarget(issue: { id: string; project_key: string }, projects?: Pick<Project, 'id' | 'key'>[]) {
  const project = projects?.find(({ key }) => key === issue.project_key);
  return project && { projectId: project.id, issueId: issue.id };
}

type Setup = Pick<CustomAgent, 'provider' | 'account' | 'model' | 'effort' | 'mode' | 'skills'>;

export function runsAs({ provider, account, model, effort, mode, skills }: Setup, deviceName?: string) {
  const known = AGENT_MODES.find(({ value }) => value === mode);
  return [
    { label: 'Agent', value: dotted(providerLabel(provider), agentAccountName(account)) },
    {
      label: 'Model',
      value: dotted(model ? modelLabel(provider, model) : "The account's default", effort && effortLabel(effort)),
    },
    { label: 'Mode', value: known ? `${known.label}: ${known.hint}` : mode },
    { label: 'Runs on', value: deviceName ?? 'Any company device with its account' },
    { label: 'Skills', value: skills.map(({ name }) => name).join(', ') || 'None' },
  ];
}
