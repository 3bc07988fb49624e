import { useMemo } from 'react';

import type { CallState } from '@/core/hub/changes/latest-failure';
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

/**
 * A mutation is a new object at every drawing. This one changes only with its state, so that what gets it is not drawn
 * again.
 */
function useCall<Run>({ mutateAsync, isPending, error, submittedAt }: CallState & { mutateAsync: Run }) {
  return useMemo(
    () => ({ run: mutateAsync, isPending, error, submittedAt }),
    [mutateAsync, isPending, error, submittedAt],
  );
}
