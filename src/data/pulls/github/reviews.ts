/*
 * Holds the verdicts that a review can give, with their labels and hints. A person's own pull
 * request leaves only 'comment' to choose.
 */
import type { PullAbilities, ReviewEvent } from './records';

/** The verdicts of a review. */
export const REVIEW_EVENTS: ReviewEvent[] = ['comment', 'approve', 'request_changes'];

export const REVIEW_EVENT_LABELS: Record<ReviewEvent, string> = {
  comment: 'Comment',
  approve: 'Approve',
  request_changes: 'Request changes',
};

export const REVIEW_EVENT_HINTS: Record<ReviewEvent, string> = {
  comment: 'Thoughts without a verdict.',
  approve: 'It can be merged.',
  request_changes: 'It needs changes before it is merged.',
};

/** Nobody judges their own pull request. */
export const reviewEvents = ({ mine }: Pick<PullAbilities, 'mine'>): ReviewEvent[] =>
  mine ? ['comment'] : REVIEW_EVENTS;

/**
 * An approval can stand without words; a comment or a request for changes says nothing without
 * them.
 */
export const reviewNeedsBody = (event: ReviewEvent) => event !== 'approve';
