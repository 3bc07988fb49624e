import type { LimitsCard } from '@/core/hub/usage/records';

import { cardFor, cardKey, newestCheck, nextToRunOut } from './limits-cards';
import { accountOf, readOn } from './web-page/limits-cards';
import { card, cardAt, device, forecast, inMinutes, NOW } from './test-card';

const work = card({ account: '.claude-work', default: false });
const shared = card({
  machine_id: 'desk',
  devices: [device('desk', { account: '.claude' }), device('server', { account: '.team', default: false })],
});

test.each<[string, LimitsCard[], [string, string, string], LimitsCard | undefined]>([
  ['a named login', [card(), work], ['laptop', 'claude', '.claude-work'], work],
  ['a login that nobody has read', [card(), work], ['laptop', 'claude', '.claude-old'], undefined],
  ['a login seen on another device', [card(), shared], ['server', 'claude', '.team'], shared],
  ['the default login under its name', [shared], ['desk', 'claude', ''], shared],
  ['no default login there', [shared], ['server', 'claude', ''], undefined],
  ['another agent', [work], ['laptop', 'codex', '.claude-work'], undefined],
])('the limits of %s', (_which, cards, session, found) => expect(cardFor(cards, ...session)).toBe(found));

test('the login without a name comes before one that is marked as the default', () => {
  const plain = card({ default: false });
  expect(cardFor([card({ account: '.claude' }), plain], 'laptop', 'claude', '')).toBe(plain);
  expect(cardFor(undefined, 'laptop', 'claude', '')).toBeUndefined();
});

test('a card that names its devices does not stand for its own', () => {
  expect([readOn(shared, 'server'), readOn(shared, 'laptop'), readOn(work, 'laptop')]).toEqual([true, false, true]);
  expect(readOn({ ...shared, machine_id: 'phone' }, 'phone')).toBe(false);
});

test('a key can be read back', () => {
  expect(cardKey(work)).toBe('laptop/claude/.claude-work');
  expect(accountOf('laptop/claude/a/b')).toEqual({ machine: 'laptop', provider: 'claude', account: 'a/b' });
  expect(accountOf('laptop')).toEqual({ machine: 'laptop', provider: '', account: '' });
});

test('the newest reading', () => {
  const checks = ['2025-03-05T10:00:00Z', '2025-03-05T12:30:00+02:00', undefined];
  expect(newestCheck(checks.map((checked_at) => card({ checked_at })))).toBe(checks[1]);
  expect(newestCheck([card()])).toBeUndefined();
});

test('what runs out first, and what resets first', () => {
  const hits = (minutes: number, more = {}) => [forecast({ hits_at: inMinutes(minutes), ...more })];
  const cards = [
    cardAt(90, { forecasts: hits(-5) }),
    cardAt(91, { forecasts: hits(5, { reached: true, resets_at: inMinutes(30) }) }),
    cardAt(92, { forecasts: hits(20, { before_reset_seconds: 60 }) }),
    cardAt(93, { forecasts: hits(20) }),
    card({ limits: [{ kind: 'session', percent: 1, resets_at: inMinutes(40) }] }),
    card({ limits: [{ kind: 'session', percent: 1, resets_at: inMinutes(-1) }] }),
  ];
  expect(nextToRunOut(cards, NOW)).toEqual({
    first: { account: cards[2], limit: cards[2]!.limits[0], hitsAt: inMinutes(20), beforeReset: 60 },
    nextReset: { account: cards[1], limit: cards[1]!.limits[0], at: inMinutes(30) },
  });
  expect(nextToRunOut([card()], NOW)).toEqual({ first: null, nextReset: null });
});
