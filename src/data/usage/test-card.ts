// Limits for unit tests.
import type { LimitForecast, LimitsCard, LimitsDevice } from '@/core/hub/usage/records';
import { MINUTE_MS } from '@/lib/durations';

/**
 * Built from local parts, with months counted from 0: 5 March 2025, 14:00 in whichever zone the
 * tests run. Clock words such as 15:30 therefore hold in any zone.
 */
export const NOW = new Date(2025, 2, 5, 14, 0).getTime();

/** The ISO time so many minutes from now. */
export const inMinutes = (minutes: number) => new Date(NOW + minutes * MINUTE_MS).toISOString();

/**
 * The one name serves as both id and name. `fields` is spread last, so it overrides the defaults.
 */
export const device = (machine: string, fields: Partial<LimitsDevice> = {}): LimitsDevice => ({
  machine_id: machine,
  machine_name: machine,
  account: '',
  default: true,
  online: true,
  ...fields,
});

/**
 * There are no `devices` here, so `seenOn` takes the card itself as the only device.
 */
export const card = (fields: Partial<LimitsCard> = {}): LimitsCard => ({
  ...device('laptop'),
  provider: 'claude',
  label: '',
  email: '',
  resettable: true,
  limits: [],
  ...fields,
});

export const cardAt = (percent: number, fields: Partial<LimitsCard> = {}) =>
  card({ limits: [{ kind: 'weekly_all', percent }], ...fields });

/**
 * It has no `hits_at` or `resets_at`; a test about running out must add them.
 */
export const forecast = (fields: Partial<LimitForecast> = {}): LimitForecast => ({
  basis: 'recorded',
  reached: false,
  stale: false,
  lapsed: false,
  rate_per_hour: 1,
  ...fields,
});
