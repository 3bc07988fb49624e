import { router, useNavigation } from 'expo-router';
import { useState } from 'react';

import { useCreateIssue, useUpdateIssue } from '@/data/issues/changes';
import type { NewIssueRequests } from '@/data/issues/issue-edits';
import { errorText } from '@/ui/components/errors';
import { showToast } from '@/ui/components/toasts';
import { useOnce } from '@/ui/hooks/use-once';

/** Files one issue and puts its screen in the place of the form. Only a failure lets it be tried again. */
export function useFileIssue(projectId: string) {
  const navigation = useNavigation();
  const create = useCreateIssue(projectId);
  const update = useUpdateIssue(projectId);
  const [made, setMade] = useState(false);

  const [file, busy] = useOnce(async (requests: NewIssueRequests) => {
    if (made) return;
    const { id, ref, project_id } = await create.mutateAsync(requests.create);
    setMade(true);
    if (requests.then) {
      await update
        .mutateAsync({ id, changes: requests.then })
        .catch((error) => showToast(`Made ${ref}, but its state did not change: ${errorText(error)}`, 'danger'));
    }
    showToast(`Made ${ref}`, 'success');
    // Whoever has left the form meanwhile stays where they are.
    if (!navigation.isFocused()) return;
    router.replace({ pathname: '/issue/[projectId]/[issueId]', params: { projectId: project_id, issueId: id } });
  });

  return { file, filing: busy || made, error: create.error };
}
