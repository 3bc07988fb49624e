// What every view of a GitHub pull request says of its checks, its reviews and itself.
import { counted } from '@/lib/counted';

import type { CompanyPull, GitHubPull, PullChecks, PullReviews } from './records';

export const CONFLICT_TEXT = 'Conflicts with its base';

export type ChecksLook = 'failing' | 'pending' | 'passing' | 'none';
export type ReviewsLook = 'changes' | 'approved' | 'none';

export function checksLook({ failed, pending, passed }: Omit<PullChecks, 'failing'>): ChecksLook {
  if (failed > 0) return 'failing';
  if (pending > 0) return 'pending';
  return passed > 0 ? 'passing' : 'none';
}

export function checksText(checks: PullChecks): string {
  const { failed, pending, failing } = checks;
  const texts: Record<ChecksLook, string> = {
    failing: `${failing.length === 1 ? failing[0] : counted(failed, 'check')} failed`,
    pending: `${counted(pending, 'check')} running`,
    passing: 'Checks passed',
    none: 'No checks',
  };
  return texts[checksLook(checks)];
}

export function reviewsLook({ changes_requested, approvals }: PullReviews): ReviewsLook {
  if (changes_requested.length > 0) return 'changes';
  return approvals > 0 ? 'approved' : 'none';
}

export function reviewsText(reviews: PullReviews): string {
  const { changes_requested, approvals } = reviews;
  const texts: Record<ReviewsLook, string> = {
    changes: `Changes asked by ${changes_requested.join(', ')}`,
    approved: approvals === 1 ? 'Approved' : `${approvals} approvals`,
    none: 'No review yet',
  };
  return texts[reviewsLook(reviews)];
}

export function lookOf({ state, merged, draft }: Pick<GitHubPull, 'state' | 'merged' | 'draft'>) {
  if (merged) return 'merged';
  if (state === 'closed') return 'closed';
  return draft ? 'draft' : 'open';
}

export const conflicts = ({ pull_request, mergeable_state }: CompanyPull) =>
  pull_request.state === 'open' && mergeable_state === 'dirty';

/** The one thing that matters most about a pull request. Drafts are "pending", "ready" or "open" like any other. */
export function chipLook(row: CompanyPull) {
  const look = lookOf(row.pull_request);
  if (look === 'merged' || look === 'closed') return look;
  const checks = checksLook(row.checks);
  if (checks === 'failing') return checks;
  if (conflicts(row)) return 'conflict';
  if (reviewsLook(row.reviews) === 'changes') return 'changes';
  if (checks === 'pending') return checks;
  return row.ready ? 'ready' : 'open';
}

export type ChipLook = ReturnType<typeof chipLook>;
