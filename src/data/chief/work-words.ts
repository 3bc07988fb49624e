import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { Project } from '@/core/hub/projects/records';
import type { CustomAgent } from '@/data/agents/records';

/** The words of the screens around a Chief: its work, and the bar and foot of its chat. */
export const CHIEF_SCREEN = {
  work: 'Work',
  lanes: 'Work',
  noLanes: 'Nothing running. Sessions the Chief starts show here.',
  brief: 'Brief',
  goals: 'Goals',
  runningWork: 'Running work',
  openQuestions: 'Open questions',
  decisions: 'Decisions',
  issues: 'Assigned issues',
  nudge: 'Nudge',
  nudgeTip: 'Send it "carry on"',
  stop: 'Stop',
  usage: 'Usage',
  answersTo: 'Answers to',
  showSettled: (count: number) => `Show ${count} settled`,
  hideSettled: 'Hide settled',
  queued: 'Waiting for a device: it runs as soon as one is online.',
} as const;

/** Whom the Chief answers to. Undefined while that is not known. `projectName` is the project on show. */
export function answersToLine(
  agent: Pick<CustomAgent, 'answers_to' | 'answer_project_ids' | 'answer_user_ids'> | undefined,
  members: Member[] = [],
  projects: Project[] = [],
  projectName?: string,
): string | undefined {
  if (!agent) return undefined;
  if (agent.answers_to === 'company') return 'the company';
  if (agent.answers_to === 'projects') {
    const names = byIds(projects, agent.answer_project_ids).map(({ name }) => name);
    const line = names.join(', ') || projectName;
    return line ? `the people of ${line}` : undefined;
  }
  const names = byIds(members, agent.answer_user_ids).map(displayName);
  return names.filter(Boolean).join(', ') || undefined;
}

/** In the order of the ids, without those that are not there. */
const byIds = <Item extends { id: string }>(items: Item[], ids: string[]) =>
  ids.flatMap((id) => items.find((item) => item.id === id) ?? []);
