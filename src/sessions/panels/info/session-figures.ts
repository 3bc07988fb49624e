import { agoPhrase } from '@/core/hub/time-words';
import type { UsageTotals } from '@/core/hub/usage/records';
import type { LogItem } from '@/core/session/log/log-item';
import { formatTurnCost } from '@/lib/cost-words';
import { formatTurnTime } from '@/lib/duration-words';
import { formatTokens } from '@/lib/token-words';

const UNKNOWN = '—';

export const startedText = (createdAt: string, now?: number) => `started ${agoPhrase(createdAt, now)}`;

export function turnTotals(items: readonly LogItem[]) {
  const totals = { turns: 0, seconds: 0, cost: 0 };
  for (const item of items) {
    if (item.type !== 'turn') continue;
    totals.turns += 1;
    totals.seconds += item.seconds ?? 0;
    totals.cost += item.cost ?? 0;
  }
  return totals;
}

const tokensOf = (usage: UsageTotals) =>
  usage.input_tokens + usage.output_tokens + usage.cache_read_tokens + usage.cache_write_tokens;

/** The hub's figures come first: it has counted the whole session, while the log on the phone may hold only its end. */
export function sessionFigures(log: ReturnType<typeof turnTotals>, usage?: UsageTotals | null) {
  const logCost = log.cost > 0 ? formatTurnCost(log.cost) : UNKNOWN;
  return {
    cost: usage?.cost_turns ? formatTurnCost(usage.cost_usd) : logCost,
    time: log.seconds > 0 ? formatTurnTime(Math.round(log.seconds)) : UNKNOWN,
    turns: String((usage ?? log).turns),
    tokens: usage ? formatTokens(tokensOf(usage)) : UNKNOWN,
  };
}
