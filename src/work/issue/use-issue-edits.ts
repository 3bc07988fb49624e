import { useState } from 'react';

import { useUpdateIssue, useWithUpdates } from '@/data/issues/changes';
import type { IssueChange, IssueRecord } from '@/data/issues/records';
import { toastFailure } from '@/ui/components/errors';

/**
 * Sends the changes of an issue. `shown` has each change at once, until the issue itself has it. The cache is never
 * written, so after a failure there is nothing to take back.
 */
export function useIssueEdits(projectId: string, issue: IssueRecord) {
  const { mutateAsync } = useUpdateIssue(projectId);
  const [error, setError] = useState<Error | null>(null);

  /** Says whether the hub has taken the change. If `check` fails, the change is not sent. */
  async function send(changes: IssueChange, check?: () => Promise<void>): Promise<boolean> {
    setError(null);
    const failure = await mutateAsync({ id: issue.id, changes, check }).then(
      () => null,
      (reason: Error) => reason,
    );
    if (failure) {
      setError(failure);
      toastFailure(`${issue.ref} not saved`, failure);
    }
    return failure === null;
  }

  return { shown: useWithUpdates(issue), send, error };
}
