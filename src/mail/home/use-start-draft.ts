import { useQueryClient } from '@tanstack/react-query';

import { useCreateDraft, useDeleteDraft } from '@/data/mail/changes';
import { mailDraftsQuery } from '@/data/mail/queries';
import type { NewDraft } from '@/data/mail/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

export const openDraft = (draft: string) => go.to({ pathname: '/mail/compose', params: { draft } });

/**
 * Opens a new draft. The hub makes it, with the recipients and the quote of an answer. If the person has gone on meanwhile, it
 * is not wanted any more, unless the list of drafts has shown it before this answer: they may be writing in it.
 */
export function useStartDraft() {
  const { mutateAsync } = useCreateDraft();
  const { mutate: remove } = useDeleteDraft();
  const client = useQueryClient();
  const stillFocused = useStillFocused();
  const isListed = (id: string) => client.getQueryData(mailDraftsQuery.queryKey)?.some((draft) => draft.id === id);
  const [start, busy] = useOnce((body: NewDraft) =>
    mutateAsync(body).then(({ id }) => {
      if (stillFocused()) openDraft(id);
      else if (!isListed(id)) remove(id);
    }, toastError),
  );
  return { start, busy };
}
