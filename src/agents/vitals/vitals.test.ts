/*
 * Checks the row, meter and wording helpers against one shared reading, without rendering a
 * screen. The report helper wraps that reading with defaults, and each case overrides only the
 * fields it is about. The figures sit on edges, such as a share above 100, a swap of zero and
 * equal CPU loads. Since the tests share one object, a helper that changed it could upset the
 * others, and the last test guards against that.
 */
import type { VitalsReading, VitalsReport } from '@/data/vitals/records';

import { containerRows, processRows, sessionUse } from './load-rows';
import { diskRows, vitalsMeters } from './meters';
import { factsLine, readingFacts, statusLine, summaryLine } from './vitals-words';

const KB = 1024;
/**
 * The sizes are the same for each disk, whatever its percent, so only the percent can decide which
 * is fullest.
 */
const disk = (mount: string, percent: number) => ({ mount, percent, used: KB, total: 4 * KB, free: 3 * KB });

/**
 * Network, disk activity, sensors and the process count are absent on purpose of the facts test.
 * The programs with pid 8 and 9 both have a CPU of 8, so their order rests on rss.
 */
const reading: VitalsReading = {
  at: new Date(0).toISOString(),
  every: 10e9,
  cpu: { percent: 130 },
  memory: { percent: 66, used: 1536, swap_total: 0 },
  disks: [disk('/', 20), disk('/data', 80)],
  load: { one: 2, five: 1, fifteen: 0.5 },
  host: { uptime: 7200, cpu_logical: 4 },
  battery: { percent: 54.6, charging: false, on_power: false, minutes_left: 90 },
  processes: Array.from({ length: 10 }, (_, pid) => ({ pid, name: '', cpu: Math.min(pid, 8), rss: pid })),
  sessions: [
    { thread_id: 'mine', cpu: 1.4, rss: KB, processes: 1 },
    { thread_id: 'theirs', cpu: 2.4, rss: KB, processes: 3 },
  ],
  orvane: { cpu: 0.9, rss: KB },
  headless: true,
};

/**
 * The fields are spread last, so an explicit undefined for reading replaces the default and gives
 * a report without one.
 */
const report = (fields: Partial<VitalsReport> = {}): VitalsReport => ({
  machine: { id: 'm', name: 'M', os: 'darwin' },
  online: true,
  health: 'ok',
  why: '',
  reading,
  rules: { memory: { over: 70 }, disk: {} },
  alerts: [],
  ...fields,
});

// Memory at 66 is under its limit of 70 and yet already "warn". The disk rule has no limit, so
// level gets undefined and still finds 80 to be "warn".
test('each meter is judged by its own limit, and only its bar stops at the end', () => {
  expect(vitalsMeters(report())).toEqual([
    { key: 'cpu', label: 'CPU', fill: 100, shown: '130%', level: 'danger' },
    { key: 'memory', label: 'Memory', fill: 66, shown: '66% · 1.5 KB', level: 'warn' },
    { key: 'disk', label: 'Disk /data', fill: 80, shown: '3 KB free', level: 'warn' },
  ]);
  // Matching against an array of three also checks that no meter is dropped when there is no
  // reading.
  expect(vitalsMeters(report({ reading: undefined }))).toMatchObject(Array(3).fill({ shown: '–', level: 'none' }));
});

// The reading is dated at time zero and now is five hours later in milliseconds, hence "5h ago".
// The offline case loses its uptime but keeps its load and sessions.
test.each([
  [{}, 'macOS · up 2 h · load 0.50/core · 2 sessions · server', 'Live · read 5h ago · every 10 s'],
  [{ online: false }, 'macOS · load 0.50/core · 2 sessions · server', 'Offline · last read 5h ago'],
  [{ reading: undefined }, 'macOS', 'Online · no vitals yet'],
])('the lines of %j', (fields, facts, status) =>
  expect([factsLine(report(fields)), statusLine(report(fields), 5 * 3_600_000)]).toEqual([facts, status]),
);

test('the summary begins with the worst', () => {
  // The healths are given out of order, so the result shows that the order comes from the helper
  // and not from the input.
  const healths = ['ok', 'warn', 'alert', 'warn', 'ok'] as const;
  expect(summaryLine(healths.map((health) => ({ health })))).toBe('1 needs attention · 2 close to a limit · 2 healthy');
});

// Three facts remain. Swap is measured here but has a total of 0, which leaves it out along with
// the missing ones.
test('only what is measured is a fact', () =>
  expect(readingFacts(reading)).toEqual([
    { label: 'Load average', value: '2.00 · 1.00 · 0.50 (0.50 per core)' },
    { label: 'Battery', value: '55%, on battery · 1 h 30 min left' },
    { label: 'Up for', value: '2 h' },
  ]));

test('sessions are added up before they are rounded, with the runner, which alone makes no total', () => {
  // The session at 2.4 comes before the one at 1.4, although it is second in the reading. Rounding
  // each first would give 2 and 1, but 2.4, 1.4 and 0.9 add up to 4.7 and so to 5%.
  expect(sessionUse(reading, (id) => (id === 'mine' ? 'Tides' : undefined))).toMatchObject({
    rows: [
      { title: "Someone's session", known: false, use: '2% CPU · 1 KB · 3 processes' },
      { title: 'Tides', known: true, use: '1% CPU · 1 KB · 1 process' },
    ],
    total: 'Together 5% CPU · 3 KB',
  });
  // With no sessions the total is empty, while the runner keeps its own line.
  expect(sessionUse({ ...reading, sessions: [] }, () => '')).toEqual({
    rows: [],
    total: '',
    orvane: '0.9% CPU · 1 KB',
  });
});

test('rows are sorted, and the reading is left as it is', () => {
  const before = JSON.stringify(reading);
  // By name "a" would come first, but "z" is running and goes ahead. It also has a CPU of 0, which
  // must show as "0%" and not vanish. With no status, "a" falls back to its state.
  const containers = [
    { id: 'a', name: 'a', image: 'db', state: 'exited' },
    { id: 'z', name: 'z', image: 'web', state: 'running', status: 'Up', cpu: 0 },
  ];
  expect(diskRows(reading).map(({ mount }) => mount)).toEqual(['/data', '/']);
  // Ten programs go in and eight come out, so pids 1 and 0 are cut. Pid 9 beats 8 on rss alone.
  expect(processRows(reading).map(({ key }) => key)).toEqual([...'98765432']);
  expect(containerRows({ docker: { containers } })).toMatchObject([
    { detail: 'web · Up', use: '0%' },
    { detail: 'db · exited', use: '' },
  ]);
  // An in-place sort would change the order of the lists and so this text.
  expect(JSON.stringify(reading)).toBe(before);
});
