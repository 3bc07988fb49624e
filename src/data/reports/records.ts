// How long a company's people and their agents worked, on what, and what came of it. Durations are seconds.
import type { UsageTotals } from '@/core/hub/usage/records';

export interface ReportAsk {
  /** Local midnights as ISO texts; `to` comes after the last day. */
  from: string;
  to: string;
  bucket: 'day' | 'week' | 'month';
  /** The time zone whose days the buckets follow. */
  tz: string;
  project?: string;
}

/** The time of a bucket follows from its place in the series. */
export interface ReportBucket {
  /** How long the person or their agents worked, without the long gaps. */
  working_seconds: number;
  /** The part of that time in which the person took part. */
  hands_on_seconds: number;
  /** How long the app was open. */
  open_seconds: number;
}

export interface ReportWork extends ReportBucket {
  agent_seconds: number;
  /** The agents' share is taken of this time. */
  active_seconds: number;
  sessions: number;
  messages: number;
  usage: Omit<UsageTotals, 'cache_saving_usd' | 'turns'>;
  commits: number;
  pulls_opened: number;
  pulls_merged: number;
  merges: number;
}

export interface ReportPerson {
  id: string;
  /** May be empty. */
  name: string;
  email: string;
  role: string;
}

export interface ReportProject {
  /** Missing for work outside any project. */
  id?: string;
  key: string;
  name: string;
  /** Whoever asks may not see it. */
  restricted: boolean;
}

export interface ReportPersonEntry {
  person: ReportPerson;
  work: ReportWork;
  top_projects: ReportProject[];
  series: ReportBucket[];
}

export interface ReportProjectEntry {
  project: ReportProject;
  work: ReportWork;
  /** How many worked in it. */
  people: number;
}

export interface ReportIssueEntry {
  /** The title is empty when whoever asks may not see the issue. */
  issue: { id: string; title: string; ref: string };
  sessions: number;
  active_seconds: number;
}

export interface ReportSessionEntry {
  id: string;
  /** Empty when whoever asks may not see the session. */
  title: string;
  project?: ReportProject;
  model: string;
  provider: string;
  work: ReportWork;
  last_active?: string;
}

export interface ReportOverview {
  /** Gaps that are longer count as no working time. */
  range: { idle_cutoff_seconds: number };
  work: ReportWork;
  series: ReportBucket[];
  people: ReportPersonEntry[];
  projects: ReportProjectEntry[];
}

export interface PersonReport {
  person: ReportPerson;
  work: ReportWork;
  series: ReportBucket[];
  projects: ReportProjectEntry[];
  issues: ReportIssueEntry[];
  /** The busiest first. There may be more than are listed. */
  sessions: ReportSessionEntry[];
  sessions_total?: number;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /reports': { query: ReportAsk; answer: ReportOverview };
    'GET /reports/people/{user_id}': { query: ReportAsk; answer: PersonReport };
  }
}
