// What the last check of people's devices found: further models, and agents that are out of date.
import type { CatalogModel, UpdateCheck } from '@/data/models/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER, userId } from './people';
import { ago, HOUR } from './times';

/**
 * Supplies further models, outdated agents and the time of the last check for Tidewater, and empty
 * collections for any other company. A model names its computer in machine_id, whereas outdated
 * agents are looked up by computer and checks by user.
 */
interface ModelData {
  catalogue: CatalogModel[];
  /** By the id of a computer. */
  outdatedAgents: Record<string, UpdateCheck['devices'][number]['outdated']>;
  /** By user id. */
  updateChecks: Record<string, string>;
}

/**
 * Shared defaults that each model spreads first, so that its own fields win: Codex Swift replaces
 * the provider and sets new to true.
 */
const onLaptop = { machine_id: 'm-mara-laptop', provider: 'claude', account: '', new: false };

/**
 * The key of updateChecks comes from userId, so it equals Mara's member id, "tidewater-mara". Only
 * she has a check on record, two hours old.
 */
export const sampleModels = (company: CompanySeed): ModelData =>
  company.id === TIDEWATER
    ? {
        catalogue: [
          {
            ...onLaptop,
            value: 'claude-opus-4-6',
            label: 'Opus 4.6',
            description: 'The version before, for work that was tuned to it',
            efforts: ['low', 'medium', 'high'],
          },
          {
            ...onLaptop,
            value: 'claude-sonnet-4-5-20250929',
            label: 'Sonnet 4.5',
            description: 'A fixed version',
            efforts: [],
          },
          {
            ...onLaptop,
            provider: 'codex',
            value: 'codex-swift',
            label: 'Codex Swift',
            description: 'Quick edits and short answers',
            efforts: ['minimal', 'low'],
            new: true,
          },
        ],
        outdatedAgents: { 'm-mara-desk': [{ provider: 'claude', version: '2.3.8', latest: '2.4.1' }] },
        updateChecks: { [userId('mara')]: ago(company, 2 * HOUR) },
      }
    : { catalogue: [], outdatedAgents: {}, updateChecks: {} };
