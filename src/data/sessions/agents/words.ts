import { formatTokens } from '@/core/session/context-usage';
import type { TaskStatus } from '@/core/session/log-event';
import { formatTurnCost } from '@/core/session/turn-words';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';

import type { AgentRelation, AgentState } from './entries';
import { helperState } from './entries';

export const AGENT_STATE_LABELS: Record<AgentState, string> = {
  working: 'Working',
  waiting: 'Needs you',
  starting: 'Starting',
  done: 'Finished',
  failed: 'Failed',
  stopped: 'Stopped',
  offline: 'Offline',
  archived: 'Archived',
};

export const RELATION_LABELS: Record<AgentRelation, string> = {
  helper: 'Helper',
  started: 'Session',
  fork: 'Fork',
  also: 'Other model',
  parent: 'Started this session',
};

/** A state that only a newer hub knows is shown in the hub's own word. */
export const agentStateLabel = (state: AgentState) => AGENT_STATE_LABELS[state] ?? state;
export const helperLabel = (status: TaskStatus) => agentStateLabel(helperState(status));

export const tokenWords = (tokens: number) => (tokens > 0 ? `${formatTokens(tokens)} tokens` : '');
export const costWords = (cost: number | undefined) => (cost === undefined ? '' : formatTurnCost(cost));

interface HelperFacts {
  model: string;
  calls: number;
  tokens?: number;
  background: boolean;
}

export const helperFacts = ({ model, calls, tokens = 0, background }: HelperFacts) =>
  dotted(model, calls > 0 && counted(calls, 'tool call'), tokenWords(tokens), background && 'in the background');

/** "45s", "59m", "1.5h" */
export function shortDuration(seconds: number): string {
  const whole = Math.max(Math.floor(seconds), 0);
  if (whole < 60) return `${whole}s`;
  if (whole < 3600) return `${Math.floor(whole / 60)}m`;
  return `${Math.round(whole / 360) / 10}h`;
}
