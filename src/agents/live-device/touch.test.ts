/*
 * Checks how presses on a view become points on a device's picture, and how a finger thins them
 * out over time.
 */
import { createFinger } from './finger';
import { pressPoint, screenRadius, uprightBox } from './screen-geometry';

const AREA = { width: 300, height: 600 };
const square = (turn: number) => ({ width: 100, height: 100, turn });

// Turned once, 100 by 200 lies as 200 by 100. Scaled by 1.5 it is 300 by 150, which leaves 225
// above and below.
test.each([
  [square(0), { left: 0, top: 150, width: 300, height: 300 }],
  [
    { width: 100, height: 200, turn: 1 },
    { left: 0, top: 225, width: 300, height: 150 },
  ],
  [
    { width: 0, height: 200, turn: 0 },
    { left: 0, top: 0, width: 0, height: 0 },
  ],
])('%j lies at %j', (format, box) => expect(uprightBox(AREA, format)).toEqual(box));

// The square's box starts at 150, so a press at 149 misses it.
test.each([
  [0, 75, 150, { x: 0.25, y: 0 }],
  [1, 75, 150, { x: 0, y: 0.75 }],
  [2, 75, 150, { x: 0.75, y: 1 }],
  [3, 75, 150, { x: 1, y: 0.25 }],
  [0, 75, 149, undefined],
])('after %i turns, a press at %i, %i is %j', (turn, x, y, point) =>
  expect(pressPoint(x, y, AREA, square(turn))).toEqual(point),
);

// Long side is compared with long side: 422 / 844 halves 55 to 27.5.
test('the corners shrink with the screen, however it lies', () => {
  expect(screenRadius({ width: 390, height: 844, radius: 55 }, { width: 422, height: 195 })).toBe(27.5);
  expect(screenRadius({ width: 390, height: 844, radius: 0 }, AREA)).toBeUndefined();
});

test('a finger tells few moves, and lifts once, where it last was on the picture', () => {
  jest.useFakeTimers();
  const told: string[] = [];
  const finger = createFinger();
  const tell = (phase: string, x: number) => told.push(`${phase} ${x}`);
  const at = (x?: number) => (x === undefined ? undefined : { x, y: 0 });

  // A press that starts off the picture tells nothing, even when it moves onto it.
  finger.down(undefined, tell);
  finger.move(at(9));
  finger.up(at(9));
  expect(told).toEqual([]);

  finger.down(at(0), tell);
  // Move 2 comes 10 ms after 1 and is skipped; 3 comes after 24 ms and is told. Once the finger
  // has left the picture, 5 no longer counts.
  for (const [wait, x] of [[0, 1], [10, 2], [14, 3], [24], [10, 5]]) {
    jest.advanceTimersByTime(wait!);
    finger.move(at(x));
  }
  finger.up(undefined);
  finger.up(at(6));
  expect(told).toEqual(['down 0', 'move 1', 'move 3', 'up 3']);
  jest.useRealTimers();
});
