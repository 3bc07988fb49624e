// What the address of the platform's usage page asks for: "?view=limits&range=7d".
import type { UsageRange } from '../ranges';
import { USAGE_RANGES } from '../ranges';
import { DEFAULT_RANGE } from './ranges';

export const USAGE_VIEWS = { cost: 'Cost', tokens: 'Tokens', limits: 'Limits' } as const;
export const USAGE_SCOPES = { mine: 'Mine', company: 'Company' } as const;
export const USAGE_BREAKDOWNS = {
  model: 'Model',
  account: 'Account',
  device: 'Device',
  project: 'Project',
  session: 'Session',
  hour: 'Hour',
} as const;

type Breakdown = keyof typeof USAGE_BREAKDOWNS;
export const DEFAULT_BREAKDOWN: Breakdown = 'model';

/** Only what differs from the page's defaults. */
export interface UsageSearch {
  view?: 'tokens' | 'limits';
  range?: UsageRange;
  scope?: 'company';
  by?: Breakdown;
  machine?: string;
  provider?: string;
}

/**
 * Hexadecimal groups of 8, 4, 4, 4 and 12 digits, in either case. The anchors refuse a longer text
 * that merely contains such an id.
 */
const MACHINE = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;
const PROVIDER = /^[a-z][a-z\d_-]{0,31}$/;

/**
 * Builds the result from nothing, field by field. What is unknown, malformed or equal to a default
 * is left out, so "?range=nonsense" and an empty query both give `{}`.
 */
export function parseUsageSearch(query: Record<string, unknown>): UsageSearch {
  const { range, by, machine, provider } = query;
  const search: UsageSearch = {};
  // `tab` and `metric` work as other names for `view`. Limits is tested first, so
  // "?view=tokens&tab=limits" gives limits.
  if (query.view === 'limits' || query.tab === 'limits') search.view = 'limits';
  else if (query.view === 'tokens' || query.metric === 'tokens') search.view = 'tokens';
  if (isKeyOf(USAGE_RANGES, range) && range !== DEFAULT_RANGE) search.range = range;
  if (query.scope === 'company') search.scope = 'company';
  if (isKeyOf(USAGE_BREAKDOWNS, by) && by !== DEFAULT_BREAKDOWN) search.by = by;
  if (typeof machine === 'string' && MACHINE.test(machine)) search.machine = machine;
  if (typeof provider === 'string' && PROVIDER.test(provider)) search.provider = provider;
  return search;
}

/**
 * `Object.hasOwn` refuses inherited names such as "toString", which `in` would accept. A list of
 * values fails the test for a string.
 */
const isKeyOf = <Table extends object>(table: Table, key: unknown): key is keyof Table =>
  typeof key === 'string' && Object.hasOwn(table, key);
