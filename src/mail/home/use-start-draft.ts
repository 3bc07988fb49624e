import { useQueryClient } from '@tanstack/react-query';

import { readDraft, useCreateDraft, useDeleteDraft } from '@/data/mail/changes';
import { mailDraftQuery, mailDraftsQuery } from '@/data/mail/queries';
import type { MailDraft, NewDraft } from '@/data/mail/records';
import { quietly } from '@/lib/quietly';
import { isUnchanged } from '@/mail/compose/hub-copy';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

export const openDraft = (draft: string) => go.to({ pathname: '/mail/compose', params: { draft } });

/**
 * Opens a new draft. The hub makes it, with the recipients and the quote of an answer. If the person has gone on meanwhile, it
 * is not wanted any more. But the list of drafts may have shown it before this answer, and they may have written in it: then
 * it stays, and is read again before it opens.
 */
export function useStartDraft() {
  const { mutateAsync } = useCreateDraft();
  const { mutate: remove } = useDeleteDraft();
  const client = useQueryClient();
  const stillFocused = useStillFocused();
  function goOn(made: MailDraft) {
    const { id } = made;
    const isListed = client.getQueryData(mailDraftsQuery.queryKey)?.some((draft) => draft.id === id);
    if (stillFocused()) {
      client.setQueryData(mailDraftQuery(id).queryKey, made, { updatedAt: isListed ? 0 : undefined });
      openDraft(id);
    } else if (!isListed) {
      // The key is ready for the next draft meanwhile.
      void quietly('remove a draft', async () => isUnchanged(made, await readDraft(client, id)) && remove(id));
    }
  }
  const [start, busy] = useOnce((body: NewDraft) => mutateAsync(body).then(goOn, toastError));
  return { start, busy };
}
