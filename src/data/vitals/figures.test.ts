/*
 * Checks how the figures of a reading are written and graded, mostly at the edges of rounding and
 * of the levels.
 */
import { cadence, coreLoad, fullestDisk, level, rate } from './figures';

test.each([
  [rate, 1536, '1.5 KB/s'],
  [cadence, 10e9, 'every 10 s'],
  [cadence, 59.5e9, 'every minute'],
])('%p of %d is "%s"', (write, value, text) => expect(write(value)).toBe(text));

// With danger at 60 the warning starts at 55, so 54 is ok and 56 warns.
test.each([
  [74, undefined, 'ok'],
  [75, undefined, 'warn'],
  [90, undefined, 'danger'],
  [76, 80, 'warn'],
  [80, 80, 'danger'],
  [54, 60, 'ok'],
  [56, 60, 'warn'],
])('a meter at %d with its danger at %p: %s', (share, dangerAt, word) => expect(level(share, dangerAt)).toBe(word));

// On a tie at 91 the sort keeps the order, so "/a" wins. Zero cores give undefined, not a division
// by zero.
test('the fullest disk, and the load of a core', () => {
  const disk = (mount: string, share: number) => ({ mount, percent: share, used: 0, total: 0, free: 0 });
  const disks = [disk('/', 3), disk('/a', 91), disk('/b', 91)];
  expect(fullestDisk(disks)).toBe(disks[1]);
  expect([fullestDisk([]), fullestDisk()]).toEqual([undefined, undefined]);
  const load = { one: 2, five: 0, fifteen: 0 };
  expect([coreLoad(load, 8), coreLoad(load, 0), coreLoad(undefined, 8)]).toEqual([0.25, undefined, undefined]);
});
