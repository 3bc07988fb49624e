import { memo } from 'react';

import { go } from '@/shell/go';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { CardRow } from '@/ui/components/lists/card-cell';

import type { IssueRowProps } from './issue-row';
import { ISSUE_INSET, IssueRow } from './issue-row';

/**
 * An issue in a long list. A press opens it. Every answer of the hub makes new items, and `memo` draws only the rows
 * again whose issue has changed.
 */
export const IssueCell = memo(function IssueCell({ first, last, ...row }: CardPlace & Omit<IssueRowProps, 'onPress'>) {
  const { project_id, id } = row.issue;
  return (
    <CardRow first={first} last={last} inset={ISSUE_INSET}>
      <IssueRow {...row} onPress={() => go.issue(project_id, id)} />
    </CardRow>
  );
});
