import { setTimeZone } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { reportOverviewQuery } from './queries';
import type { ReportRangeKey } from './ranges';
import { reportRangeKey, reportRangeOf } from './ranges';
import { changeLine, limitUsed, rhythmSpan } from './web-page/words';
import { cutoffWords, heatLevel, shippedLine } from './words';

const { client } = testPhone();
const TZ = 'Europe/Berlin';

// Berlin's clocks went forward on 30 March 2025 and back on 26 October.
test.each<[ReportRangeKey, now: string, from: string, to: string, buckets: number]>([
  ['week', '2025-03-30T12:00', '2025-03-23T23', '2025-03-30T22', 7],
  ['week', '2025-03-31T00:00', '2025-03-30T22', '2025-04-06T22', 7],
  ['last-week', '2025-10-27T00:10', '2025-10-19T22', '2025-10-26T23', 7],
  ['30d', '2025-04-10T23:59', '2025-03-11T23', '2025-04-10T22', 30],
  ['90d', '2025-11-05T08:00', '2025-08-03T22', '2025-11-05T23', 14],
  ['12m', '2025-12-31T08:00', '2024-12-31T23', '2025-12-31T23', 12],
  ['12m', '2025-03-15T08:00', '2024-02-29T23', '2025-03-15T23', 13],
])('%s asked at %s runs from midnight to midnight', async (range, now, from, to, buckets) => {
  setTimeZone(TZ);
  const ask = reportRangeOf(range, new Date(now));
  expect([ask.from, ask.to]).toEqual([`${from}:00:00.000Z`, `${to}:00:00.000Z`]);
  expect((await client.fetchQuery(reportOverviewQuery({ ...ask, tz: TZ }))).series).toHaveLength(buckets);
});

const shipped = { commits: 0, pulls_opened: 0, pulls_merged: 0, merges: 0 };
const hours = (busy: number[]) => [Array.from({ length: 24 }, (_, hour) => Number(busy.includes(hour)))];

test.each([
  [['12m', 'constructor', undefined].map(reportRangeKey), ['12m', 'week', 'week']],
  [[0, 1, 25, 26, 50, 75, 76, 100].map((value) => heatLevel(value, 100)), [0, 1, 1, 2, 2, 3, 4, 4]],
  [[30, 90].map(cutoffWords), ['1 minute', '2 minutes']],
  [shippedLine(shipped), ''],
  [
    shippedLine({ commits: 1234, pulls_opened: 1, pulls_merged: 3, merges: 5 }),
    '1,234 commits · 1 PR opened · 5 merged',
  ],
  [
    [changeLine(5, 0), changeLine(1001, 1000), changeLine(3, 4)],
    [undefined, 'Same as the range before', '−25% on the range before'],
  ],
  [
    [[], [9, 11], [22, 23]].map((busy) => rhythmSpan(hours(busy))),
    [undefined, 'Mostly 09:00–12:00', 'Mostly 22:00–00:00'],
  ],
  [[99.4, 250].map((points) => limitUsed({ points })), ['99% of a window', "2.5 windows' worth"]],
])('in words: %j', (found, expected) => {
  expect(found).toEqual(expected);
});
