/*
 * Lists the links between a company's computers and lets an owner at either end remove one. Names,
 * expiry and the right to remove are worked out at each call and not stored.
 */
import type { DeviceLink } from '@/data/devices/records';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, HubError } from '../hub-error';

/** Leaves out the links of computers that are gone. */
function linksOf({ hub, company, person }: MemberVisit): DeviceLink[] {
  return company.deviceLinks.flatMap((link) => {
    const from = company.machines.find(({ id }) => id === link.from_id);
    const to = company.machines.find(({ id }) => id === link.to_id);
    if (!from || !to) return [];
    return {
      ...link,
      from_name: from.name,
      to_name: to.name,
      expired: new Date(link.expires_at) <= hub.now(),
      can_revoke: [from, to].some(({ ownerId }) => ownerId === person.id),
    };
  });
}

export const deviceLinkCalls: MemberCalls = {
  'GET /device-links': (visit) => ({ links: linksOf(visit) }),

  'DELETE /device-links/{id}': (visit) => {
    const { company, hub, path } = visit;
    // Searches the list as it is shown, so a link whose computer is gone cannot be found here
    // either.
    const { id, can_revoke } = byId(linksOf(visit), path.id, 'link');
    if (!can_revoke) throw new HubError(403, 'not_allowed', 'Neither of these computers is yours.');
    company.deviceLinks = company.deviceLinks.filter((link) => link.id !== id);
    hub.announce(company, { type: 'device_links.changed', data: { id } });
  },
};
