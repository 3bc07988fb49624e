/*
 * Shows a visitor their notices and lets them mark these as read or mute them. Each call works on
 * the visitor's own notices alone, and both changes end with an announcement, so that the person's
 * other screens can follow.
 */
import type { HubNotice, Notices } from '@/data/notices/records';

import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId } from '../hub-error';

const mine = ({ company, userId }: Visitor) => company.notices.filter(({ ownerId }) => ownerId === userId);

/**
 * Notices are owned by userId, but the listeners of an announcement are picked by person.id.
 */
const tell = ({ hub, company, person }: MemberVisit) =>
  hub.announce(company, { type: 'notice.changed' }, (id) => id === person.id);

export const noticeCalls: MemberCalls = {
  'GET /notices': (visit): Notices => {
    const history = visit.query.get('history') === 'true';
    const shown = mine(visit).filter(({ resolved_at }) => history || !resolved_at);
    // The unread count leaves resolved notices out even when the history is asked for, so it can
    // be lower than the unread ones in the list.
    return {
      notices: shown.map(({ ownerId: _, ...notice }) => notice),
      unread: mine(visit).filter(({ read_at, resolved_at }) => !read_at && !resolved_at).length,
    };
  },

  'POST /notices/read': (visit) => {
    // A notice that was read before keeps its first time.
    for (const notice of mine(visit)) notice.read_at ??= visit.hub.now().toISOString();
    tell(visit);
  },

  'PATCH /notices/{id}': (visit) => {
    const { body, hub, path } = visit;
    const notice: HubNotice = byId(mine(visit), path.id, 'notice');
    // The mere presence of “read” decides: a body that has it changes nothing about muting, and
    // false makes the notice unread again.
    if ('read' in body) notice.read_at = body.read ? hub.now().toISOString() : undefined;
    else {
      // Each muting replaces the one before. A mute that is neither “clears” nor “until” empties
      // both fields and so ends the muting.
      notice.muted_until_clears = body.mute === 'clears' || undefined;
      notice.muted_until = body.mute === 'until' ? body.muted_until : undefined;
    }
    tell(visit);
  },
};
