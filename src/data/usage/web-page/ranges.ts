/*
 * Holds the titles of the bucket sizes and the range used by default.
 */
import type { UsageBucket } from '@/core/hub/usage/records';
import type { UsageRange } from '../ranges';

export const BUCKET_TITLES: Record<UsageBucket, string> = {
  hour: 'Hourly',
  day: 'Daily',
  week: 'Weekly',
  month: 'Monthly',
};

export const DEFAULT_RANGE: UsageRange = '30d';
