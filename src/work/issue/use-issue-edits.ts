import { useState } from 'react';

import { useUpdateIssue } from '@/data/issues/changes';
import { withChanges } from '@/data/issues/issue-edits';
import type { IssueChange, IssueRecord } from '@/data/issues/records';
import { toastError } from '@/ui/components/errors';

/**
 * Sends changes of an issue, each at once. Until a change has come back in the issue it lies over `shown`; the cache is
 * never written, so a failure leaves nothing to take back.
 */
export function useIssueEdits(projectId: string, issue: IssueRecord) {
  const { mutateAsync } = useUpdateIssue(projectId);
  const [underWay, setUnderWay] = useState<IssueChange[]>([]);
  const [error, setError] = useState<Error | null>(null);

  /** Tells whether the hub took it. When `check` fails, the hub is not asked to. */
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
