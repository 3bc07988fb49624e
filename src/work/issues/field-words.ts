// What the rows of an issue's fields say.
import { isAgentMember, memberOptions, personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { Label, MilestoneRecord } from '@/data/issues/records';

export const NOBODY = 'Nobody';
export const NO_LABELS = 'None';
export const NO_MILESTONE = 'None';
/** Stands for a name that has not arrived. */
export const LOADING_VALUE = '…';

/** The labels in the order of the project, not in that in which they were chosen. */
export const chosenLabels = (labels: Label[] | undefined, ids: readonly string[]) =>
  labels?.filter(({ id }) => ids.includes(id)) ?? [];

export const nameIn = (list: { id: string; name: string }[] | undefined, id: string) =>
  list?.find((one) => one.id === id)?.name ?? LOADING_VALUE;

export const peopleText = (members: Member[] | undefined, id: string | undefined) =>
  id ? (personName(members, id) ?? LOADING_VALUE) : NOBODY;

export function labelsText(labels: Label[] | undefined, ids: readonly string[]) {
  if (ids.length === 0) return NO_LABELS;
  return labels
    ? chosenLabels(labels, ids)
        .map(({ name }) => name)
        .join(', ')
    : LOADING_VALUE;
}

export const milestoneText = (milestones: MilestoneRecord[] | undefined, id: string | undefined) =>
  id ? nameIn(milestones, id) : NO_MILESTONE;

/** First people, then an assignee who has left, then agents. */
export function assigneeOptions(members: Member[] | undefined, current: string | undefined) {
  const agents = new Set(members?.filter(isAgentMember).map(({ id }) => id));
  const options = memberOptions(members, current);
  return [...options.filter(({ value }) => !agents.has(value)), ...options.filter(({ value }) => agents.has(value))];
}
