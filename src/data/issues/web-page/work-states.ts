// What is being done about each issue, for the badges of a board. No screen of the app shows them.
import type { Thread, ThreadState } from '@/core/session/thread';
import type { IssueRecord } from '@/data/issues/records';
import { issueBranch } from '@/data/models/prefill';
import type { BadgeTone } from '@/ui/components/marks/badge';

/** The most urgent first. */
export const ISSUE_WORK_STATES = ['needs-you', 'working', 'failed', 'pr-open'] as const;
/**
 * Derived from the list above, so a state added there must also get a badge below before the code
 * compiles.
 */
export type IssueWorkState = (typeof ISSUE_WORK_STATES)[number];

export const ISSUE_WORK_BADGES: Record<IssueWorkState, { label: string; tone: BadgeTone; dot: boolean }> = {
  'needs-you': { label: 'Needs you', tone: 'warning', dot: true },
  working: { label: 'Working', tone: 'accent', dot: true },
  failed: { label: 'Failed', tone: 'danger', dot: false },
  'pr-open': { label: 'PR open', tone: 'success', dot: false },
};

/**
 * A session in a state that is missing here adds undefined, which the search for the most urgent
 * state never matches.
 */
const OF_SESSION: Partial<Record<ThreadState, IssueWorkState>> = {
  waiting: 'needs-you',
  working: 'working',
  starting: 'working',
  failed: 'failed',
};

interface Pull {
  state: string;
  head_ref: string;
  merged_at?: string;
  closed_at?: string;
}

/** The most urgent state of each issue that has one, by its id. */
export function issueWorkStates(issues: IssueRecord[], sessions: Thread[], pulls: Pull[]): Map<string, IssueWorkState> {
  // A pull request counts only while it is open and has neither a merge nor a closing time. Only
  // the branch names are kept, to be matched against each issue.
  const inReview = new Set(
    pulls.filter((pull) => pull.state === 'open' && !pull.merged_at && !pull.closed_at).map(({ head_ref }) => head_ref),
  );
  return new Map(
    issues.flatMap(({ id, ref }) => {
      // An archived session gives neither its state nor its branches.
      const own = sessions.filter(({ issue_id, archived_at }) => issue_id === id && !archived_at);
      const states = own.map(({ state }) => OF_SESSION[state]);
      // A pull request belongs to an issue by the branch named after its ref ("PAY-2" gives
      // "orvane/pay-2"), by a session's own branch, or by that of one of the session's
      // repositories. An empty branch is no match.
      const branches = [issueBranch(ref), ...own.flatMap((one) => [one, ...one.repos].map(({ branch }) => branch))];
      if (branches.some((branch) => branch !== '' && inReview.has(branch))) states.push('pr-open');
      // The search runs in order of urgency, not in that of the sessions, so failed and waiting
      // together give `needs-you`. An issue with no state is left out of the map.
      const most = ISSUE_WORK_STATES.find((state) => states.includes(state));
      return most ? [[id, most] as const] : [];
    }),
  );
}
