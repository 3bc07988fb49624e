import { useCreateDraft } from '@/data/mail/changes';
import type { NewDraft } from '@/data/mail/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

export const openDraft = (draft: string) => go.to({ pathname: '/mail/compose', params: { draft } });

/** Opens a new draft. The hub makes it, with the recipients and the quote of an answer. */
export function useStartDraft() {
  const { mutateAsync } = useCreateDraft();
  const whenFocused = useWhenFocused();
  const [start, busy] = useOnce((body: NewDraft) =>
    mutateAsync(body, { onSuccess: ({ id }) => whenFocused(() => openDraft(id)) }).catch(toastError),
  );
  return { start, busy };
}
