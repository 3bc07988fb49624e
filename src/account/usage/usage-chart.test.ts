/*
 * Checks the sums and the naming behind the usage chart, and the resets that test builds show. The
 * helpers make totals from one number, so the same costs can serve for both metrics.
 */
import type { UsageTotals } from '@/core/hub/usage/records';
import { card, NOW } from '@/data/usage/test-card';

import { withBankedResets } from './banked-resets';
import { barsOf, breakdownOf, labelledBars, rowsBy } from './usage-chart';

/**
 * Tokens are 1000 times the cost, so 7 and 2 give the same bar heights in either metric.
 */
const totals = (cost_usd: number): UsageTotals => ({
  cost_usd,
  input_tokens: cost_usd * 1000,
  output_tokens: 0,
  cache_read_tokens: 0,
  cache_write_tokens: 0,
  cache_saving_usd: 0,
  turns: 0,
});
const row = (key: string, cost: number) => ({ key, label: '', totals: totals(cost) });

// A largest value of 7 gets a top tick of 8, hence 7 / 8 = 0.875 and 2 / 8 = 0.25. With nothing
// used the top is 1, so the heights are 0 and not the NaN of 0 / 0.
test.each([
  ['cost', [7, 2], [0.875, 0.25], '$8.00'],
  ['tokens', [7, 2], [0.875, 0.25], '8K'],
  ['cost', [0, 0], [0, 0], '$1.00'],
] as const)('bars of %s for %j are %j of %s', (metric, costs, heights, top) => {
  const series = costs.map((cost, day) => ({ at: `2025-03-0${day + 1}T12:00:00Z`, totals: totals(cost) }));
  const { bars, ticks } = barsOf({ bucket: 'day', series, totals: totals(9) }, metric);
  expect([bars.map(({ height }) => height), ticks.at(-1)?.text]).toEqual([heights, top]);
});

// Counted back from the newest. 7 bars take a step of 2 and reach index 0; 30 take a step of 8 and
// stop at 5.
test.each([
  [0, []],
  [3, [2, 1, 0]],
  [7, [6, 4, 2, 0]],
  [30, [29, 21, 13, 5]],
])('of %i bars, %j are labelled', (count, labelled) => {
  expect([...labelledBars(count)]).toEqual(labelled);
});

// The costs add up to 100, so each share equals its cost. In the first case the 0 is dropped and
// seven are left, one too many: 4 and 2 become an "Other" of 6. Exactly six stay as they are.
test.each([
  [[4, 50, 0, 20, 10, 8, 6, 2], [50, 20, 10, 8, 6, 6], 'Other'],
  [[50, 20, 10, 8, 6, 6], [50, 20, 10, 8, 6, 6], 'key 5'],
])('the breakdown of %j is %j and ends with %s', (costs, shares, last) => {
  const rows = breakdownOf(
    costs.map((cost, at) => row(`key ${at}`, cost)),
    'cost',
  );
  expect([rows.map(({ share }) => Math.round(share)), rows.at(-1)?.label]).toEqual([shares, last]);
});

test('agents go by their names, and neither the nameless nor the rest lose their label', () => {
  // With at most three rows, `codex` and `gemini` are joined, and the empty key has to become
  // "None". There is no `devices` here, which must give an empty list.
  const report = { models: [], agents: [row('claude', 4), row('', 3), row('codex', 1), row('gemini', 1)] };
  const labels = breakdownOf(rowsBy(report, 'agents'), 'cost', 3).map(({ label }) => label);
  expect(labels).toEqual(['Claude Code', 'None', 'Other']);
  expect(rowsBy(report, 'devices')).toEqual([]);
});

test('only the first Claude login gets resets to look at', () => {
  // A Codex login stands first to show that the provider counts and not the place. The third login
  // gets nothing although it is like the second.
  const cards = withBankedResets([card({ provider: 'codex' }), card(), card()], NOW);
  expect(cards.map(({ extras }) => extras?.reset_credits?.available)).toEqual([undefined, 2, undefined]);
});
