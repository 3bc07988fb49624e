/*
 * Lists the company's notes, each with whether the caller has yet to see it, and marks them seen.
 */
import type { MemberCalls } from '../calls';

export const whatsNewCalls: MemberCalls = {
  'GET /whats-new': ({ company, userId }) => ({
    notes: company.whatsNew.map(({ seenBy, ...note }) => ({ ...note, unseen: !seenBy.includes(userId) })),
  }),
  'POST /whats-new/seen': ({ company, userId }) => {
    for (const { seenBy } of company.whatsNew) seenBy.push(userId);
  },
};
