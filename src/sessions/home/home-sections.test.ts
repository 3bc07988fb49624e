/*
 * Sends sample sessions through `splitThreads` and `sessionSections`, and the result on to the
 * subtitle and to the items of the tab. The split is made for a fixed noon, so the real clock has
 * no say in which sessions are snoozed.
 */
import { plainThread } from 'local-hub/sample/sessions';

import { splitThreads } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';

import { homeItems } from './home-items';
import { homeSubtitle, sessionSections } from './home-sections';

/**
 * All times share one ISO format in UTC, so comparing them as text also orders them by time.
 */
const at = (hour: number) => new Date(Date.UTC(2026, 4, 4, hour)).toISOString();
const NOON = Date.parse(at(12));

/**
 * Some sessions meet two conditions. `waits` is pinned and `waits-longer` is settled, yet waiting
 * outweighs both. A failure that is settled no longer needs the person. `snoozed` sleeps until
 * 18:00, so at noon it is in no section.
 */
const threads = [
  plainThread('failed-long-ago', { state: 'failed', updated_at: at(1) }),
  plainThread('waits', { state: 'waiting', updated_at: at(10), pinned_at: at(2) }),
  plainThread('waits-longer', { state: 'waiting', updated_at: at(9), settled_at: at(2) }),
  plainThread('limited', { state: 'idle', updated_at: at(0) }),
  plainThread('snoozed', { state: 'waiting', snoozed_until: at(18) }),
  plainThread('starts', { state: 'starting', updated_at: at(11) }),
  plainThread('works-pinned', { state: 'working', pinned_at: at(3) }),
  plainThread('offline', { state: 'offline', updated_at: at(11) }),
  plainThread('idle', { state: 'idle', updated_at: at(5) }),
  plainThread('settled', { state: 'idle', settled_at: at(6) }),
  plainThread('failed-and-settled', { state: 'failed', settled_at: at(6) }),
];
/**
 * The result keeps the order of `threads`, not that of the ids.
 */
const only = (...ids: string[]) => threads.filter(({ id }) => ids.includes(id));
const sectionsOf = (list: Thread[], limited?: Set<string>) => sessionSections(splitThreads(list, NOON), limited);

// Kind of need goes before age: `limited` has the oldest update in its section but comes last,
// after the waiting and the failed ones.
test('every session that is awake stands in one section, and who has waited longest comes first', () => {
  const sections = sectionsOf(threads, new Set(['limited']));
  expect(sections.map(({ title, data }) => [title, ...data.map(({ id }) => id)])).toEqual([
    ['Needs you', 'waits-longer', 'waits', 'failed-long-ago', 'limited'],
    ['Working', 'starts'],
    ['Pinned', 'works-pinned'],
    ['Recent', 'idle', 'offline'],
    ['Settled', 'failed-and-settled', 'settled'],
  ]);
});

// The 2 at work are `starts` and `works-pinned`, as pinned sessions are counted too.
test.each([
  [threads, '4 need you · 2 working'],
  [only('snoozed'), 'All quiet'],
  [only('starts', 'idle'), '1 working'],
  [only('idle'), 'All quiet'],
])('the subtitle %#', (list, words) => expect(homeSubtitle(sectionsOf(list, new Set(['limited'])))).toBe(words));

test.each([
  ['sessions', only('waits', 'idle', 'offline'), {}, 'cards waits day recent idle offline archived'],
  ['only sessions that need the person', only('waits'), {}, 'cards waits day archived'],
  ['only snoozed sessions', only('snoozed'), {}, 'cards day archived'],
  ['no session', [], { none: true }, 'cards day empty archived'],
  ['no answer yet', [], { loading: true }, 'cards'],
])('what the tab draws with %s', (_name, list, state, keys) => {
  // `state` is spread last, so each case overrides only the defaults it names.
  const items = homeItems({ loading: false, none: false, sections: sectionsOf(list), ...state });
  expect(items.map(({ key }) => key).join(' ')).toBe(keys);
});
