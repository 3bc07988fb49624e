// What agents have used, in tokens and in money at list price.
import type { UsageTotals } from '@/core/hub/usage/records';

export type UsageMetric = 'cost' | 'tokens';

const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const;

/** The format is made when it is first used, as that takes a phone milliseconds. */
let dollars: Intl.NumberFormat | undefined;

/** "950", "1.5K", "12.3M". A session's own screens write "1.5k" (`core/session/context-usage.ts`). */
export function formatTokens(count: number): string {
  const unit = UNITS.find(([size]) => Math.abs(count) >= size);
  return unit ? Math.round((count / unit[0]) * 10) / 10 + unit[1] : String(Math.round(count));
}

export function formatUsd(amount: number): string {
  if (amount > 0 && amount < 0.01) return '<$0.01';
  dollars ??= new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  return `$${dollars.format(amount)}`;
}

export const shareOf = (part: number, total: number) => (total > 0 ? (part / total) * 100 : 0);

export const TOKEN_TYPES = {
  input_tokens: 'Input',
  cache_read_tokens: 'Cache read',
  cache_write_tokens: 'Cache write',
  output_tokens: 'Output',
} as const satisfies Partial<Record<keyof UsageTotals, string>>;

type TokenType = keyof typeof TOKEN_TYPES;
export const tokenTypes = Object.keys(TOKEN_TYPES) as TokenType[];

export const tokensOf = (totals: Pick<UsageTotals, TokenType>) =>
  tokenTypes.reduce((sum, type) => sum + totals[type], 0);

export const valueOf = (totals: UsageTotals, metric: UsageMetric) =>
  metric === 'cost' ? totals.cost_usd : tokensOf(totals);

export const formatValue = (value: number, metric: UsageMetric) =>
  metric === 'cost' ? formatUsd(value) : formatTokens(value);
