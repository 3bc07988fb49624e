/*
 * Puts together what a company's plan offers and how much of it is in use. Usage is counted from
 * the current records at each call, while the limits come from the offer.
 */
import type { MemberCalls } from '../calls';
import { MODULES, PLANS } from '../sample/company-plan';

export const companyPlanCalls: MemberCalls = {
  'GET /company-plan': ({ company: { plan, members, projects, machines } }) => {
    const { offer, storage, changes, suspension } = plan;
    // A key that the offer does not limit gets an undefined limit.
    const limit = (key: string, label: string, used: number) => ({
      key,
      label,
      used,
      limit: offer.limits.find((one) => one.key === key)?.value,
      overridden: false,
    });
    return {
      plan: offer,
      plans: PLANS,
      limits: [
        limit('people', 'People', members.filter(({ kind }) => kind === 'person').length),
        limit('projects', 'Projects', projects.length),
        limit('devices', 'Devices', machines.length),
        { ...limit('storage_bytes', 'Storage', 0), ...storage },
      ],
      modules: MODULES.map((module) => ({ ...module, on: offer.modules.includes(module.key) })),
      changes,
      suspended: suspension !== undefined,
      suspended_reason: suspension?.reason ?? '',
      suspended_at: suspension?.at ?? '',
      contact: 'mailto:hello@orvane.example',
    };
  },
};
