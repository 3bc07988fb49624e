// The facts of an event, a line each, and the work behind a deadline.
import type { CalendarItem } from '@/data/calendar/items';
import type { CalendarEvent } from '@/data/calendar/records';
import { sameClocks } from '@/data/calendar/wall-time';
import type { IconName } from '@/ui/components/marks/icon-paths';

import { reminderLabel } from './reminders';

export interface EventFact {
  icon: IconName;
  text: string;
}

interface Reader {
  ownZone: string;
  /** Empty while it is unknown. */
  calendarName: string;
  name: (userId: string) => string;
}

const ANSWER_WORDS = { yes: 'going', no: 'not going', maybe: 'maybe', pending: 'not answered' };

export function eventDetails(event: CalendarEvent, { ownZone, calendarName, name }: Reader): EventFact[] {
  const { location, rrule, repeat_text, reminders, all_day, time_zone, attendees } = event;
  const elsewhere = !all_day && time_zone !== '' && !sameClocks(time_zone, ownZone);
  const facts: EventFact[] = [
    { icon: 'calendarDays', text: calendarName },
    { icon: 'pin', text: location },
    { icon: 'refresh', text: rrule && (repeat_text || 'Repeats') },
    { icon: 'alert', text: reminders.map(reminderLabel).join(', ') },
    { icon: 'globe', text: elsewhere ? `Set in ${time_zone}` : '' },
    {
      icon: 'users',
      text: attendees.map(({ user_id, rsvp }) => `${name(user_id)} (${ANSWER_WORDS[rsvp]})`).join(', '),
    },
  ];
  return facts.filter(({ text }) => text !== '');
}

export interface LinkedWork {
  kind: 'issue' | 'milestone';
  id: string;
  projectId: string;
  label: string;
}

export const linkedWork = ({ deadline, title }: CalendarItem): LinkedWork[] =>
  deadline ? [{ kind: deadline.source, id: deadline.id, projectId: deadline.project_id, label: title }] : [];
