/*
 * Files an issue through the kept form's `send`, which gets three functions: one that makes the
 * issue, one for what follows, and one for an issue that was made already. What follows is a
 * second change if the requests hold one, then a toast, then the issue's screen.
 */
import { router } from 'expo-router';

import type { KeptForm } from '@/common/drafts/kept-form';
import { useCreateIssue, useUpdateIssue } from '@/data/issues/changes';
import type { NewIssueRequests } from '@/data/issues/issue-edits';
import { PLAIN_ISSUE } from '@/data/issues/issue-edits';
import type { IssueRecord } from '@/data/issues/records';
import { toastFailure } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

/** Files one issue, and puts its screen in the place of the form. After a failure the person can try again. */
export function useFileIssue<Form>(projectId: string, kept: KeptForm<Form>) {
  const whenFocused = useWhenFocused();
  const create = useCreateIssue(projectId);
  const update = useUpdateIssue(projectId);
  // Also part of `filing`, so the form stays busy after success until its screen is replaced.
  const done = create.isSuccess || update.isSuccess;

  const [file, busy] = useOnce((requests: NewIssueRequests) => {
    if (done) return undefined;
    // The issue exists by now, so a failed second change is caught and told in a toast. Thrown on,
    // it would pass for a failed filing and keep the issue's screen from opening.
    async function then({ id, ref, project_id }: IssueRecord, isOpen: boolean) {
      if (requests.then) {
        await update
          .mutateAsync({ id, changes: requests.then })
          .catch((error) => toastFailure(`Made ${ref}, but its state did not change`, error));
      }
      showToast(`Made ${ref}`, 'success');
      const issue = { projectId: project_id, issueId: id };
      if (isOpen) whenFocused(() => router.replace({ pathname: '/issue/[projectId]/[issueId]', params: issue }));
    }
    const make = () => create.mutateAsync(requests.create);
    // An issue already made in this project is updated, not made twice. The plain values are
    // spread first, so those of the request win. For another project a new issue is made.
    return kept.send(make, then, (made) =>
      made.project_id === projectId
        ? update.mutateAsync({ id: made.id, changes: { ...PLAIN_ISSUE, ...requests.create } })
        : make(),
    );
  });

  return { file, filing: busy || done, error: create.error };
}
