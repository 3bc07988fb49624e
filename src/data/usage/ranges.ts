// The stretches of time that a usage report covers.
import type { UsageBucket } from '@/core/hub/usage/records';
import { HOUR_MS } from '@/lib/durations';

export const USAGE_RANGES = {
  '24h': { label: 'Past 24h', hours: 24, bucket: 'hour' },
  '7d': { label: '7 days', hours: 168, bucket: 'day' },
  '30d': { label: '30 days', hours: 720, bucket: 'day' },
  '90d': { label: '90 days', hours: 2160, bucket: 'week' },
  '12m': { label: '12 months', hours: 8760, bucket: 'month' },
} as const satisfies Record<string, { label: string; hours: number; bucket: UsageBucket }>;

export type UsageRange = keyof typeof USAGE_RANGES;

/** The range ends with the present hour or day, so that the last bar holds all of it. */
export function rangeOf(range: UsageRange, now = new Date()) {
  const { hours, bucket } = USAGE_RANGES[range];
  const to = bucket === 'hour' ? endOfHour(now) : new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1);
  return { from: new Date(to.getTime() - hours * HOUR_MS).toISOString(), to: to.toISOString(), bucket };
}

/** The minutes are counted up. When clocks are set back, setting the hour could lead into the past. */
function endOfHour(now: Date): Date {
  const sinceHour = (now.getMinutes() * 60 + now.getSeconds()) * 1000 + now.getMilliseconds();
  return new Date(now.getTime() - sinceHour + HOUR_MS);
}
