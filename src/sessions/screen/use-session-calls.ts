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

export interface CallState {
  isPending: boolean;
  error: Error | null;
  /** When it was last sent; 0 before. */
  submittedAt: number;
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

/** Why the last call failed. A later success ends that. */
export function latestFailure(calls: CallState[]): Error | null {
  const settled = calls.filter(({ isPending }) => !isPending);
  return settled.reduce((last, call) => (call.submittedAt > last.submittedAt ? call : last), NOT_SENT).error;
}

const NOT_SENT: CallState = { isPending: false, error: null, submittedAt: 0 };
