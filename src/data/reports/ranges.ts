// The stretches of time that a report covers. Every step is a day of the phone's calendar, which may last 23 hours.
import { viewerTimeZone } from '@/lib/viewer-time-zone';

import type { ReportAsk } from './records';

export interface ReportRange {
  label: string;
  bucket: ReportAsk['bucket'];
}

export const REPORT_RANGES = {
  week: { label: 'This week', bucket: 'day' },
  'last-week': { label: 'Last week', bucket: 'day' },
  '30d': { label: '30 days', bucket: 'day' },
  '90d': { label: '90 days', bucket: 'week' },
  '12m': { label: '12 months', bucket: 'month' },
} as const satisfies Record<string, ReportRange>;

export type ReportRangeKey = keyof typeof REPORT_RANGES;

export const DEFAULT_REPORT_RANGE: ReportRangeKey = 'week';

/** The range that a word from outside names, or else the default one. */
export const reportRangeKey = (word: unknown) =>
  (Object.keys(REPORT_RANGES) as ReportRangeKey[]).find((key) => key === word) ?? DEFAULT_REPORT_RANGE;

/** The midnight with which a later day begins. */
const daysAfter = (day: Date, days: number) => new Date(day.getFullYear(), day.getMonth(), day.getDate() + days);

export const mondayOf = (day: Date) => daysAfter(day, -((day.getDay() + 6) % 7));

function endsOf(range: ReportRangeKey, now: Date): [from: Date, to: Date] {
  const monday = mondayOf(now);
  const tomorrow = daysAfter(now, 1);
  const ends: Record<ReportRangeKey, [from: Date, to: Date]> = {
    week: [monday, daysAfter(monday, 7)],
    'last-week': [daysAfter(monday, -7), monday],
    '30d': [daysAfter(tomorrow, -30), tomorrow],
    '90d': [mondayOf(daysAfter(tomorrow, -90)), tomorrow],
    '12m': [new Date(tomorrow.getFullYear() - 1, tomorrow.getMonth(), 1), tomorrow],
  };
  return ends[range];
}

export function reportRangeOf(range: ReportRangeKey, now = new Date()) {
  const [from, to] = endsOf(range, now);
  return { from: from.toISOString(), to: to.toISOString(), bucket: REPORT_RANGES[range].bucket };
}

export interface ReportSearch {
  range?: ReportRangeKey;
  project?: string;
}

export const reportAsk = ({ range = DEFAULT_REPORT_RANGE, project }: ReportSearch, now = new Date()): ReportAsk => ({
  ...reportRangeOf(range, now),
  tz: viewerTimeZone(),
  ...(project && { project }),
});
