// What is said about issues that are copies from another tracker.
import { capitalised } from '@/lib/capitalised';
import { known } from '@/lib/known';

import type { IssueRecord } from './records';

type TrackerLink = NonNullable<IssueRecord['tracker']>;
export type TrackerKind = TrackerLink['kind'];

/** `group` is the tracker's own word for the unit whose issues are imported. */
export const TRACKER_KINDS = {
  linear: { label: 'Linear', group: 'team', groups: 'Teams', addGroup: 'Add team' },
  jira: { label: 'Jira', group: 'project', groups: 'Projects', addGroup: 'Add project' },
} satisfies Record<TrackerKind, unknown>;

/**
 * The spare words handed over with the table hold only `label` and `group`, the two that the
 * functions below read.
 */
export const wordsOf = (kind: TrackerKind) =>
  known(TRACKER_KINDS, kind, { label: capitalised(kind), group: 'project' });

/**
 * The article goes by the label's first letter, and only a capital vowel gives "an": "Jira"
 * becomes "a Jira issue".
 */
const issueOf = (label: string) => `${/^[AEIOU]/.test(label) ? 'an' : 'a'} ${label} issue`;

export const trackerName = (kind: TrackerKind) => wordsOf(kind).label;

export const openIn = (kind: TrackerKind) => `Open in ${wordsOf(kind).label}`;

/**
 * For `jira` this reads "A copy of a Jira issue. Change it in Jira, or move its project's issues
 * to Orvane."
 */
export function trackerReadOnlyNote(kind: TrackerKind) {
  const { label, group } = wordsOf(kind);
  return `A copy of ${issueOf(label)}. Change it in ${label}, or move its ${group}'s issues to Orvane.`;
}

/**
 * An empty author gives undefined, so that no text begins with " on Jira".
 */
export const trackerAuthor = ({ kind, author }: Pick<TrackerLink, 'kind' | 'author'>) =>
  author ? `${author} on ${wordsOf(kind).label}` : undefined;
