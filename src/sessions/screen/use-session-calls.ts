import { useMemo } from 'react';

import {
  useAnswerThread,
  useInterruptThread,
  useSendThreadMessage,
  useSteerThread,
  useUpdateThread,
} from '@/core/hub/threads/changes';
import { useAskSide, useForkThread } from '@/data/sessions/changes';

export type SessionCalls = ReturnType<typeof useSessionCalls>;

/** The calls whose failures the screen tells in its one notice. */
export function useSessionCalls(id: string) {
  return {
    send: useCall(useSendThreadMessage(id)),
    steer: useCall(useSteerThread(id)),
    answer: useCall(useAnswerThread(id)),
    interrupt: useCall(useInterruptThread(id)),
    update: useCall(useUpdateThread(id)),
    fork: useCall(useForkThread(id)),
    askSide: useCall(useAskSide(id)),
  };
}

/** A mutation is another object at every drawing. This one changes with its state only, and so do those who get it. */
function useCall<Run>({
  mutateAsync,
  isPending,
  error,
}: {
  mutateAsync: Run;
  isPending: boolean;
  error: Error | null;
}) {
  return useMemo(() => ({ run: mutateAsync, isPending, error }), [mutateAsync, isPending, error]);
}
