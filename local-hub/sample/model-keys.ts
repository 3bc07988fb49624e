// API keys of model services: unlimited, near their limit, past it, and one that nobody here may use.
import type { ModelKey } from '@/data/model-keys/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER, userId } from './people';

export interface HubModelKey extends Omit<ModelKey, 'chosen'> {
  /** Of a key that is not the company's. */
  ownerId?: string;
}

const CLAUDE = { service: 'claude', service_name: 'Claude' };
const CODEX = { service: 'codex', service_name: 'Codex' };

const key = (
  id: string,
  name: string,
  spent_cents: number,
  limit_cents: number,
  fields: Partial<HubModelKey> = {},
): HubModelKey => ({
  id,
  name,
  ...CLAUDE,
  scope: 'company',
  spent_cents,
  limit_cents,
  turns: Math.round(spent_cents / 31),
  sessions: Math.round(spent_cents / 900),
  can_use: true,
  ...fields,
});

export function sampleModelKeys({ id }: CompanySeed) {
  const modelKeys = [
    key('key-team', 'Team', 41_260, 100_000),
    key('key-night', 'Night runs of the calibration bench and everything else that cannot wait', 17_150, 20_000),
    key('key-trial', 'Trial', 12_000, 10_000, { ...CODEX, can_use: false }),
    key('key-mara', 'My own', 31, 0, { ...CODEX, scope: 'person', ownerId: userId('mara') }),
  ];
  return {
    modelKeys: id === TIDEWATER ? modelKeys : [],
    /** The ids of the keys in use, by member and service: "tidewater-mara/claude". */
    keyChoices: new Map([[`${userId('mara')}/claude`, 'key-team']]),
  };
}
