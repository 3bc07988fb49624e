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
