/*
 * Shows a read of issues as one list with a heading for each section. The read first goes through
 * useSettledRead, then withStates hands its issues to sectionItems, and RowList calls `draw` for
 * the resulting items. The only state kept here is which sections were toggled, and a toggle leads
 * to new items on the next render.
 */
import type { ReactElement } from 'react';
import { useState } from 'react';

import type { Member } from '@/core/hub/people/records';
import type { IssueRecord, IssueState, Label } from '@/data/issues/records';
import { toggled } from '@/lib/toggled';
import type { Read } from '@/ui/components/feedback/query-states';
import { useSettledRead, withStates } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';

import { IssueCell } from './issue-cell';
import type { IssueItem, StateHeader } from './issue-items';
import { sectionItems } from './issue-items';

export interface IssueSectionsProps {
  issues: Read<IssueRecord[]>;
  labels: Label[] | undefined;
  members: Member[] | undefined;
  header: ReactElement;
  /** Whether the header is as high as it will be. */
  headerKnown?: boolean;
  empty: ReactElement;
  onRefresh: () => unknown;
}

/** Issues in a section for each state. */
export function IssueSections({ issues, labels, members, headerKnown = true, ...list }: IssueSectionsProps) {
  // Starts empty, so sectionItems alone decides which sections are folded at first. It is lost
  // when the list unmounts.
  const [unfolded, setUnfolded] = useState<IssueState[]>([]);
  // Labels and faces make a row higher when its words need another line.
  const read = useSettledRead(issues, headerKnown && !!labels && !!members);
  const items = withStates(read, (all) => sectionItems(all, unfolded));

  // The test of `kind` narrows the type: what remains after the first return is a heading.
  function draw(item: StateHeader | IssueItem) {
    if (item.kind === 'issue') {
      return <IssueCell issue={item.issue} first={item.first} last={item.last} labels={labels} members={members} />;
    }
    const { state, label, count, folded } = item;
    // Undefined means that the section cannot be folded and gets no key. The test is against
    // undefined because false is a real answer here: it stands for an open section, whose key says
    // Hide.
    const foldKey = folded !== undefined && (
      <Key
        testID={`fold-${state}`}
        label={folded ? 'Show' : 'Hide'}
        accessibilityLabel={`${folded ? 'Show' : 'Hide'} ${label}`}
        kind="quiet"
        size="sm"
        onPress={() => setUnfolded(toggled(unfolded, state))}
      />
    );
    return <ListHeading label={label} count={count} action={foldKey} />;
  }

  return <RowList {...list} testID="issues" items={items} draw={draw} />;
}
