/*
 * Checks the texts and offers around banked resets: whether the button is there and enabled, the
 * question before spending, and how an outcome is told. Rows give only the card fields that matter
 * to them, and `card` fills in an online laptop that can spend resets.
 */
import { formatDateTime } from '@/core/hub/time-words';
import type { LimitsCard } from '@/core/hub/usage/records';

import { SETTLED_RESETS } from './reset-keys';
import { freshLine, resetButton, resetOutcome, resetQuestion, resetsLine } from './reset-words';
import { card, inMinutes, NOW } from './test-card';

/**
 * This is 6 days and 6 hours ahead. Its expected words come from `formatDateTime` itself, so they
 * fit the zone the tests run in.
 */
const expiry = inMinutes(9000);
const banked = (available: number, next_expires_at?: string) => ({ reset_credits: { available, next_expires_at } });

test.each<[string, Partial<LimitsCard>, object | undefined]>([
  ['a banked one', { extras: banked(2) }, { available: 2, provider: 'claude', disabled: false }],
  ['a banked one of Codex', { provider: 'codex', extras: banked(1) }, { provider: 'codex' }],
  [
    'an offline device',
    { online: false, extras: banked(1) },
    { disabled: true, why: 'laptop is offline: resets are spent from the device.' },
  ],
  [
    'a device that cannot',
    { resettable: false, extras: banked(1) },
    { disabled: true, why: 'The device cannot spend a reset right now.' },
  ],
  ['none left', { extras: banked(0) }, undefined],
  ['none known', {}, undefined],
])('the reset of a login with %s', (_which, fields, offer) => {
  // `toMatchObject` lets a row name just the fields it is about, but it cannot stand for a missing
  // offer, hence the second branch.
  if (offer) expect(resetButton(card(fields))).toMatchObject(offer);
  else expect(resetButton(card(fields))).toBeUndefined();
});

// No record of resets gives no line at all, while a record of 0 says so and leaves out the expiry.
test.each([
  [{}, undefined],
  [banked(0, expiry), 'None banked'],
  [banked(1, expiry), `1 banked reset · next expires ${formatDateTime(expiry)}`],
  [banked(2), '2 banked resets'],
])('the resets of %j', (extras, words) => expect(resetsLine(card({ extras }))).toBe(words));

// The device's own reading wins when both times are known. The read error does not show up in this
// line.
test.each<[Partial<LimitsCard>, string]>([
  [{ checked_at: inMinutes(-1.25), reported_at: inMinutes(-1) }, 'Read on laptop 1 min ago'],
  [{ reported_at: inMinutes(-5) }, 'Reported by a session 5 minutes ago; laptop has not read it itself yet.'],
  [{ read_error: 'Signed out' }, 'laptop has not read it itself yet.'],
])('limits with %j', (fields, words) => expect(freshLine(card(fields), NOW)).toBe(words));

test('the question before a reset is spent', () => {
  // This card has neither label nor account, so the agent's name stands in for the login.
  expect(resetQuestion(card(), 1)).toBe(
    'This spends your one banked reset on Claude Code, asked from laptop through its own Claude Code login. ' +
      'Claude Code decides which limits start afresh; if it finds nothing to reset, it says so and spends nothing. ' +
      'It costs no money, but a spent reset is gone for good.',
  );
  // The account `.work` is shown as a path, and a count above one changes the wording.
  expect(resetQuestion(card({ account: '.work' }), 3, expiry)).toMatch(
    /^This spends one of your 3 banked resets on ~\/.work,/,
  );
  expect(resetQuestion(card(), 3, expiry)).toContain(`gone for good. The next one expires ${formatDateTime(expiry)}.`);
});

// The last two rows stay unsettled, so a further try keeps its key. `toString` shows that a name
// inherited by plain objects is treated like any unknown outcome.
test.each([
  ['reset', 'success', true],
  ['nothing_to_reset', 'info', true],
  ['already_redeemed', 'info', true],
  ['no_credit', 'danger', true],
  ['unconfirmed', 'info', false],
  ['toString', 'info', false],
])('the outcome %s', (outcome, tone, settled) =>
  expect([resetOutcome(outcome).tone, SETTLED_RESETS.has(outcome)]).toEqual([tone, settled]),
);
