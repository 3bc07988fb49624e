// A report as the figures, rows and bars that its screens draw.
import type { ReportBucket, ReportPersonEntry, ReportProjectEntry, ReportWork } from '@/data/reports/records';
import {
  agentShare,
  busiest,
  heatLevel,
  personName,
  projectName,
  shippedLine,
  workShareOfOpen,
} from '@/data/reports/words';
import { tokensOf } from '@/data/usage/figures';
import { byLocale } from '@/lib/by-locale';
import { formatUsd } from '@/lib/cost-words';
import { count, grouped } from '@/lib/counted';
import { formatWorkTime } from '@/lib/duration-words';
import { formatUsageTokens } from '@/lib/token-words';

export interface ReportFigure {
  key: string;
  label: string;
  value: string;
  hint?: string;
}

export const peopleCount = (people: number) => count(people, 'person', 'people');

/** `people`: how many did the work. */
export function reportFigures(work: ReportWork, people?: number): ReportFigure[] {
  // Below a minute of working time a percentage would say little, so it is left out: 59 seconds
  // give no hint. `agentShare` may also return undefined, which drops the hint in the same way.
  const share = work.working_seconds >= 60 ? agentShare(work) : undefined;
  // The tiles are drawn in this order. The tests compare hints by position, so a move here shows
  // there.
  return [
    {
      key: 'active',
      label: 'Working time',
      value: formatWorkTime(work.working_seconds),
      hint: people === undefined ? undefined : peopleCount(people),
    },
    {
      key: 'agent',
      label: 'Agents worked',
      value: formatWorkTime(work.agent_seconds),
      hint: share === undefined ? undefined : `${Math.round(share * 100)}% of the time`,
    },
    { key: 'sessions', label: 'Sessions', value: grouped(work.sessions), hint: `${grouped(work.messages)} messages` },
    {
      key: 'cost',
      label: 'API price',
      value: formatUsd(work.usage.cost_usd),
      hint: `${formatUsageTokens(tokensOf(work.usage))} tokens`,
    },
  ];
}

/**
 * An empty line from `shippedLine` also counts as nothing shipped, which is why this tests for
 * falsy.
 */
export const shippedText = (work: ReportWork) => shippedLine(work) || 'Nothing shipped through Orvane yet';

export interface ReportTeamRow {
  id: string;
  name: string;
  time: string;
  sessions: number;
  cost: string;
  projects: string;
  /** A heat level for each bucket, against the busiest bucket of anybody. */
  strip: number[];
  activeSeconds: number;
}

/**
 * A negative result puts `a` first. A tie gives 0, which lets `peopleSummary` go on to compare
 * names.
 */
const longerFirst = (a: { work: ReportWork }, b: { work: ReportWork }) =>
  b.work.working_seconds - a.work.working_seconds;

/**
 * Sorts a copy, as `sort` works in place and the entries belong to the caller. A project is listed
 * by its key unless it is restricted or has none; then `projectName` words it, which keeps a
 * restricted key off the screen.
 */
export function peopleSummary(entries: readonly ReportPersonEntry[]): ReportTeamRow[] {
  // One maximum for the whole team makes the strips comparable: a person's best day is pale if
  // somebody else had a far longer one.
  const top = busiest(entries.map(({ series }) => series));
  return [...entries]
    .sort((a, b) => longerFirst(a, b) || byLocale(personName(a.person), personName(b.person)))
    .map(({ person, work, top_projects, series }) => ({
      id: person.id,
      name: personName(person),
      time: formatWorkTime(work.working_seconds),
      sessions: work.sessions,
      cost: formatUsd(work.usage.cost_usd),
      projects: top_projects.map((project) => (!project.restricted && project.key) || projectName(project)).join(', '),
      strip: series.map(({ working_seconds }) => heatLevel(working_seconds, top)),
      activeSeconds: work.working_seconds,
    }));
}

export interface ReportProjectRow {
  key: string;
  name: string;
  time: string;
  /** A fraction of the time of all projects. */
  share: number;
  people: number;
  sessions: number;
}

/**
 * Takes the total over all entries before mapping, so the shares add up to about 1. Times of 1800
 * and 5400 seconds total 7200 and give 0.75 and 0.25, longest first. With no time at all each
 * share is 0. Work outside a project has no id, so its key is built with the prefix `none-`.
 */
export function projectsSummary(entries: readonly ReportProjectEntry[]): ReportProjectRow[] {
  const total = entries.reduce((sum, { work }) => sum + work.working_seconds, 0);
  return [...entries].sort(longerFirst).map(({ project, work, people }) => ({
    key: project.id || `none-${project.key}`,
    name: projectName(project),
    time: formatWorkTime(work.working_seconds),
    share: total > 0 ? work.working_seconds / total : 0,
    people,
    sessions: work.sessions,
  }));
}

/** Fractions of the chart's height. The height follows the working and the open time, so hands-on time may pass it. */
export type WorkOpenBar = Record<'working' | 'hands' | 'open', number>;

export function workOpenBars(series: readonly ReportBucket[]): WorkOpenBar[] {
  // The 0 keeps the maximum finite for an empty series, where `Math.max` would otherwise return
  // -Infinity. Hands-on time is left out on purpose, as the height does not follow it.
  const top = Math.max(0, ...series.flatMap(({ working_seconds, open_seconds }) => [working_seconds, open_seconds]));
  const height = (seconds: number) => (top > 0 ? seconds / top : 0);
  // With 30 minutes working, 60 hands-on and 40 open as the top, the bar is 0.75, 1.5 and 1.
  // Whoever draws it has to cut off what passes 1.
  return series.map((bucket) => ({
    working: height(bucket.working_seconds),
    hands: height(bucket.hands_on_seconds),
    open: height(bucket.open_seconds),
  }));
}

/**
 * Without a share of the open time the line stops after the hands-on part, so it never shows an
 * open time with no percentage.
 */
export function workOpenLine(work: ReportWork): string {
  const line = `${formatWorkTime(work.working_seconds)} working · ${formatWorkTime(work.hands_on_seconds)} hands-on`;
  const share = workShareOfOpen(work);
  return share === undefined ? line : `${line} · ${formatWorkTime(work.open_seconds)} app open (${share}%)`;
}
