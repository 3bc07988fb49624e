// The rules and words of milestones. A day is a text "YYYY-MM-DD".
import { formatDay } from '@/core/hub/time-words';
import { addDays, addMonths } from '@/data/calendar/days';

import { trimmedWithin } from './issue-edits';
import type { MilestoneChange, MilestoneRecord } from './records';

type MilestoneState = MilestoneRecord['state'];

export const MILESTONE_STATE_LABELS: Record<MilestoneState, string> = { open: 'Open', closed: 'Closed' };

export const MILESTONE_NAME_MAX_LENGTH = 100;
export const MILESTONE_NAME_RULE = `A name is 1 to ${MILESTONE_NAME_MAX_LENGTH} characters.`;

export const cleanMilestoneName = (text: string) => trimmedWithin(text, MILESTONE_NAME_MAX_LENGTH);

export type DueState = 'overdue' | 'soon' | 'later';

const SOON_DAYS = 7;

export function dueState(
  target: string | null | undefined,
  state: MilestoneState,
  today: string,
): DueState | undefined {
  if (!target) return undefined;
  // A closed milestone is never overdue or soon, whatever its day.
  if (state !== 'open') return 'later';
  // Days written this way sort as texts in calendar order, so nothing has to be parsed. A target
  // of today is not overdue yet.
  if (target < today) return 'overdue';
  // The last day counts too: from 2026-03-25, a target of 2026-04-01 is soon and 2026-04-02 is
  // later.
  return target <= addDays(today, SOON_DAYS) ? 'soon' : 'later';
}

/**
 * Multiplying comes first for a reason: 29 of 200 gives exactly 14.5 and so 15, while 29 / 200 *
 * 100 falls just below 14.5 and would round to 14. Without the check, a total of 0 would give NaN.
 */
export const progressPercent = ({ done, total }: MilestoneRecord['progress']) =>
  total === 0 ? 0 : Math.round((100 * done) / total);

/** Without a target day there are no words for it. */
export function milestoneSummary({ progress, target_date, state }: MilestoneRecord, today: string) {
  const due = dueState(target_date, state, today);
  return {
    percent: progressPercent(progress),
    progress: progress.total === 0 ? 'No issues yet' : `${progress.done} of ${progress.total} done`,
    due,
    dueText: target_date ? `${due === 'overdue' ? 'Overdue since' : 'Due'} ${formatDay(target_date)}` : undefined,
  };
}

export type TargetDate = { ok: true; value: string | null } | { ok: false; why: string };

export function readTargetDate(text: string): TargetDate {
  const day = text.trim();
  // Blank text is a valid answer that means no target day.
  if (day === '') return { ok: true, value: null };
  // A day that the calendar lacks rolls over into another.
  return /^\d{4}-\d{2}-\d{2}$/.test(day) && addDays(day, 0) === day
    ? { ok: true, value: day }
    : { ok: false, why: 'A day as YYYY-MM-DD, such as 2026-12-19.' };
}

/**
 * The end of the month for 2026-01-31 goes from 2026-01-01 to 2026-02-01 and one day back to
 * 2026-01-31. Starting from the first spares addMonths a day that the next month may lack.
 */
export const quickDates = (today: string) => [
  { id: 'week', label: 'In a week', value: addDays(today, 7) },
  { id: 'fortnight', label: 'In two weeks', value: addDays(today, 14) },
  { id: 'month', label: 'End of month', value: addDays(addMonths(`${today.slice(0, 8)}01`, 1), -1) },
];

export interface MilestoneForm {
  name: string;
  description: string;
  targetDate: string | null;
}

/** Only what has changed. Null when the name breaks the rule. */
export function milestoneChanges(milestone: MilestoneRecord, form: MilestoneForm): MilestoneChange | null {
  const { description, targetDate } = form;
  // The trimmed name is what gets compared below, so blanks around an unchanged name are no
  // change.
  const name = cleanMilestoneName(form.name);
  if (name === null) return null;
  // An empty object means that nothing has changed, unlike null. A milestone without a target_date
  // counts as null, so a form without a day sends nothing for it, while removing a day sends null.
  return {
    ...(name !== milestone.name && { name }),
    ...(description !== milestone.description && { description }),
    ...(targetDate !== (milestone.target_date ?? null) && { target_date: targetDate }),
  };
}

export const isOpenMilestone = ({ state }: MilestoneRecord) => state === 'open';

/**
 * The default turns a list that is still undefined into no options.
 */
export const milestoneOptions = (milestones: MilestoneRecord[] = []) =>
  milestones.map(({ id, name }) => ({ value: id, label: name }));

/** An issue's own milestone stays a choice after it has been closed. */
export const assignableMilestoneOptions = (milestones: MilestoneRecord[] | undefined, current: string | undefined) =>
  milestoneOptions(milestones?.filter((milestone) => isOpenMilestone(milestone) || milestone.id === current));
