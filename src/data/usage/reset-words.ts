// Banked resets in words: what a card has, what spending one means, and what became of it.
import { formatDateTime, timeAgo, updatedAgo } from '@/core/hub/time-words';
import type { LimitsCard } from '@/core/hub/usage/records';
import { agentName } from '@/data/models/providers';
import { counted } from '@/lib/counted';
import type { ToastTone } from '@/ui/components/feedback/toasts';

export interface ResetOutcome {
  text: string;
  tone: ToastTone;
}

/**
 * This is the text for the outcome `unconfirmed` and also for unknown ones. Neither is in
 * `SETTLED_RESETS`, so the new try that it invites is meant to carry the same key.
 */
const UNCONFIRMED = 'Asked, but the provider did not confirm. If you are still limited in a minute, try again.';

/**
 * A map finds only what was put in, whereas a plain object would return an inherited function for
 * `toString`. A new outcome also needs a decision on its tone in `resetOutcome` and on its place
 * in `SETTLED_RESETS`.
 */
export const RESET_OUTCOMES: ReadonlyMap<string, string> = new Map([
  ['reset', "Reset. The plan's limits start afresh."],
  ['nothing_to_reset', 'Nothing to reset right now, so no reset was spent.'],
  ['no_credit', 'No banked reset is left on this account.'],
  ['already_redeemed', 'This reset was already spent; the limits are fresh.'],
  ['unconfirmed', UNCONFIRMED],
]);

/** An outcome that the app does not know counts as not confirmed. */
export const resetOutcome = (outcome: string): ResetOutcome => ({
  text: RESET_OUTCOMES.get(outcome) ?? UNCONFIRMED,
  tone: outcome === 'reset' ? 'success' : outcome === 'no_credit' ? 'danger' : 'info',
});

/**
 * What the button needs: `available` is above 0, and `why` is given only when the button is
 * disabled.
 */
export interface ResetOffer {
  available: number;
  provider: 'claude' | 'codex';
  disabled: boolean;
  why?: string;
}

/** Undefined when no reset is banked. */
export function resetButton({
  provider,
  machine_name,
  online,
  resettable,
  extras,
}: LimitsCard): ResetOffer | undefined {
  // Missing extras or credits count as 0, so such a login gets no button.
  const available = extras?.reset_credits?.available ?? 0;
  if (available <= 0) return undefined;
  // Any provider other than `codex` is offered as `claude`. `as const` keeps the two literal types
  // that `ResetOffer` asks for.
  const offer = { available, provider: provider === 'codex' ? 'codex' : 'claude' } as const;
  // This comes before the check of `resettable`, so a device that fails both is described as
  // offline.
  if (!online)
    return { ...offer, disabled: true, why: `${machine_name} is offline: resets are spent from the device.` };
  if (!resettable) return { ...offer, disabled: true, why: 'The device cannot spend a reset right now.' };
  return { ...offer, disabled: false };
}

/** Asks before a reset is spent. */
export function resetQuestion(card: LimitsCard, available: number, nextExpiry?: string): string {
  const agent = agentName(card.provider);
  // `||` also passes over an empty label. Unlike in `accountTitle`, the email is not used.
  const login = card.label || (card.account ? `~/${card.account}` : agent);
  const which = available === 1 ? 'your one banked reset' : `one of your ${available} banked resets`;
  // The expiry is spread in as an optional last sentence, so that joining leaves no stray space
  // without it.
  return [
    `This spends ${which} on ${login}, asked from ${card.machine_name} through its own ${agent} login.`,
    `${agent} decides which limits start afresh; if it finds nothing to reset, it says so and spends nothing.`,
    'It costs no money, but a spent reset is gone for good.',
    ...(nextExpiry ? [`The next one expires ${formatDateTime(nextExpiry)}.`] : []),
  ].join(' ');
}

/** Undefined for a login whose provider has no banked resets. */
export function resetsLine({ extras }: LimitsCard): string | undefined {
  // No record differs from a count of 0: the first hides the line, the second says that none are
  // banked.
  if (!extras?.reset_credits) return undefined;
  const { available, next_expires_at: expiry } = extras.reset_credits;
  if (available <= 0) return 'None banked';
  const count = counted(available, 'banked reset');
  return expiry ? `${count} · next expires ${formatDateTime(expiry)}` : count;
}

/** How fresh the card's limits are. */
export function freshLine({ machine_name, checked_at, reported_at }: LimitsCard, now: number): string {
  // The device's own reading comes first even if a session reported later; the two times are not
  // compared.
  if (checked_at) return `Read on ${machine_name} ${updatedAgo(checked_at, now)}`;
  const unread = `${machine_name} has not read it itself yet.`;
  return reported_at ? `Reported by a session ${timeAgo(reported_at, now)}; ${unread}` : unread;
}
