/*
 * Checks the summaries as plain data, with no screen drawn. The builders fill in a complete record
 * of zeros, so that each case names only the fields it is about. The cases lean on the edges:
 * short times, ties, hidden projects, totals of zero and bars beyond the chart's height.
 */
import type { ReportProject, ReportWork } from '@/data/reports/records';

import { peopleSummary, projectsSummary, reportFigures, workOpenBars, workOpenLine } from './summaries';

const HOUR = 3600;

/**
 * The merge is shallow: a case that passes `usage` has to give all of it. The default 1000 and 200
 * tokens are the "1.2K tokens" expected below.
 */
const work = (fields: Partial<ReportWork> = {}): ReportWork => ({
  working_seconds: 0,
  hands_on_seconds: 0,
  open_seconds: 0,
  agent_seconds: 0,
  active_seconds: 0,
  sessions: 0,
  messages: 0,
  usage: { cost_usd: 0, input_tokens: 1000, output_tokens: 200, cache_read_tokens: 0, cache_write_tokens: 0 },
  commits: 0,
  pulls_opened: 0,
  pulls_merged: 0,
  merges: 0,
  ...fields,
});
const worked = (working_seconds: number) => work({ working_seconds });
const project = (fields: Partial<ReportProject>): ReportProject => ({
  key: '',
  name: '',
  restricted: false,
  ...fields,
});

// 2700 of 3600 seconds give 75%. At 59 seconds the share is withheld although agents worked
// throughout, and the last case has no active time to take a share of.
test.each([
  [{ working_seconds: HOUR, agent_seconds: 2700, active_seconds: HOUR }, 1, ['1 person', '75% of the time']],
  [{ working_seconds: 59, agent_seconds: 59, active_seconds: 59 }, 0, ['0 people', undefined]],
  [{ working_seconds: HOUR }, undefined, [undefined, undefined]],
])('the figures of %j by %s people have the hints %j', (fields, people, hints) => {
  const figures = reportFigures(work({ ...fields, messages: 1200 }), people);
  expect(figures.map(({ hint }) => hint)).toEqual([...hints, '1,200 messages', '1.2K tokens']);
});

test('the team stands by its time, then by name, and shares one scale of heat', () => {
  // `days` needs at least one entry, because the sum has no start value and `reduce` throws on an
  // empty array.
  const entry = (name: string, email: string, days: number[], top_projects: ReportProject[] = []) => ({
    person: { id: email, name, email, role: 'member' },
    work: worked(days.reduce((sum, day) => sum + day)),
    series: days.map(worked),
    top_projects,
  });
  // Has a key on purpose: the expected text proves that the key of a restricted project does not
  // come through.
  const hidden = project({ id: '1', key: 'SECRET', restricted: true });
  // Zoe and the nameless person tie at 3660 seconds, so the name decides, with the address
  // standing in for the empty one. The busiest day is 7200 seconds: 3660 is just over half and
  // gets level 3, 1860 just over a quarter gets 2, and exactly a quarter, 1800, gets 1.
  const rows = peopleSummary([
    entry('Zoe', 'a@x', [1860, 1800], [hidden, project({ id: '2', name: 'Relay' }), project({})]),
    entry('', 'bo@x', [3660, 0]),
    entry('Cy', 'c@x', [2 * HOUR, 0]),
  ]);
  expect(rows.map(({ name, strip, projects }) => [name, strip, projects])).toEqual([
    ['Cy', [4, 0], ''],
    ['bo@x', [3, 0], ''],
    ['Zoe', [2, 1], 'Restricted project, Relay, No project'],
  ]);
});

// The longer time comes first, so 1 and 3 turn into 0.75 and 0.25. Two zeros must give 0, not the
// NaN of dividing by zero.
test.each([
  [
    [1, 3],
    [0.75, 0.25],
  ],
  [
    [0, 0],
    [0, 0],
  ],
])('projects with the times %j have the shares %j', (times, shares) => {
  const entries = times.map((time) => ({ project: project({}), work: worked(time), people: 1 }));
  expect(projectsSummary(entries).map(({ share }) => share)).toEqual(shares);
});

test('the chart is as high as the most working or open time', () => {
  // The top is the open time of 4, not the hands-on time of 8, which therefore reaches 2.
  expect(workOpenBars([work({ working_seconds: 2, hands_on_seconds: 8 }), work({ open_seconds: 4 })])).toEqual([
    { working: 0.5, hands: 2, open: 0 },
    { working: 0, hands: 0, open: 1 },
  ]);
  expect(workOpenBars([work()])).toEqual([{ working: 0, hands: 0, open: 0 }]);
  expect(workOpenLine(worked(HOUR))).toBe('1h working · 0m hands-on');
  // Three hours of work over two open hours must read 100%, not 150%.
  expect(workOpenLine(work({ working_seconds: 3 * HOUR, open_seconds: 2 * HOUR }))).toMatch(/2h app open \(100%\)$/);
});
