/*
 * Puts the state of a Chief's chat, and the way its last turn was lost, into words. Values without
 * a sentence of their own do not fail: a state falls back to "idle", and a lost turn to the
 * sentence that names the device.
 */
import type { ChiefChatRecord } from './records';

export const FREEDOM_LABEL = { unrestricted: 'Unrestricted', restricted: 'Restricted' } as const;

export function chiefChatStateLine({ state, running_on }: Pick<ChiefChatRecord, 'state' | 'running_on'>): string {
  if (state === 'running') return running_on ? `running on ${running_on.name}` : 'running';
  return state === 'waiting_for_device' ? 'waiting for a device' : 'idle';
}

/** Why the Chief begins again with what it was doing. */
export function lostTurnLine({ last_turn_lost }: Pick<ChiefChatRecord, 'last_turn_lost'>): string | undefined {
  // Undefined means that no turn was lost and there is nothing to show.
  if (!last_turn_lost) return undefined;
  const { left, name } = last_turn_lost;
  if (left === 'update') return 'Orvane restarted (update) while this turn ran; it goes on from where it was.';
  if (left === 'quit') return 'Orvane was closed while this turn ran; it goes on from where it was.';
  return `The last turn on ${name} did not finish; continuing from before it.`;
}
