// Issues as the items of a long list.
import type { IssueRecord, IssueState } from '@/data/issues/records';
import { isOpenState, ISSUE_STATES, STATE_LABELS } from '@/data/issues/words';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';

export interface IssueItem extends CardPlace {
  kind: 'issue';
  key: string;
  issue: IssueRecord;
}

export interface StateHeader {
  kind: 'state';
  key: string;
  state: IssueState;
  label: string;
  count: number;
  /** Missing for a section that cannot be folded. */
  folded?: boolean;
}

/** Issues that make one card. */
export const issueItems = (issues: readonly IssueRecord[]): IssueItem[] =>
  inCard(issues.map((issue) => ({ kind: 'issue', key: issue.id, issue })));

/** States without issues are left out. */
export function groupByState(issues: readonly IssueRecord[]) {
  const groups = new Map(
    ISSUE_STATES.map((state) => [state, { state, label: STATE_LABELS[state], issues: [] as IssueRecord[] }]),
  );
  for (const issue of issues) groups.get(issue.state)?.issues.push(issue);
  return [...groups.values()].filter((group) => group.issues.length > 0);
}

/** Sections of finished issues are folded, unless there are no open issues. */
export function sectionItems(
  all: readonly IssueRecord[],
  unfolded: readonly IssueState[],
): (StateHeader | IssueItem)[] {
  const groups = groupByState(all);
  const folds = groups.some(({ state }) => isOpenState(state));
  return groups.flatMap(({ state, label, issues }) => {
    const folded = folds && !isOpenState(state) ? !unfolded.includes(state) : undefined;
    const header: StateHeader = { kind: 'state', key: state, state, label, count: issues.length, folded };
    return folded ? [header] : [header, ...issueItems(issues)];
  });
}
