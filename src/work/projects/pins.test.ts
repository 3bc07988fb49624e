import type { PinChange } from './pins';
import { nextPins, withPinsFirst } from './pins';

test.each<[string, PinChange, string]>([
  ['d', { pin: true }, 'abcd'],
  ['a', { pin: false }, 'bc'],
  ['b', { move: -1 }, 'bac'],
  ['b', { move: 1 }, 'acb'],
  ['a', { move: -1 }, 'abc'],
  ['c', { move: 1 }, 'abc'],
  ['d', { move: 1 }, 'abc'],
])('with a, b and c pinned, %s gets %j', (id, change, pins) => {
  expect(nextPins(['a', 'b', 'c'], id, change).join('')).toBe(pins);
});

test('pinned projects come first, in the order of their pins', () => {
  const projects = ['a', 'b', 'c', 'd'].map((id) => ({ id }));
  expect(
    withPinsFirst(projects, ['d', 'gone', 'b'])
      .map(({ id }) => id)
      .join(''),
  ).toBe('dbac');
});
