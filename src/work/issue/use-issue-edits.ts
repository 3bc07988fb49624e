import { useUpdateIssue, useWithUpdates } from '@/data/issues/changes';
import type { IssueEdit, IssueRecord } from '@/data/issues/records';
import { toastFailure } from '@/ui/components/feedback/errors';

/**
 * Sends the changes of an issue. `shown` has each change at once, until the issue itself has it. The cache is never
 * written, so after a failure there is nothing to take back.
 */
export function useIssueEdits(projectId: string, issue: IssueRecord) {
  const { mutateAsync, error } = useUpdateIssue(projectId);

  /** Tells its own failure. */
  function send(changes: IssueEdit, check?: (now: IssueRecord) => void) {
    const sent = mutateAsync({ id: issue.id, changes, check });
    sent.catch((reason: Error) => toastFailure(`${issue.ref} not saved`, reason));
    return sent;
  }

  return { shown: useWithUpdates(issue), send, error };
}
