import type { LimitsCard } from '@/core/hub/usage/records';
import { DAY_MS } from '@/lib/durations';

const EXPIRES_IN_MS = 8 * DAY_MS;

/** For test builds: gives the first Claude login two resets to spend, so that one can look at its key. */
export function withBankedResets(cards: LimitsCard[], now: number): LimitsCard[] {
  const at = cards.findIndex(({ provider }) => provider === 'claude');
  const card = cards[at];
  if (!card) return cards;
  const reset_credits = { available: 2, next_expires_at: new Date(now + EXPIRES_IN_MS).toISOString() };
  return cards.with(at, {
    ...card,
    resettable: true,
    resets_note: undefined,
    extras: { ...card.extras, reset_credits },
  });
}
