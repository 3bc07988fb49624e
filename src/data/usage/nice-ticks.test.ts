/*
 * Checks the chart lines: for 9, a quarter is 2.25, so the step is 2.5 and they end at 10.
 */
import { niceTicks } from './nice-ticks';

test.each([
  [0, [0, 1]],
  [-5, [0, 1]],
  [0.3, [0, 0.1, 0.2, 0.3]],
  [7, [0, 2, 4, 6, 8]],
  [9, [0, 2.5, 5, 7.5, 10]],
  [100, [0, 25, 50, 75, 100]],
])('the lines of a chart up to %d', (maximum, ticks) => expect(niceTicks(maximum)).toEqual(ticks));
