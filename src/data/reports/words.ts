// The figures of a report in words.
import { count, counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';

import type { ReportPerson, ReportProject, ReportWork } from './records';

export const personName = ({ name, email }: Pick<ReportPerson, 'name' | 'email'>) => name || email;

export function projectName({ id, name, restricted }: ReportProject): string {
  if (restricted) return 'Restricted project';
  return id ? name : 'No project';
}

/** "12 commits · 2 PRs opened · 1 merged". Empty when nothing was shipped. */
export function shippedLine(work: Pick<ReportWork, 'commits' | 'pulls_opened' | 'pulls_merged' | 'merges'>): string {
  const { commits, pulls_opened } = work;
  const merged = Math.max(work.pulls_merged, work.merges);
  return dotted(
    commits > 0 && count(commits, 'commit'),
    pulls_opened > 0 && `${counted(pulls_opened, 'PR')} opened`,
    merged > 0 && `${merged} merged`,
  );
}

/** The agents' share of the work, from 0 to 1. */
export const agentShare = ({ agent_seconds, active_seconds }: ReportWork) =>
  active_seconds > 0 ? agent_seconds / active_seconds : undefined;

/** Whole per cent. Agents work on while the app is closed, so the real share may be larger. */
export const workShareOfOpen = ({ working_seconds, open_seconds }: ReportWork) =>
  open_seconds > 0 ? Math.min(100, Math.round((working_seconds / open_seconds) * 100)) : undefined;

export const cutoffWords = (seconds: number) => count(Math.round(seconds / 60), 'minute');

/** 0 for nothing, else the quarter of `max` in which the value lies: 1 to 4. */
export const heatLevel = (value: number, max: number) =>
  value <= 0 || max <= 0 ? 0 : Math.min(4, Math.ceil((value / max) * 4));

/** The most working seconds in any bucket of these series. */
export const busiest = (lists: readonly (readonly { working_seconds: number }[])[]) =>
  lists.flat().reduce((most, { working_seconds }) => Math.max(most, working_seconds), 0);
