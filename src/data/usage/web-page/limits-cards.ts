/*
 * Takes a card's key apart and tells whether a machine is among the card's devices.
 */
import type { LimitsCard } from '@/core/hub/usage/records';
import { seenOn } from '../limits-cards';

/** The parts of a card's key. */
export function accountOf(key: string) {
  // An account may itself contain slashes: `m/claude/a/b` gives the account `a/b`.
  const [machine = '', provider = '', ...account] = key.split('/');
  return { machine, provider, account: account.join('/') };
}

export const readOn = (card: LimitsCard, machineId: string) =>
  seenOn(card).some((device) => device.machine_id === machineId);
