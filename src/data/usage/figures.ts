// What agents have used, in tokens and in money at list price.
import type { UsageTotals } from '@/core/hub/usage/records';
import { formatUsd } from '@/lib/cost-words';
import { formatUsageTokens } from '@/lib/token-words';

export type UsageMetric = 'cost' | 'tokens';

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
  metric === 'cost' ? formatUsd(value) : formatUsageTokens(value);
