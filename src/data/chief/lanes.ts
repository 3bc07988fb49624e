// The sessions that a Chief has started.
import type { ThreadState } from '@/core/session/thread';

/** The session stands still, and can be told to carry on. */
export const laneCanNudge = (state: ThreadState) => state === 'idle' || state === 'failed';

export const laneCanStop = (state: ThreadState) => state === 'working' || state === 'starting';
