/*
 * Checks the rules for notices without drawing anything: which actions the menu offers, when a
 * mute until tomorrow ends, and which of the hub's paths open a screen of the app.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import type { HubNotice } from '@/data/notices/records';

import { muteUntil, noticeActions, noticePath } from './notice-rules';

const NOW = Date.parse('2026-03-05T12:00:00Z');
/**
 * PAST is exactly NOW: a mute that ends this very moment is already over. FUTURE is one second
 * later and still counts.
 */
const [PAST, FUTURE] = ['2026-03-05T12:00:00Z', '2026-03-05T12:00:01Z'];

// A secret that changed is an event and can't clear, so "clears" is missing there. A resolved
// notice can only be marked as read or unread.
test.each<[Partial<HubNotice>, string]>([
  [{}, 'read clears hour tomorrow'],
  [{ muted_until: PAST }, 'read clears hour tomorrow'],
  [{ muted_until: FUTURE }, 'read clears hour tomorrow unmute'],
  [{ muted_until_clears: true }, 'read hour tomorrow unmute'],
  [{ kind: 'secret_changed' }, 'read hour tomorrow'],
  [{ resolved_at: PAST }, 'read'],
])('%j offers %s', (fields, offered) => {
  // The cast allows a notice with just the fields the rules read. Hidden actions become empty
  // arrays, which flatMap drops.
  const actions = noticeActions({ kind: 'device_disk', ...fields } as HubNotice, NOW, () => {});
  expect(actions.flatMap(({ id, hidden }) => (hidden ? [] : id)).join(' ')).toBe(offered);
});

test('tomorrow begins at the next midnight of the phone, also after a short day', () => {
  setTimeZone('Europe/Berlin');
  // 23:01 UTC is 00:01 on 29 March in Berlin, the day the clocks go forward. The next midnight is
  // already in summer time, 22:00 UTC, so adding 24 hours would miss it.
  expect(muteUntil('tomorrow', Date.parse('2026-03-28T23:01:00Z')).toISOString()).toBe('2026-03-29T22:00:00.000Z');
});

// Queries, fragments and a closing slash don't matter, but a longer path does. The last address is
// turned down because it doesn't begin with a slash.
test.each([
  ['/settings/machines/m-1/vitals/?range=1h', '/vitals/m-1'],
  ['/settings/machines#all', '/vitals'],
  ['/usage?view=limits', '/usage'],
  ['/settings/account', '/account'],
  ['/vault', '/vault'],
  ['/settings/machines/m-1', undefined],
  ['/usage/more', undefined],
  ['/settings/machines/m-1/vitals/more', undefined],
  ['https://elsewhere.example/usage', undefined],
])('%s opens %s', (href, path) => expect(noticePath(href)).toBe(path));
