// Read-only links to a session, for people outside the company. The hub counts their openings and ends them.
import { newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { counted } from '@/lib/counted';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/lib/durations';

export interface GuestLink {
  id: string;
  url: string;
  /** The link works now. */
  active: boolean;
  revoked_at?: string;
  /** Without an end the link works until it is revoked. */
  expires_at?: string;
  views: number;
  last_viewed_at?: string;
}

/**
 * The values go to the hub as they are, in the `expires` field; the labels are for the screen.
 */
export const SHARE_LIFETIMES = [
  { value: 'day', label: 'A day' },
  { value: 'week', label: 'Seven days' },
  { value: 'never', label: 'Until I revoke it' },
] as const;

export type ShareLifetime = (typeof SHARE_LIFETIMES)[number]['value'];
export const DEFAULT_LIFETIME: ShareLifetime = 'day';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/shares': { answer: { shares: GuestLink[] } };
    'POST /threads/{id}/shares': { body: { expires: ShareLifetime }; answer: { url: string } };
    'DELETE /threads/{id}/shares/{share_id}': { answer: void };
  }
}

/**
 * Openings are counted by the hub, so the list is polled to keep the numbers and the state of the
 * links current.
 */
const SHARES_EVERY_MS = 15_000;

export const sessionShareKeys = { list: (id: string) => ['thread-shares', id] } as const;

/**
 * The answer wraps the links in a `shares` field, which is why hubListQuery is given that name.
 */
export const sessionSharesQuery = (id: string) =>
  hubListQuery(sessionShareKeys.list(id), 'shares', () => api.GET('/threads/{id}/shares', pathOf(id)), {
    refetchInterval: SHARES_EVERY_MS,
  });

export const useCreateShare = (id: string) =>
  useChange({
    send: (expires: ShareLifetime) => api.POST('/threads/{id}/shares', { ...pathOf(id), body: { expires } }),
    // The answer to the request holds just a URL, so the new link is looked for in the list, where
    // it has to be active.
    arrival: (client) => newIn(client, sessionSharesQuery(id), ({ active }) => active),
    refresh: [sessionShareKeys.list(id)],
    wait: false,
  });

export const useRevokeShare = (id: string) =>
  useChange({
    // This path has two ids, so its parameters are written out instead of coming from pathOf.
    send: (share_id: string) => api.DELETE('/threads/{id}/shares/{share_id}', { params: { path: { id, share_id } } }),
    refresh: [sessionShareKeys.list(id)],
  });

/**
 * The order of the checks matters: a revoked link is inactive as well and would otherwise read
 * "Expired". Only an active link gets as far as its remaining time.
 */
export function expiryLine({ revoked_at, active, expires_at }: GuestLink, now: number): string {
  if (revoked_at) return 'Revoked';
  if (!active) return 'Expired';
  if (!expires_at) return 'Works until you revoke it';
  // A link that was just made for a day has 24 hours, and not 23.
  const minutes = Math.max(Math.round((Date.parse(expires_at) - now) / MINUTE_MS), 1);
  // The lower bound of 1 above keeps an active link from showing zero or negative minutes, for
  // instance when its end has just passed.
  if (minutes < 60) return `Works for ${counted(minutes, 'more minute')}`;
  // Hours are used up to two days and rounded down: 2879 minutes give 47 hours. From 2880 minutes
  // on the line speaks of days, so the smallest number there is 2.
  if (minutes < 48 * 60) return `Works for ${counted(Math.floor(minutes / 60), 'more hour')}`;
  return `Works for ${counted(Math.round(minutes / 60 / 24), 'more day')}`;
}

export function viewsLine({ views, last_viewed_at }: GuestLink, now: number): string {
  // Both fields are needed for the sentence, so a count without a time is treated like no opening
  // at all.
  if (views === 0 || !last_viewed_at) return 'Not opened yet';
  return `Opened ${views === 1 ? 'once' : `${views} times`}, last ${agoWords(now - Date.parse(last_viewed_at))}`;
}

/**
 * The unit is chosen by the exact span, and only then is the number rounded: 90 minutes are under
 * a day and become 2 hours, while 25 hours become 1 day.
 */
function agoWords(ms: number): string {
  // Also covers a negative span, which arises when the hub's clock is ahead of this device's.
  if (ms < MINUTE_MS) return 'just now';
  if (ms < HOUR_MS) return `${counted(Math.round(ms / MINUTE_MS), 'minute')} ago`;
  return `${ms < DAY_MS ? counted(Math.round(ms / HOUR_MS), 'hour') : counted(Math.round(ms / DAY_MS), 'day')} ago`;
}
