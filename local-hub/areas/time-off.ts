/*
 * Takes requests for time off and the decisions on them, and announces every change to the
 * company's calendar. The rights to decide and to cancel are worked out for each visitor from
 * role, ownership and status, and the decision route checks the same flags that the visitor is
 * shown.
 */
import type { TimeOff, TimeOffRequest } from '@/data/calendar/records';

import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, HubError, requireTexts } from '../hub-error';
import { isAdmin } from './people';

/**
 * What is stored. The two flags are left out because they differ from one visitor to the next.
 */
type HubTimeOff = Omit<TimeOff, 'can_decide' | 'can_cancel'>;

export function shownTimeOff(visit: Visitor, off: HubTimeOff): TimeOff {
  const admin = isAdmin(visit);
  // A pending request can be decided by an admin and cancelled by its owner or an admin. An
  // approved one can only be cancelled, and after that or a decline nothing more can be done.
  return {
    ...off,
    can_decide: admin && off.status === 'pending',
    can_cancel: (admin || off.user_id === visit.userId) && ['pending', 'approved'].includes(off.status),
  };
}

export function tellCalendar({ hub, company }: MemberVisit, id: string) {
  hub.announce(company, { type: 'calendar.changed', data: { id } });
}

/**
 * Does not check that the texts are there; a caller has to do that first, as the route below does.
 */
export function requestTimeOff(visit: MemberVisit, { kind, start, end, note }: TimeOffRequest): TimeOff {
  // A single day off, with the same start and end, is allowed.
  if (end < start) throw new HubError(422, 'bad_range', 'The last day is before the first.');
  const off: HubTimeOff = {
    id: crypto.randomUUID(),
    user_id: visit.userId,
    kind,
    start,
    end,
    note,
    status: 'pending',
    decision_note: '',
  };
  visit.company.timeOff.push(off);
  tellCalendar(visit, off.id);
  return shownTimeOff(visit, off);
}

const ANSWERS = { approve: 'approved', decline: 'declined', cancel: 'cancelled' } as const;

export const timeOffCalls: MemberCalls = {
  'POST /time-off': (visit) => {
    requireTexts(visit.body, 'kind', 'start', 'end');
    return requestTimeOff(visit, visit.body);
  },

  'POST /time-off/{id}/decision': (visit) => {
    requireTexts(visit.body, 'decision');
    const { decision, note = '' } = visit.body;
    const off = byId(visit.company.timeOff, visit.path.id, 'time off');
    const { can_cancel, can_decide } = shownTimeOff(visit, off);
    // An approved request cannot be declined any more, even by an admin, as can_decide holds only
    // while it is pending.
    if (decision === 'cancel' ? !can_cancel : !can_decide) {
      throw new HubError(403, 'not_allowed', 'This is not yours to decide.');
    }
    // Changed in place, so the stored record has the new status before the calendar is announced.
    // A missing note empties the old one.
    Object.assign(off, { status: ANSWERS[decision], decision_note: note });
    tellCalendar(visit, off.id);
    return shownTimeOff(visit, off);
  },
};
