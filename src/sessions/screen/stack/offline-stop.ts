// A turn that was cut off by its device going away goes on when the device is back, unless the person stops it.
import type { Thread } from '@/core/session/thread';

export function offlineStop({ state, offline_busy, stop_kept }: Pick<Thread, 'state' | 'offline_busy' | 'stop_kept'>) {
  if (state !== 'offline' || !offline_busy) return undefined;
  return stop_kept ? 'kept' : 'offer';
}

export const offlineStopWhy = (device?: string) =>
  `${device || 'Its device'} went offline in the middle of this turn. Stop it now and it won't go on when the device is back.`;

export const OFFLINE_STOP_LABEL = "Stop — it won't continue when the device is back";

export const offlineStopKept = (device?: string) =>
  `Stopped: it won't continue when ${device || 'its device'} is back.`;
