/*
 * Checks the words, percentages, tones and order in which plan limits are shown. The cards,
 * forecasts and times come from `test-card`, and `NOW` is passed in as the clock, so the expected
 * texts do not depend on when the tests run. A time is given as minutes from `NOW`, which is 14:00
 * local time, so 90 minutes ahead reads as 15:30.
 */
import { accountDevices, accountTitle, limitMeter, limitsGlance, limitsHeadline, sortAccounts } from './limits-glance';
import { readAgo } from './web-page/limits-glance';
import { card, cardAt, device, forecast, inMinutes, NOW } from './test-card';

const limit = { kind: 'weekly_all', percent: 50, resets_at: inMinutes(90) };

test('the meter of a limit', () => {
  // The label becomes part of the key, which keeps two limits of the same kind apart. The expected
  // 44.6 is rounded to a pace of 45.
  expect(limitMeter({ ...limit, label: 'Opus' }, forecast({ expected: 44.6, at_reset: 60 }), NOW)).toEqual({
    key: 'weekly_all-Opus',
    name: 'Weekly, all models (Opus)',
    used: 50,
    tone: 'calm',
    reset: 'Resets in 1h 30m · 15:30',
    pace: 45,
    forecast: 'At this pace you end the window at 60%.',
  });
  // With the basis `none` there is no pace, even though `expected` is given. The keys must be
  // absent, not merely undefined, because `limitMeter` spreads them in only when they have a
  // value.
  const plain = limitMeter(limit, forecast({ basis: 'none', expected: 44 }), NOW);
  expect(plain).not.toHaveProperty('pace');
  expect(plain).not.toHaveProperty('forecast');
});

// The percentage is clamped to 0 to 100 and rounded before its tone is chosen, so 69.5 counts as
// 70. The worse of that tone and the forecast's wins: a limit at 50% is `full` once its forecast
// says it was reached.
test.each([
  [104.6, undefined, 100, 'full'],
  [-3, undefined, 0, 'calm'],
  // The tone goes by what is shown.
  [69.5, undefined, 70, 'warn'],
  [50, forecast({ reached: true }), 50, 'full'],
  [92, forecast({ stale: true }), 92, 'full'],
])('a limit at %d%% with the forecast %j', (percent, told, used, tone) => {
  expect(limitMeter({ ...limit, percent }, told, NOW)).toMatchObject({ used, tone });
});

// A missing or past time gives the same words. In the last row the forecast's 10 minutes win over
// the limit's own 5.
test.each([
  [undefined, undefined, 'Reset time not said'],
  [inMinutes(-1), undefined, 'Reset time not said'],
  [inMinutes(5), inMinutes(10), 'Resets in 10m · 14:10'],
])('a limit that resets at %s, or %s as forecast', (resets_at, told, words) => {
  expect(limitMeter({ ...limit, resets_at }, forecast({ resets_at: told }), NOW).reset).toBe(words);
});

// The name is the label, else the email, else the account as a path under the home directory, else
// empty.
test('the title of a card, and where its login is seen', () => {
  expect(accountTitle(card({ label: 'Work', email: 'a@x' }))).toEqual({ agent: 'Claude Code', name: 'Work' });
  expect(accountTitle(card({ email: 'a@x', account: '.b' })).name).toBe('a@x');
  expect(accountTitle(card({ account: '.b' })).name).toBe('~/.b');
  expect(accountTitle(card({ provider: 'other' }))).toEqual({ agent: 'other', name: '' });

  const desk = device('desk', { account: 'work', online: false });
  // With fewer than two devices the card's own machine and state are shown, so the laptop appears
  // although the one listed device is the desk.
  expect(accountDevices(card({ devices: [desk] }))).toEqual([{ label: 'laptop', online: true }]);
  expect(accountDevices(card({ devices: [device('laptop'), desk] }))).toEqual([
    { label: 'laptop', online: true },
    { label: 'desk · ~/work', online: false },
  ]);
});

// A `limited_until` in the past no longer counts as stopped, so the second card is placed by its
// 10%. The cards at 120 and 100 both clamp to 100 and keep their given order, and the offline one
// comes last despite its 99%.
test('stopped logins come first, then those that are online, then the fullest', () => {
  const cards = [
    cardAt(99, { online: false }),
    cardAt(10, { limited_until: inMinutes(-5) }),
    cardAt(80),
    cardAt(120),
    cardAt(100),
    cardAt(0, { limited_until: inMinutes(5) }),
  ];
  // The copy shows that sorting leaves the caller's list as it was.
  const given = [...cards];
  expect(sortAccounts(cards, NOW).map((one) => cards.indexOf(one))).toEqual([5, 3, 4, 2, 1, 0]);
  expect(cards).toEqual(given);
});

// The first card has no forecast and no reset time, so there is no note; `toEqual` overlooks its
// undefined value. In the second, 75 minutes make 1h 15m and the reset follows after 100 minutes.
test('the headline names what runs out first', () => {
  const calm = 'Nothing runs out before its reset at this pace.';
  expect(limitsHeadline([cardAt(10)], NOW)).toEqual({ tone: 'calm', lead: calm });
  const full = cardAt(90, { forecasts: [forecast({ hits_at: inMinutes(75), resets_at: inMinutes(100) })] });
  expect(limitsHeadline([full], NOW)).toEqual({
    tone: 'full',
    lead: 'Claude Code Weekly, all models runs out in 1h 15m, at ~15:15.',
    note: 'Next reset: Claude Code Weekly, all models in 1h 40m',
  });
});

// Limits are compared before rounding, so 97.6 beats 97. Of the two at 97.6 the earlier one is
// named.
test('the fullest limit at a glance', () => {
  const session = card({ limits: [{ kind: 'session', percent: 97.6 }] });
  expect(limitsGlance([cardAt(97), session, cardAt(97.6)])).toBe('98% · Current session');
  expect(limitsGlance([card()])).toBe('');
});

// An age of -3 lies in the future and still reads as just now. A text that is no date gives an
// empty string.
test('how old a reading is', () => {
  expect([0.5, -3].map((age) => readAgo(inMinutes(-age), NOW))).toEqual(['Read just now', 'Read just now']);
  expect([readAgo(inMinutes(-90), NOW), readAgo('soon', NOW)]).toEqual(['Read 1h 30m ago', '']);
});
