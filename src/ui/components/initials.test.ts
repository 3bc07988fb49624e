import { hueIndex, initials } from './initials';

test.each([
  ['ada lovelace', 'AL'],
  ['Ada Maria Lovelace', 'AM'],
  ['ada', 'AD'],
  ['a', 'A'],
  ['jean-luc', 'JL'],
  ['ada.l@example.com', 'AL'],
  ['ada@example.com', 'AE'],
  ['🚀 Launch', '🚀L'],
  ['🚀🌍', '🚀🌍'],
  ['  ', '?'],
])('%p is marked %p', (name, expected) => expect(initials(name)).toBe(expected));

// Worked out with unlimited numbers: other clients give the same colours. The last one runs over 32 bits.
test.each([
  ['', 0],
  ['a', 1],
  ['ab', 3],
  ['zzzzzzzz', 4],
])('the colour of %p is %p', (seed, expected) => expect(hueIndex(seed)).toBe(expected));
