/*
 * Checks how pins are added, removed and moved, and how they order a list of projects.
 */
import type { PinChange } from './pins';
import { nextPins, withPinsFirst } from './pins';

// The last two cases change nothing: one neighbour is not pinned, and `d` itself is not.
test.each<[string, PinChange, string]>([
  ['d', { pin: true }, 'abcd'],
  ['a', { pin: false }, 'bc'],
  ['b', { move: -1, past: 'a' }, 'bac'],
  ['b', { move: 1, past: 'c' }, 'acb'],
  ['c', { move: -1, past: 'a' }, 'cab'],
  ['b', { move: 1, past: 'gone' }, 'abc'],
  ['d', { move: 1, past: 'a' }, 'abc'],
])('with a, b and c pinned, %s gets %j', (id, change, pins) => {
  expect(nextPins(['a', 'b', 'c'], id, change).join('')).toBe(pins);
});

// The unknown pin is skipped, and `a` and `c` follow in list order.
test('pinned projects come first, in the order of their pins', () => {
  const projects = ['a', 'b', 'c', 'd'].map((id) => ({ id }));
  expect(
    withPinsFirst(projects, ['d', 'gone', 'b'])
      .map(({ id }) => id)
      .join(''),
  ).toBe('dbac');
});
