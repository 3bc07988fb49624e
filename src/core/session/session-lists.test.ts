/*
 * Checks how the session lists are ordered and split, how pins move, how a session being deleted
 * drops out, and which word a state gets. The fixtures hold just the fields the sorting and
 * splitting read, and the time is passed in as a number, so no clock is faked. The marks for
 * deletion live in module state, so the test that sets them also has to empty them.
 */
import { withoutPendingDeletes } from './pending-deletes';
import { clearPendingDelete, markPendingDelete, resetPendingDeletes } from './web-page/pending-deletes';
import { msUntilNextWake, orderPins, sortThreads, splitThreads } from './session-lists';
import { movePin } from './web-page/session-lists';
import { isBusy } from './session-state';
import { stateLabel } from './web-page/session-state';
import type { Thread } from './thread';

const NOW = Date.parse('2026-01-05T10:00:00.000Z');
const time = (offset: number) => new Date(NOW + offset).toISOString();
/**
 * The given fields win over the defaults, so two plain sessions tie on state and on both times and
 * keep their input order.
 */
const session = (id: string, fields: object = {}) =>
  ({ id, state: 'idle', created_at: '1', updated_at: '1', ...fields }) as Thread;
const ids = (threads: Thread[]) => threads.map(({ id }) => id).join(' ');

test('what needs the person comes first, then the newest', () => {
  const threads = [
    session('done', { updated_at: '9' }),
    session('starting', { state: 'starting', updated_at: '2', created_at: '1' }),
    session('working', { state: 'working', updated_at: '1', created_at: '2' }),
    session('waiting', { state: 'waiting' }),
  ];
  expect(ids(sortThreads(threads))).toBe('waiting starting working done');
  expect(ids(sortThreads(threads, 'created'))).toBe('waiting working starting done');
  // A state without a rank gives NaN, which is falsy, so the times decide: '2' goes before '1'.
  expect(ids(sortThreads([session('old'), session('new', { state: 'dreaming', updated_at: '2' })]))).toBe('new old');
});

test('pins stand where the person put them, new ones on top', () => {
  const pins = [
    session('second', { pin_order: 1, pinned_at: '3' }),
    session('first', { pin_order: 0, pinned_at: '1' }),
    session('older', { pinned_at: '4' }),
    session('newer', { pinned_at: '5' }),
    session('beside', { pin_order: 0, pinned_at: '2' }),
  ];
  // The two without a place count as -Infinity and come first, '5' before '4'. The two at place 0
  // tie, and '2' goes before '1'.
  expect(ids(orderPins(pins))).toBe('newer older beside first second');
});

test('a pin moves to its new place', () => {
  const pins = ['a', 'b', 'c'];
  expect(movePin(pins, 'a', 1)).toEqual(['b', 'a', 'c']);
  expect(movePin(pins, 'a', 9)).toEqual(['b', 'c', 'a']);
  expect(movePin(pins, 'c', -1)).toEqual(['c', 'a', 'b']);
  // An unknown id gives back the same array, not a copy.
  expect(movePin(pins, 'd', 0)).toBe(pins);
});

test('a snoozed session is away until its time, and the list then comes anew', () => {
  const threads = [
    session('now', { snoozed_until: time(0) }),
    session('later', { snoozed_until: time(1) }),
    session('never', { snoozed_until: 'soon' }),
    session('pinned', { pinned_at: '1', settled_at: '1' }),
    session('settled', { settled_at: '1' }),
  ];
  const { pinned, active, settled } = splitThreads(threads, NOW);
  // A snooze that ends exactly now is over, and 'soon' parses to NaN, which is not later than now.
  // The pinned session is settled too, yet stands among the pins alone.
  expect([pinned, active, settled].map(ids)).toEqual(['pinned', 'now never', 'settled']);
  // One millisecond until 'later' wakes, plus the margin of 1000.
  expect(msUntilNextWake(threads, NOW)).toBe(1001);
  expect(msUntilNextWake([], NOW)).toBe(false);
});

test('a session being deleted is in no list', () => {
  const threads = [session('a'), session('b')];
  expect(withoutPendingDeletes(threads)).toBe(threads);
  markPendingDelete('a');
  expect(ids(withoutPendingDeletes(threads))).toBe('b');
  clearPendingDelete('a');
  expect(withoutPendingDeletes(threads)).toBe(threads);
  markPendingDelete('b');
  resetPendingDeletes();
  expect(withoutPendingDeletes(threads)).toBe(threads);
});

test('the word of a state', () => {
  expect([stateLabel('idle'), stateLabel('idle', 2), stateLabel('working', 2)]).toEqual([
    'Done',
    'Waiting for its background job',
    'Working',
  ]);
  expect([isBusy('waiting'), isBusy('failed')]).toEqual([true, false]);
});
