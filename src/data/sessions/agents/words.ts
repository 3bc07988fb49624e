/*
 * Turns an agent's state, relation, tokens and cost into the words shown for them. Helper statuses
 * are first mapped to agent states, so helpers and sessions share one table of labels.
 */
import type { TaskStatus } from '@/core/session/log/log-event';
import { AGENT_STATE_WORDS } from '@/core/session/session-state';
import { formatTurnCost } from '@/lib/cost-words';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { formatTokens } from '@/lib/token-words';

import type { AgentRelation, AgentState } from './entries';
import { helperState } from './entries';

/**
 * The session table says "idle" where agents say "done", so that word moves to the other key.
 * "Stopped" comes last in the spread and therefore wins over any word of that name from the table.
 */
const { idle: done, ...ofSessions } = AGENT_STATE_WORDS;
export const AGENT_STATE_LABELS: Record<AgentState, string> = { ...ofSessions, done, stopped: 'Stopped' };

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

/**
 * Zero gives an empty string rather than "0 tokens". costWords differs: only an undefined cost is
 * left out, and a cost of 0 is still formatted.
 */
export const tokenWords = (tokens: number) => (tokens > 0 ? `${formatTokens(tokens)} tokens` : '');
export const costWords = (cost: number | undefined) => (cost === undefined ? '' : formatTurnCost(cost));

interface HelperFacts {
  model: string;
  calls: number;
  tokens?: number;
  background: boolean;
}

/**
 * Facts that do not apply are handed over as false or as an empty string.
 */
export const helperFacts = ({ model, calls, tokens = 0, background }: HelperFacts) =>
  dotted(model, calls > 0 && counted(calls, 'tool call'), tokenWords(tokens), background && 'in the background');
