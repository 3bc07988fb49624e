// An agent as its form holds it: numbers as they were typed.
import { typedNumber } from '@/data/automations/manage/typed-number';
import { counted } from '@/lib/counted';
import { switched } from '@/lib/toggled';

import type { AgentColor } from '../looks';
import { agentColor } from '../looks';
import type { AgentSkill, CustomAgent } from '../records';
import type { AgentInput } from './records';

/**
 * The Record type makes the compiler ask for a name here as soon as AgentColor gets another
 * colour.
 */
export const AGENT_COLOR_NAMES: Record<AgentColor, string> = {
  sea: 'Sea',
  violet: 'Violet',
  amber: 'Amber',
  rose: 'Rose',
  lime: 'Lime',
  sky: 'Sky',
  slate: 'Slate',
};

export const AVATAR_SUGGESTIONS = ['🤖', '🦊', '🦉', '🐙', '🐝', '🦄', '🧪', '🛠️', '🔍', '📐', '🚀', '🧭'] as const;
/**
 * Counts letters typed as an avatar. agentInputOf only trims the avatar and doesn't enforce this
 * limit.
 */
export const AVATAR_LETTERS_MAX = 2;

export const ANSWERS_TO = [
  {
    value: 'people',
    label: 'Chosen people',
    hint: 'They message it and assign it work; it works in their projects.',
  },
  { value: 'projects', label: 'Chosen projects', hint: 'The people of these projects; it works only in them.' },
  { value: 'company', label: 'Everyone', hint: 'Anyone in the company; it works in every project.' },
] as const;

/** The safe one, as an agent also works while nobody looks. */
export const DEFAULT_AGENT_MODE = 'ask';
export const DEFAULT_MAX_SESSIONS = 2;
/**
 * Highest number that agentInputOf accepts. A higher one isn't cut down to it but falls back to
 * DEFAULT_MAX_SESSIONS.
 */
export const MAX_SESSIONS = 10;

/**
 * Taken from what agentDraftOf returns, so a field added there must also be given in
 * emptyAgentDraft, or that no longer compiles.
 */
export type AgentDraft = ReturnType<typeof agentDraftOf>;

/**
 * A function rather than a constant, so that each form gets lists of its own. The draft can't be
 * saved as it stands: agentProblem asks first for a name and then for people.
 */
export const emptyAgentDraft = (): AgentDraft => ({
  name: '',
  title: '',
  avatar: AVATAR_SUGGESTIONS[0],
  color: 'sea',
  personality: '',
  instructions: '',
  provider: 'claude',
  account: '',
  model: '',
  effort: '',
  mode: DEFAULT_AGENT_MODE,
  machineId: '',
  budget: '',
  answersTo: 'people',
  answerProjectIds: [],
  answerUserIds: [],
  maxSessions: String(DEFAULT_MAX_SESSIONS),
  tools: [],
  designer: false,
});

/**
 * Turns a saved agent into form fields. A budget of 0 shows as an empty field, which agentInputOf
 * reads as 0 again. Skills are not part of the draft, so whoever saves must hand them over
 * separately, as inputOf does.
 */
export function agentDraftOf(agent: CustomAgent) {
  const { name, title, avatar, personality, instructions, provider, account, model, effort, mode, tools } = agent;
  return {
    name,
    title,
    avatar,
    personality,
    instructions,
    provider,
    account,
    model,
    effort,
    mode,
    tools,
    color: agentColor(agent.color),
    /** Empty for any device. */
    machineId: agent.machine_id ?? '',
    budget: agent.budget_usd > 0 ? String(agent.budget_usd) : '',
    answersTo: agent.answers_to,
    answerProjectIds: agent.answer_project_ids,
    answerUserIds: agent.answer_user_ids,
    maxSessions: String(agent.max_sessions),
    designer: agent.designer === true,
  };
}

/**
 * Leaving out `skills` saves an empty list, so an agent that has some needs them passed in.
 */
export function agentInputOf(draft: AgentDraft, skills: AgentSkill[] = []): AgentInput {
  // What stays in `asGiven` has the same name in the draft and in the input. It is spread first,
  // so that the trimmed texts below win over the typed ones.
  const { machineId, budget, answersTo, answerProjectIds, answerUserIds, maxSessions, ...asGiven } = draft;
  // Text that is no number counts as 0, which is out of range and ends as the default. "2.5" is
  // rounded to 3, while "11" becomes 2.
  const sessions = Math.round(typedNumber(maxSessions) ?? 0);
  return {
    ...asGiven,
    skills,
    name: draft.name.trim(),
    title: draft.title.trim(),
    avatar: draft.avatar.trim(),
    personality: draft.personality.trim(),
    instructions: draft.instructions.trim(),
    machine_id: machineId || undefined,
    budget_usd: typedNumber(budget) ?? 0,
    answers_to: answersTo,
    answer_project_ids: answersTo === 'projects' ? answerProjectIds : undefined,
    answer_user_ids: answersTo === 'people' ? answerUserIds : undefined,
    max_sessions: sessions >= 1 && sessions <= MAX_SESSIONS ? sessions : DEFAULT_MAX_SESSIONS,
  };
}

/** Saves the agent as it is. */
export const inputOf = (agent: CustomAgent) => agentInputOf(agentDraftOf(agent), agent.skills);

/**
 * Gives the first problem only, the name before the rest. A list left over from another choice of
 * `answersTo` doesn't matter, as agentInputOf drops it.
 */
export function agentProblem({ name, answersTo, answerUserIds, answerProjectIds }: AgentDraft): string | undefined {
  if (name.trim() === '') return 'Give it a name.';
  if (answersTo === 'people' && answerUserIds.length === 0) return 'Pick the people it answers to.';
  if (answersTo === 'projects' && answerProjectIds.length === 0) return 'Pick the projects it answers to.';
  return undefined;
}

type Answering = Pick<CustomAgent, 'answers_to' | 'answer_user_ids' | 'answer_project_ids'>;

export function answersCount({ answers_to, answer_user_ids, answer_project_ids }: Answering): string {
  if (answers_to === 'company') return 'Answers to everyone';
  if (answers_to === 'projects') return `Answers to ${counted(answer_project_ids.length, 'project')}`;
  return `Answers to ${counted(answer_user_ids.length, 'person', 'people')}`;
}

/** A list with the value in it, or without it. */
export const toggled = switched;
