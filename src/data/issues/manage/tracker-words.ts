/*
 * Builds the note on an imported issue from the label and group of its tracker.
 */
import type { TrackerKind } from '../tracker-words';
import { wordsOf } from '../tracker-words';

export function trackerReadOnlyReason(kind: TrackerKind) {
  const { label, group } = wordsOf(kind);
  return `A read-only copy of a ${label} issue: it changes in ${label}. Move its ${group}'s issues to Orvane to plan it here.`;
}
