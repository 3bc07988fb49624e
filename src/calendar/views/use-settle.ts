import { toastError } from '@/ui/components/feedback/errors';
import { useOnce } from '@/ui/hooks/use-once';

interface Change<Call> {
  mutateAsync: (call: Call, after: { onSuccess: () => void }) => Promise<unknown>;
}

/** Sends one change of an item's sheet at a time. A success closes the sheet, if it is still there; a failure is told. */
export function useSettle(onClose: () => void) {
  const [run] = useOnce((send: () => Promise<unknown>) => send().catch(toastError));
  return <Call>({ mutateAsync }: Change<Call>, call: NoInfer<Call>) =>
    run(() => mutateAsync(call, { onSuccess: onClose }));
}
