// The links with which people outside the company read a session.
import type { ShareLifetime } from '@/data/sessions/guest-links';
import { DAY_MS } from '@/lib/durations';

import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { byId, HubError } from '../hub-error';
import { threadIn } from './sessions';

/**
 * A lifetime of null stands for a link without an end, whereas a key that is not in this table
 * gives undefined. The POST call relies on that difference.
 */
const DAYS: Record<ShareLifetime, number | null> = { day: 1, week: 7, never: null };

const linksOf = (company: Company, id: string) => company.guestLinks.get(threadIn(company, id).id) ?? [];

export const guestLinkCalls: MemberCalls = {
  'GET /threads/{id}/shares': ({ company, path, hub }) => ({
    shares: linksOf(company, path.id).map((link) => ({
      ...link,
      active: !link.revoked_at && !(link.expires_at && new Date(link.expires_at) <= hub.now()),
    })),
  }),

  'POST /threads/{id}/shares': ({ company, path, body, hub, request }) => {
    const days = DAYS[body?.expires];
    // The test is for undefined and not for a falsy value, because null is the valid answer for
    // "never".
    if (days === undefined) throw new HubError(422, 'bad_lifetime', 'A link works for a day, a week or for good.');
    const link = {
      id: `link-${crypto.randomUUID()}`,
      url: new URL(`/shared/${crypto.randomUUID().replaceAll('-', '')}`, request.url).href,
      expires_at: days === null ? undefined : new Date(hub.now().getTime() + days * DAY_MS).toISOString(),
      views: 0,
    };
    // The newest link goes first. A new array is stored because linksOf may have returned a fresh
    // empty one that is not in the map yet.
    company.guestLinks.set(path.id, [link, ...linksOf(company, path.id)]);
    return { url: link.url };
  },

  'DELETE /threads/{id}/shares/{share_id}': ({ company, path, hub }) => {
    const link = byId(linksOf(company, path.id), path.share_id, 'link');
    // A second DELETE keeps the first time. The link stays in the list and is shown as inactive.
    link.revoked_at ??= hub.now().toISOString();
  },
};
