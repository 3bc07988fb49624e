// Moving a repository from GitHub to the hub.
import type { Repository } from '@/data/repositories/records';

/**
 * A repository that already lives on the hub is in another state, so it is not offered the move
 * again. The copy has to be ready as well.
 */
export const canMoveToOrvane = ({ state, github, copy_state }: Repository) =>
  state === 'following' && !!github && copy_state === 'ready';

/**
 * The order matters: `stepState` takes whatever stands before the current step as finished.
 */
export const MOVE_STEPS = [
  { id: 'code', label: 'Branches and tags' },
  { id: 'issues', label: 'Issues' },
  { id: 'pulls', label: 'Pull requests' },
  { id: 'releases', label: 'Release notes' },
  { id: 'switch', label: 'Switch to Orvane' },
] as const;

/**
 * Gives -1 for a step that is not listed, such as "queued", so no step counts as passed.
 */
const placeOf = (step: string) => MOVE_STEPS.findIndex(({ id }) => id === step);

export function stepState(progress: { step: string }, step: (typeof MOVE_STEPS)[number]['id']) {
  // "done" is not among the steps and would be placed at -1, which would show a finished move as
  // not begun; hence its own test.
  if (progress.step === 'done' || placeOf(step) < placeOf(progress.step)) return 'done';
  return step === progress.step ? 'now' : 'next';
}

const MOVED = ['branches', 'tags', 'issues', 'labels', 'milestones', 'pulls', 'comments', 'releases'] as const;

/**
 * Counts keep the order of `MOVED`, as in "3 branches · 2 tags", and zeros are shown too.
 */
export const moveSummary = (counts: Record<(typeof MOVED)[number], number>) =>
  MOVED.map((what) => `${counts[what]} ${what === 'pulls' ? 'pull requests' : what}`).join(' · ');
