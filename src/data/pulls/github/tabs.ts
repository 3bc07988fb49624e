// The company's open pull requests by what they wait for.
import type { CompanyPull } from './records';

export const PULL_TABS = ['review', 'mine', 'failing', 'ready', 'open'] as const;
export type PullTab = (typeof PULL_TABS)[number];

/**
 * The tabs overlap: a person's own open pull request with one failed check is in 'mine', 'failing'
 * and 'open'.
 */
export function inTab({ pull_request, needs_my_review, mine, ready, checks }: CompanyPull, tab: PullTab): boolean {
  const holds: Record<PullTab, boolean> = {
    review: needs_my_review,
    mine,
    failing: checks.failed > 0,
    ready,
    open: true,
  };
  // A closed one is in no tab, whatever its other fields say.
  return pull_request.state === 'open' && holds[tab];
}
