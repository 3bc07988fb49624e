import { hueIndex } from './face-hues';

// Worked out with unlimited numbers: other clients give the same colours. The last one runs over 32 bits.
test.each([
  ['', 0],
  ['a', 1],
  ['ab', 3],
  ['zzzzzzzz', 4],
])('the colour of %p is %p', (seed, expected) => expect(hueIndex(seed)).toBe(expected));
