// The ways in which a conversation goes on or ends. One of them runs at a time.
import { router } from 'expo-router';

import { latestFailure } from '@/core/hub/changes/latest-failure';
import { whenArrived } from '@/core/hub/changes/posts';
import type { AssistCreateResult, IssueAssistRecord } from '@/data/assists/records';
import { showToast } from '@/ui/components/feedback/toasts';
import { goBackTo } from '@/ui/components/pages/go-back';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import { useCommentOn, useCreateFromAssist, useDiscardAssist, useSendIssueAssist } from './changes';
import { createBody } from './forms';
import type { AssistAction } from './objections';
import { commentForm, commentFrom, SPLIT_MESSAGE } from './objections';
import type { AssistForms } from './use-assist-forms';
import { leftOffLine } from './words';

export function useAssistActions(
  { id, project_id: projectId }: IssueAssistRecord,
  { forms, filed }: AssistForms,
  attachFiles: boolean,
) {
  const send = useSendIssueAssist(id);
  const create = useCreateFromAssist(id, projectId);
  const discard = useDiscardAssist(id);
  const comment = useCommentOn(id);
  const whenFocused = useWhenFocused();

  /** Leaves the screen: to an issue, or back. */
  const leave = (issueId?: string) =>
    whenFocused(() => {
      if (issueId) router.replace({ pathname: '/issue/[projectId]/[issueId]', params: { projectId, issueId } });
      else goBackTo('/work');
    });

  async function createPicked() {
    const body = createBody(forms, attachFiles);
    if (body.drafts.length === 0) return;
    const { results } = await create.mutateAsync(body).catch((error: unknown) => {
      // Perhaps only the answer was lost.
      whenArrived<{ results: AssistCreateResult[] }>(error, (answer) => filed(answer.results));
      throw error;
    });
    filed(results);
    const made = results.flatMap(({ issue }) => issue ?? []);
    const leftOff = leftOffLine(results);
    if (leftOff) showToast(leftOff, 'danger');
    if (made.length > 0) showToast(`Made ${made.map(({ ref }) => ref).join(', ')}`, 'success');
    if (made.length > 0 && !results.some(({ error }) => error)) leave(made.length === 1 ? made[0]?.id : undefined);
  }

  function run(action: AssistAction) {
    switch (action.kind) {
      case 'create-anyway':
        return createPicked();
      case 'open-issue':
        return leave(action.issueId);
      case 'comment-instead': {
        const form = commentForm(forms, action);
        if (!form) return undefined;
        return comment.mutateAsync({ issueId: action.issueId, body: commentFrom(form) }).then(() => {
          discard.mutate(true);
          showToast(`Comment added to ${action.ref} instead`, 'success');
          leave(action.issueId);
        });
      }
      case 'split':
        return send.mutateAsync({ text: SPLIT_MESSAGE });
      case 'discard':
        return discard.mutateAsync(false).then(() => leave());
    }
  }

  const [act, busy] = useOnce(run);
  return {
    act,
    busy,
    send: send.mutateAsync,
    creating: create.isPending,
    failure: latestFailure(create, send, comment, discard),
  };
}
