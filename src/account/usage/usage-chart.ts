// A usage report as bars over time, and as the shares of what it went to.
import type { UsageReport, UsageRow } from '@/core/hub/usage/records';
import { agentName } from '@/data/models/providers';
import type { UsageMetric } from '@/data/usage/figures';
import { formatValue, shareOf, valueOf } from '@/data/usage/figures';
import { niceTicks } from '@/data/usage/nice-ticks';
import { bucketLabel } from '@/data/usage/times';

export interface UsageChart {
  /** `height` is a fraction of `top`. */
  bars: { key: string; label: string; value: number; text: string; height: number }[];
  ticks: { value: number; text: string }[];
  top: number;
  total: string;
}

export function barsOf(
  { series, bucket, totals }: Pick<UsageReport, 'series' | 'bucket' | 'totals'>,
  metric: UsageMetric,
): UsageChart {
  const amount = (value: number) => ({ value, text: formatValue(value, metric) });
  const bars = series.map(({ at, totals: used }) => ({
    key: at,
    label: bucketLabel(at, bucket),
    ...amount(valueOf(used, metric)),
  }));
  const ticks = niceTicks(Math.max(0, ...bars.map(({ value }) => value)));
  const top = ticks.at(-1) ?? 1;
  return {
    bars: bars.map((bar) => ({ ...bar, height: bar.value / top })),
    ticks: ticks.map(amount),
    top,
    total: amount(valueOf(totals, metric)).text,
  };
}

/** The bars that have their date under them: the newest, and evenly back from there. */
export function labelledBars(count: number, most = 5): Set<number> {
  const step = count <= most ? 1 : Math.ceil((count - 1) / (most - 1));
  const labelled = new Set<number>();
  for (let at = count - 1; at >= 0; at -= step) labelled.add(at);
  return labelled;
}

/** The largest come first. Of more than `most`, the smallest are joined into one. */
export function breakdownOf(rows: readonly UsageRow[], metric: UsageMetric, most = 6) {
  const used = rows
    .map(({ key, label, totals }) => ({ key, label: label || key || 'None', value: valueOf(totals, metric) }))
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value);
  const sumOf = (some: typeof used) => some.reduce((sum, { value }) => sum + value, 0);
  const shown =
    used.length <= most
      ? used
      : [...used.slice(0, most - 1), { key: 'other', label: 'Other', value: sumOf(used.slice(most - 1)) }];
  return shown.map((row) => ({ ...row, text: formatValue(row.value, metric), share: shareOf(row.value, sumOf(used)) }));
}

export type Breakdown = 'models' | 'agents' | 'devices';

/** The report's rows of one breakdown. The hub names an agent by its provider's id. */
export const rowsBy = (report: Pick<UsageReport, Breakdown>, by: Breakdown): UsageRow[] =>
  by === 'agents'
    ? report.agents.map((row) => ({ ...row, label: agentName(row.key) || row.label }))
    : (report[by] ?? []);
