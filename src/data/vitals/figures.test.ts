import { bytes, cadence, coreLoad, fullestDisk, level, percent, rate, uptime } from './figures';

test.each([
  [bytes, -4, '0 B'],
  [bytes, 512, '512 B'],
  [bytes, 1536, '1.5 KB'],
  [bytes, 2048, '2 KB'],
  [bytes, 10_240, '10 KB'],
  [bytes, 1_048_575, '1024 KB'],
  [bytes, 2048 * 1024 ** 5, '2048 PB'],
  [rate, 1536, '1.5 KB/s'],
  [percent, 0, '0%'],
  [percent, 0.44, '0.4%'],
  [percent, 0.96, '1%'],
  [percent, 57.5, '58%'],
  [uptime, 59, 'under a minute'],
  [uptime, 600, '10 min'],
  [uptime, 3600, '1 h'],
  [uptime, 3660, '1 h 1 min'],
  [uptime, 86_400, '1 day'],
  [uptime, 90_060, '1 day 1 h'],
  [uptime, 172_800, '2 days'],
  [cadence, 10e9, 'every 10 s'],
  [cadence, 59.5e9, 'every minute'],
])('%p of %d is "%s"', (write, value, text) => expect(write(value)).toBe(text));

test.each([
  [74, undefined, 'ok'],
  [75, undefined, 'warn'],
  [90, undefined, 'danger'],
  [76, 80, 'warn'],
  [80, 80, 'danger'],
  [54, 60, 'ok'],
  [56, 60, 'warn'],
])('a meter at %d with its danger at %p: %s', (share, dangerAt, word) => expect(level(share, dangerAt)).toBe(word));

test('the fullest disk, and the load of a core', () => {
  const disk = (mount: string, share: number) => ({ mount, percent: share, used: 0, total: 0, free: 0 });
  const disks = [disk('/', 3), disk('/a', 91), disk('/b', 91)];
  expect(fullestDisk(disks)).toBe(disks[1]);
  expect([fullestDisk([]), fullestDisk()]).toEqual([undefined, undefined]);
  const load = { one: 2, five: 0, fifteen: 0 };
  expect([coreLoad(load, 8), coreLoad(load, 0), coreLoad(undefined, 8)]).toEqual([0.25, undefined, undefined]);
});
