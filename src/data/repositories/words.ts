/*
 * Gives short words for a repository's commits and the state of its copy.
 */
import type { Repository } from './records';

/**
 * A text of fewer than seven characters comes back whole.
 */
export const shortSha = (sha: string) => sha.slice(0, 7);

/** Of the hub's own copy. */
export const COPY_STATE_LABELS: Record<Repository['copy_state'], string> = {
  copying: 'Being copied',
  ready: 'Ready',
  failed: 'Could not be copied',
};
