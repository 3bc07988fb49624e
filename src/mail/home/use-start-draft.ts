import { useCreateDraft, useDeleteDraft } from '@/data/mail/changes';
import type { NewDraft } from '@/data/mail/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

export const openDraft = (draft: string) => go.to({ pathname: '/mail/compose', params: { draft } });

/**
 * Opens a new draft. The hub makes it, with the recipients and the quote of an answer. If the person has gone on meanwhile, it
 * is not wanted any more.
 */
export function useStartDraft() {
  const { mutateAsync } = useCreateDraft();
  const { mutate: remove } = useDeleteDraft();
  const stillFocused = useStillFocused();
  const [start, busy] = useOnce((body: NewDraft) =>
    mutateAsync(body).then(({ id }) => (stillFocused() ? openDraft(id) : remove(id)), toastError),
  );
  return { start, busy };
}
