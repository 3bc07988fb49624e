import { useState } from 'react';

import { useUpdateIssue } from '@/data/issues/changes';
import { withChanges } from '@/data/issues/issue-edits';
import type { IssueChange, IssueRecord } from '@/data/issues/records';
import { toastError } from '@/ui/components/errors';

/**
 * Sends the changes of an issue. `shown` has each change at once, until the issue itself has it. The cache is never
 * written, so after a failure there is nothing to take back.
 */
export function useIssueEdits(projectId: string, issue: IssueRecord) {
  const { mutateAsync } = useUpdateIssue(projectId);
  const [underWay, setUnderWay] = useState<IssueChange[]>([]);
  const [error, setError] = useState<Error | null>(null);

  /** Says whether the hub has taken the change. If `check` fails, the change is not sent. */
  async function send(changes: IssueChange, check?: () => Promise<void>): Promise<boolean> {
    setError(null);
    setUnderWay((all) => [...all, changes]);
    const sent = Promise.resolve(check?.()).then(() => mutateAsync({ id: issue.id, changes }));
    const failure = await sent.then(
      () => null,
      (reason: Error) => reason,
    );
    setUnderWay((all) => all.filter((one) => one !== changes));
    if (failure) {
      setError(failure);
      toastError(failure);
    }
    return failure === null;
  }

  return { shown: underWay.reduce(withChanges, issue), send, error };
}
