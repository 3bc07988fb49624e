import type { ThreadState } from './thread';

export const STATE_LABELS: Record<ThreadState, string> = {
  waiting: 'Needs you',
  working: 'Working',
  starting: 'Starting',
  failed: 'Failed',
  idle: 'Done',
  offline: 'Offline',
  archived: 'Archived',
};

/** Of an idle session that still has jobs running. */
export const BACKGROUND_LABEL = 'Waiting for its background job';

/** A waiting session is busy too: its turn is not over. */
export const BUSY_STATES: ReadonlySet<ThreadState> = new Set(['working', 'starting', 'waiting']);

export const isBusy = (state: ThreadState) => BUSY_STATES.has(state);
