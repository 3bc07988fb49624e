/*
 * Chooses a state's label; an idle thread with background jobs gets another.
 */
import { BACKGROUND_LABEL, STATE_LABELS } from '../session-state';
import type { ThreadState } from '../thread';

export const stateLabel = (state: ThreadState, backgroundJobs = 0) =>
  state === 'idle' && backgroundJobs !== 0 ? BACKGROUND_LABEL : STATE_LABELS[state];
