/*
 * Collects the minutes that a user's devices report, one list per user with one entry per time.
 */
import type {} from '@/shell/presence/records';

import type { MemberCalls } from '../calls';
import { HubError, requireTexts } from '../hub-error';

export const presenceCalls: MemberCalls = {
  'POST /presence': ({ company, userId, body }) => {
    requireTexts(body, 'client', 'device');
    // One unreadable time refuses the whole report before anything is stored. An empty list is
    // fine and changes nothing.
    if (!Array.isArray(body.minutes) || body.minutes.some(({ at }) => Number.isNaN(Date.parse(at)))) {
      throw new HubError(422, 'bad_minutes', 'A report has minutes, each with its time.');
    }
    // A minute that comes again takes the place of the old one.
    const minutes = new Map((company.presence[userId] ?? []).map((minute) => [minute.at, minute]));
    // Times are compared as text, so the same moment written in two ways makes two entries. Within
    // one report the last entry for a time wins.
    for (const minute of body.minutes) minutes.set(minute.at, minute);
    company.presence[userId] = [...minutes.values()];
  },
};
