import { useQueryClient } from '@tanstack/react-query';

import { useCreateDraft } from '@/data/mail/changes';
import { mailDraftQuery, mailDraftsQuery } from '@/data/mail/queries';
import type { MailDraft, NewDraft } from '@/data/mail/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

export const openDraft = (draft: string) => go.to({ pathname: '/mail/compose', params: { draft } });

/**
 * Opens a new draft. The hub makes it, with the recipients and the quote of an answer. If the person has gone on meanwhile, it
 * waits for them among the drafts.
 */
export function useStartDraft() {
  const { mutateAsync } = useCreateDraft();
  const client = useQueryClient();
  const stillFocused = useStillFocused();
  function open(made: MailDraft) {
    if (!stillFocused()) return;
    // The list may have shown it before this answer, and they may have written in it. Only then is it read again.
    const isListed = client.getQueryData(mailDraftsQuery.queryKey)?.some(({ id }) => id === made.id);
    if (!isListed) client.setQueryData(mailDraftQuery(made.id).queryKey, made);
    openDraft(made.id);
  }
  const [start, busy] = useOnce((body: NewDraft) => mutateAsync(body).then(open, toastError));
  return { start, busy };
}
