/*
 * Prepares usage figures for display. Totals are split by token type, and breakdown rows are
 * sorted in a copy, by the chosen metric or, for hours, by key.
 */
import type { UsageRow, UsageTotals } from '@/core/hub/usage/records';
import { byLocale } from '@/lib/by-locale';
import type { UsageMetric } from '../figures';
import { shareOf, TOKEN_TYPES, tokensOf, tokenTypes, valueOf } from '../figures';

/**
 * Shares are taken of the sum that `tokensOf` gives, in the order of `tokenTypes`.
 */
export const tokensByType = (totals: UsageTotals) =>
  tokenTypes.map((key) => ({
    key,
    label: TOKEN_TYPES[key],
    value: totals[key],
    share: shareOf(totals[key], tokensOf(totals)),
  }));

/** The most used first; hours stay in their order. */
export const breakdownRows = <Row extends Pick<UsageRow, 'key' | 'totals'>>(
  rows: readonly Row[],
  by: string,
  metric: UsageMetric,
): Row[] =>
  [...rows].sort((a, b) =>
    by === 'hour' ? byLocale(a.key, b.key) : valueOf(b.totals, metric) - valueOf(a.totals, metric),
  );
