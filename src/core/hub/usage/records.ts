// What agents have used and what they may still spend. Times are ISO texts.
import type { PlanLimit } from '@/core/session/plan-limits';

export interface UsageQuery {
  from: string;
  to?: string;
  scope: 'mine' | 'company';
  bucket?: UsageBucket;
  /** The time zone whose days the buckets follow. */
  tz?: string;
  project?: string;
}

export type UsageBucket = 'hour' | 'day' | 'week' | 'month';

export interface UsageTotals {
  input_tokens: number;
  output_tokens: number;
  cache_read_tokens: number;
  cache_write_tokens: number;
  /** At the provider's list price. */
  cost_usd: number;
  /** What reading from the cache has saved of that price. */
  cache_saving_usd: number;
  turns: number;
  /** How many of them reported a cost. */
  cost_turns?: number;
}

export interface UsageRow {
  key: string;
  label: string;
  totals: UsageTotals;
}

export interface UsageReport {
  bucket: UsageBucket;
  /** The oldest first; `at` is the start of the bucket. */
  series: { at: string; totals: UsageTotals }[];
  totals: UsageTotals;
  models: UsageRow[];
  /** By provider. */
  agents: UsageRow[];
  /** Missing for the whole company. */
  devices?: UsageRow[];
  sessions: UsageRow[];
}

/** One login of an agent provider, as read on a device. */
export interface LimitsCard extends LimitsDevice {
  provider: string;
  /** The name that the person gave it; may be empty. */
  label: string;
  /** May be empty. */
  email: string;
  /** A banked reset can be spent on it now. */
  resettable: boolean;
  /** The login has hit a limit, and runs nothing until then. */
  limited_until?: string;
  /** The provider asked for fewer readings. */
  paused_until?: string;
  /** Why the last reading failed; empty or missing when it did not. */
  read_error?: string;
  resets_note?: string;
  /** When the device last read the limits itself, and when a session last reported them. */
  checked_at?: string;
  reported_at?: string;
  /** Where else the same login is seen. Without any, the card's own device is the only one. */
  devices?: LimitsDevice[];
  limits: PlanLimit[];
  /** Each belongs to the limit at the same place. */
  forecasts?: LimitForecast[];
  extras?: {
    /** `percent`: how much of the monthly extra limit is used. */
    extra_usage?: { enabled: boolean; percent?: number };
    /** Resets that were banked. */
    reset_credits?: { available: number; next_expires_at?: string };
  };
}

export interface LimitsDevice {
  machine_id: string;
  machine_name: string;
  /** The login's folder there; empty for the provider's default login. */
  account: string;
  default: boolean;
  online: boolean;
}

/** Where a limit will stand when its window ends, as the hub reckons. Shares are per cent. */
export interface LimitForecast {
  /** What the pace rests on; "none" without a forecast. */
  basis: 'recorded' | 'window' | 'none';
  reached: boolean;
  /** The reading is from before the last reset. */
  stale: boolean;
  /** The reading is so old that the limit would be reached by now. */
  lapsed: boolean;
  /** Only when that comes before the reset. */
  hits_at?: string;
  before_reset_seconds?: number;
  resets_at?: string;
  rate_per_hour: number;
  at_reset?: number;
  /** An even pace would stand there now. */
  expected?: number;
}

export interface ResetRequest {
  machine_id: string;
  provider: string;
  account?: string;
  /** The same for every try until the hub settles the reset, so that none is spent twice. */
  key: string;
}

export interface LimitWaitRecord {
  /** The session stopped at a plan limit. */
  limited: boolean;
  limited_until?: string;
  /** When the session goes on by itself; missing when it will not. */
  resume_at?: string;
  /** Other logins that it may switch to. */
  switch_to?: { account: string; label: string }[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /usage': { query: UsageQuery; answer: UsageReport };
    'GET /usage/limits': { answer: { accounts: LimitsCard[] } };
    'POST /usage/limits/refresh': { answer: { accounts?: LimitsCard[] } };
    'POST /usage/limits/reset': { body: ResetRequest; answer: { outcome: string; accounts?: LimitsCard[] } };
    'GET /threads/{id}/limit-wait': { answer: LimitWaitRecord };
    'DELETE /threads/{id}/limit-wait': { answer: LimitWaitRecord };
  }
}
