// Secrets and passwords of every kind, with made-up values. Only Tidewater's vault is on.
import type { RevealedPassword, VaultPassword, VaultSecret } from '@/data/vault/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER } from './people';

type HubSecret = VaultSecret & { value: string };
type HubPassword = VaultPassword & RevealedPassword;

const secret = (id: string, name: string, fields: Partial<HubSecret>): HubSecret => ({
  id,
  name,
  kind: 'text',
  scope: 'company',
  description: '',
  size_bytes: 0,
  file_name: '',
  production: false,
  version: 1,
  can_read: true,
  value: '',
  ...fields,
});

const password = (id: string, name: string, fields: Partial<HubPassword>): HubPassword => ({
  id,
  name,
  username: '',
  url: '',
  production: false,
  can_read: true,
  password: '',
  notes: '',
  ...fields,
});

export const sampleVault = ({ id }: CompanySeed) => ({
  vault: {
    enabled: id === TIDEWATER,
    secrets: [
      secret('weather', 'WEATHER_API_KEY', {
        description: 'Wind and pressure',
        value: 'sample-gale-force-nine',
        version: 3,
      }),
      secret('database', 'DATABASE_URL', {
        scope: 'project',
        project_key: 'HARB',
        production: true,
        value: 'postgres://harbour:sample-spring-tide@db.tidewater.example:5432/readings?sslmode=require',
      }),
      secret('signing', 'Firmware signing key of the second series of boards', {
        kind: 'file',
        scope: 'project',
        project_key: 'GAUGE',
        file_name: 'series2.p12',
        size_bytes: 2714,
        production: true,
      }),
      secret('payroll', 'PAYROLL_TOKEN', { scope: 'project', can_read: false, value: 'sample-not-for-you' }),
    ],
    passwords: [
      password('sims', 'SIM card portal', {
        username: 'office@tidewater.example',
        url: 'https://sims.example',
        password: 'sample-neap-tide',
        notes: 'The second factor is on the office phone.',
      }),
      password('workshop', 'Workshop door', { production: true, password: 'sample-4711' }),
    ],
    /** Who revealed what, the newest last. */
    reveals: [] as { userId: string; id: string; reason?: string }[],
  },
});
