// The company's open pull requests by what they wait for.
import type { CompanyPull } from './records';

export const PULL_TABS = ['review', 'mine', 'failing', 'ready', 'open'] as const;
export type PullTab = (typeof PULL_TABS)[number];

export function inTab({ pull_request, needs_my_review, mine, ready, checks }: CompanyPull, tab: PullTab): boolean {
  if (pull_request.state !== 'open') return false;
  switch (tab) {
    case 'review':
      return needs_my_review;
    case 'mine':
      return mine;
    case 'failing':
      return checks.failed > 0;
    case 'ready':
      return ready;
    default:
      return tab === 'open';
  }
}

// No screen has the tabs themselves yet.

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

export const isPullTab = (value: unknown): value is PullTab => (PULL_TABS as readonly unknown[]).includes(value);

export const parsePullsSearch = ({ tab }: Record<string, unknown>): { tab?: PullTab } =>
  isPullTab(tab) ? { tab } : {};

/** The first that has something to do, the most pressing before the others. */
export const defaultTab = (rows: CompanyPull[]): PullTab =>
  (['review', 'failing', 'mine', 'ready'] as const).find((tab) => rows.some((row) => inTab(row, tab))) ?? 'open';
