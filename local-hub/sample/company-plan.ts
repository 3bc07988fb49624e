// The platform's plans. Tidewater has one that it is growing out of; the other company is on the free one.
import type { CompanyLimit, PlanChange, PlanOffer } from '@/data/company-plan/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER } from './people';
import { ago, DAY } from './times';

/**
 * In bytes, by powers of two: 1,073,741,824.
 */
const GB = 1024 ** 3;

/**
 * The order carries meaning: an offer includes the first so many of these. A module added in the
 * middle moves into the plans whose count reaches that far and pushes another one out.
 */
export const MODULES = [
  { key: 'chat', label: 'Chat', detail: '' },
  { key: 'issues', label: 'Issues', detail: 'With milestones and an inbox.' },
  { key: 'mail', label: 'Mail', detail: 'Shared mailboxes that agents can read.' },
  { key: 'ovgit', label: 'OvGit', detail: 'Repositories that live on the hub.' },
  { key: 'vault', label: 'Vault', detail: 'Secrets and shared passwords.' },
  { key: 'sso', label: 'Single sign-on', detail: 'Through your own identity provider.' },
];

/**
 * Builds an offer from a count of modules and a plain record of limits. A count of 2 gives chat
 * and issues, 5 gives all but sso. The flag all_modules holds only when the count equals the
 * length of MODULES, so a new module also means a higher count for Business.
 */
const offer = (
  key: string,
  name: string,
  price_label: string,
  description: string,
  modules: number,
  limits: Record<string, number>,
): PlanOffer => ({
  key,
  name,
  price_label,
  description,
  limits: Object.entries(limits).map(([limit, value]) => ({ key: limit, value })),
  modules: MODULES.slice(0, modules).map((module) => module.key),
  all_modules: modules === MODULES.length,
});

const FREE = offer('free', 'Free', '€0', 'For trying it with a few people.', 2, {
  people: 3,
  projects: 2,
  devices: 3,
  storage_bytes: GB,
});
const TEAM = offer('team', 'Team', '€14, a person, a month', 'For a company that works with agents every day.', 5, {
  people: 10,
  projects: 25,
  storage_bytes: 10 * GB,
});

/**
 * A limit that a plan doesn't name has no entry, rather than a zero: Business lists only its
 * storage, 2,560 GB.
 */
export const PLANS = [
  FREE,
  TEAM,
  offer('business', 'Business', '€29, a person, a month', '', 6, { storage_bytes: 2.5 * 1024 * GB }),
];

/**
 * Tidewater shows the crowded case: 13.1 GB used, although its limit was raised from the 10 GB of
 * the Team offer to 12. Any other company gets Free, with no storage override and no changes.
 */
export function sampleCompanyPlan(company: CompanySeed) {
  const grown = company.id === TIDEWATER;
  const change: PlanChange = {
    id: 'plan-change-1',
    summary: 'Storage raised to 12 GB until the end of the year',
    admin_email: 'support@orvane.example',
    created_at: ago(company, 9 * DAY),
  };
  const storage: Partial<CompanyLimit> = grown ? { used: 13.1 * GB, limit: 12 * GB, overridden: true } : {};
  return {
    plan: {
      offer: grown ? TEAM : FREE,
      /** What differs from the offer, and how much is used. */
      storage,
      changes: grown ? [change] : [],
      suspension: undefined as { reason: string; at: string } | undefined,
    },
  };
}
