// The plan limits of every agent login on the company's computers, in each state that they can be in.
import type { LimitForecast, LimitsCard, LimitsDevice } from '@/core/hub/usage/records';
import type { PlanLimit } from '@/core/session/plan-limits';

import type { CompanySeed } from '../seed';
import { sampleMachines } from './machines';
import { TIDEWATER } from './people';
import { ago, DAY, HOUR } from './times';

/** Kind, per cent, minutes until the reset, and how it will go on. */
type Limit = [kind: string, percent: number, reset: number, forecast?: Partial<LimitForecast>, label?: string];

const quiet: LimitForecast = { basis: 'none', reached: false, stale: false, lapsed: false, rate_per_hour: 0 };

export function sampleUsage(company: CompanySeed) {
  const soon = (minutes: number) => ago(company, -minutes);
  const { machines } = sampleMachines(company);

  function device(machine_id: string, account = ''): LimitsDevice {
    const machine = machines.find(({ id }) => id === machine_id);
    return {
      machine_id,
      machine_name: machine?.name ?? '',
      account,
      default: account === '',
      online: machine?.online ?? false,
    };
  }

  const windows = (...limits: Limit[]): Pick<LimitsCard, 'limits' | 'forecasts'> => ({
    limits: limits.map(([kind, percent, reset, , label]): PlanLimit => ({
      kind,
      percent,
      resets_at: soon(reset),
      label,
    })),
    forecasts: limits.map(([, , reset, forecast]) => ({ ...quiet, resets_at: soon(reset), ...forecast })),
  });

  const steady = { basis: 'recorded', rate_per_hour: 4 } as const;
  const read = { resettable: false, label: '', email: '', checked_at: ago(company, 3), reported_at: ago(company, 9) };

  const slow: LimitsCard = {
    ...read,
    ...device('m-bench'),
    provider: 'codex',
    label: 'Tidewater',
    resettable: true,
    ...windows(['seven_day', 79, 2 * DAY, { ...steady, at_reset: 94 }]),
    extras: { reset_credits: { available: 3, next_expires_at: soon(20 * DAY) } },
  };

  const limitCards: LimitsCard[] = [
    {
      ...read,
      ...device('m-mara-laptop'),
      provider: 'claude',
      label: 'Work',
      email: 'mara@tidewater.example',
      resettable: true,
      devices: [device('m-mara-laptop'), device('m-mara-desk')],
      ...windows(
        [
          'five_hour',
          68,
          130,
          { ...steady, rate_per_hour: 19, hits_at: soon(101), before_reset_seconds: 29 * 60, expected: 57 },
        ],
        ['weekly_all', 41, 3 * DAY, { ...steady, at_reset: 83, expected: 55 }],
        ['weekly_scoped', 12, 3 * DAY, { basis: 'window', rate_per_hour: 0.2, at_reset: 19, expected: 55 }, 'Opus'],
      ),
      extras: {
        extra_usage: { enabled: true, percent: 12 },
        reset_credits: { available: 2, next_expires_at: soon(9 * DAY) },
      },
    },
    {
      ...read,
      ...device('m-mara-laptop', '.claude-private'),
      provider: 'claude',
      label: 'Private',
      email: 'mara.lindqvist@mail.example',
      checked_at: ago(company, 6 * HOUR),
      read_error: 'The provider did not answer.',
      paused_until: soon(22),
      ...windows(['five_hour', 88, 44, { lapsed: true }], ['weekly_all', 97.6, 2 * DAY, { ...steady, at_reset: 100 }]),
    },
    {
      // Sessions with this login wait.
      ...read,
      ...device('m-mara-laptop'),
      provider: 'codex',
      email: 'mara@tidewater.example',
      limited_until: soon(70),
      ...windows(['five_hour', 100, 70, { reached: true }], ['seven_day', 54, 4 * DAY, { ...steady, at_reset: 71 }]),
      extras: { reset_credits: { available: 1 } },
      resets_note: 'Resets are banked after a month without a pause.',
    },
    {
      // Nobody has read it yet.
      ...device('m-mara-laptop', '.claude-trial'),
      provider: 'claude',
      label: '',
      email: '',
      resettable: false,
      read_error: 'This login is not signed in.',
      limits: [],
    },
    {
      ...read,
      ...device('m-bench'),
      provider: 'claude',
      label: 'Tidewater',
      checked_at: undefined,
      ...windows(['session', 7, 4 * HOUR], ['weekly_opus', 22, 5 * DAY], ['weekly_sonnet', 3, 5 * DAY]),
      extras: { extra_usage: { enabled: false }, reset_credits: { available: 0 } },
    },
    slow,
    { ...read, ...device('m-bench'), provider: 'gemini', limits: [] },
    {
      ...read,
      ...device('m-ines'),
      provider: 'claude',
      email: 'ines@tidewater.example',
      checked_at: ago(company, 3 * DAY),
      reported_at: ago(company, 3 * DAY),
      ...windows(['five_hour', 31, -2 * DAY, { stale: true }], ['weekly_all', 64, 30 * HOUR, steady]),
    },
  ];

  return {
    limitCards: company.id === TIDEWATER ? limitCards : [],
    /** The keys of the resets that were asked for. */
    spentResets: new Set<string>(),
    /** The logins whose provider confirms a reset only when it is asked again. */
    slowResets: new Set([slow]),
    /** The sessions that a plan's limit has stopped, and whether they go on by themselves. */
    limitWaits: new Map([['t-tidewater-21', true]]),
  };
}
