/*
 * Turns a key's raw figures into the words, meter and tone of one row, and puts keys in display
 * order. Amounts come in as cents and become dollars only when they are formatted.
 */
import type { MeterTone } from '@/data/usage/forecast-line';
import { byLocale } from '@/lib/by-locale';
import { formatUsd } from '@/lib/cost-words';
import { count } from '@/lib/counted';

import type { ModelKey } from './records';

export const formatCents = (cents: number) => formatUsd(cents / 100);

/**
 * A limit of 0 or less gives 0, which also avoids dividing by zero. Overspending is capped: 12,000
 * of 10,000 cents gives 100, not 120.
 */
export const percentSpent = ({ spent_cents, limit_cents }: ModelKey) =>
  limit_cents > 0 ? Math.min((spent_cents / limit_cents) * 100, 100) : 0;

export interface KeyRow {
  owner: string;
  spend: string;
  facts: string;
  /** Whole per cent; missing without a limit. */
  meter?: number;
  tone: MeterTone;
}

export function keyRow(key: ModelKey): KeyRow {
  const limited = key.limit_cents > 0;
  const percent = percentSpent(key);
  const spent = formatCents(key.spent_cents);
  // The tone uses the unrounded share, so 79.6 is still calm though the meter reads 80.
  return {
    owner: key.scope === 'company' ? 'Company' : 'Yours',
    spend: limited ? `${spent} of ${formatCents(key.limit_cents)} this month` : `${spent} this month · No limit`,
    facts: `${count(key.turns, 'turn')} · ${count(key.sessions, 'session')}`,
    meter: limited ? Math.round(percent) : undefined,
    tone: percent >= 100 ? 'full' : percent >= 80 ? 'warn' : 'calm',
  };
}

/** Keys in use come first. */
export const sortKeys = (keys: readonly ModelKey[]) =>
  [...keys].sort(
    (a, b) =>
      Number(b.chosen) - Number(a.chosen) || byLocale(a.service_name, b.service_name) || byLocale(a.name, b.name),
  );
