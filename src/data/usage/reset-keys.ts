// The keys with which banked resets are asked for. A reset is worth money: until the hub has said what became of it,
// every try on a card carries the same key, so that none is spent twice.
import { randomUUID } from '@/platform/random';

/** After one of these outcomes the reset is settled, and the next press is about another one. */
export const SETTLED_RESETS: ReadonlySet<string> = new Set([
  'reset',
  'nothing_to_reset',
  'no_credit',
  'already_redeemed',
]);

const keys = new Map<string, string>();

/** `card` is the card's own key. */
export function resetKeyFor(card: string): string {
  const key = keys.get(card) ?? newKey();
  keys.set(card, key);
  return key;
}

export const settleResetKey = (card: string) => void keys.delete(card);

function newKey(): string {
  try {
    return randomUUID();
  } catch {
    // A web page has secure random numbers only behind HTTPS.
    return Array.from({ length: 32 }, () => Math.floor(Math.random() * 16).toString(16)).join('');
  }
}
