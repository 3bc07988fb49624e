/*
 * Words the tabs, accepts a tab from search parameters only if it is a known one, and picks a tab
 * from the rows with `inTab`.
 */
import type { CompanyPull } from '../records';
import { inTab, PULL_TABS } from '../tabs';
import type { PullTab } from '../tabs';

export const PULL_TAB_LABELS: Record<PullTab, string> = {
  review: 'Needs my review',
  mine: 'Mine',
  failing: 'Checks failing',
  ready: 'Ready to merge',
  open: 'All open',
};

export const PULL_TAB_EMPTY: Record<PullTab, string> = {
  review: 'Nobody is waiting for your review.',
  mine: 'No open pull requests of yours.',
  failing: 'No pull request has a failing check.',
  ready: 'Nothing is ready to merge yet.',
  open: 'No open pull requests in the repositories you follow.',
};

/**
 * Compares with the listed names. A lookup in an object of labels would also accept inherited
 * names such as 'toString'.
 */
export const isPullTab = (value: unknown): value is PullTab => (PULL_TABS as readonly unknown[]).includes(value);

/**
 * An unknown or missing tab gives {}, not an error.
 */
export const parsePullsSearch = ({ tab }: Record<string, unknown>): { tab?: PullTab } =>
  isPullTab(tab) ? { tab } : {};

/** The first that has something to do, the most pressing before the others. */
export const defaultTab = (rows: CompanyPull[]): PullTab =>
  (['review', 'failing', 'mine', 'ready'] as const).find((tab) => rows.some((row) => inTab(row, tab))) ?? 'open';
