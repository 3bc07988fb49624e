// Everything that stands on the calendar as one list of entries, made from the hub's answer for a range of days.
import { byLocale } from '@/lib/by-locale';

import { addDays, dateOf, dayOf, utcDay } from './days';
import { linkBadge, linkTitle } from './links';
import type {
  CalendarDeadline,
  CalendarEvent,
  CalendarOccurrence,
  CalendarRange,
  EventLink,
  Holiday,
  TimeOff,
} from './records';

export interface CalendarItem {
  key: string;
  kind: 'holiday' | 'timeoff' | 'deadline' | 'event';
  title: string;
  /** A colour's name: the calendar's own, "invite", "deadline", "milestone", "off" or "holiday". */
  tone: string;

  allDay: boolean;
  start: Date;
  /** For whole days: the midnight after the last one. */
  end: Date;
  firstDay: string;
  /** The last day of the entry. */
  lastDay: string;

  /** One of a series. */
  recurring: boolean;
  canMove: boolean;
  /** An invitation without an answer, or time off that nobody has approved yet. */
  pending: boolean;
  done: boolean;
  /** It is a deadline, the hub's own or one entered as an event. */
  flag: boolean;

  /** The record from which the entry was made. */
  event?: CalendarEvent;
  deadline?: CalendarDeadline;
  timeOff?: TimeOff;
  holiday?: Holiday;

  /** For an event: its start as the hub wrote it, by which one event of a series is named. */
  occurrence?: string;
  /** For a deadline that was entered as an event: what is due. */
  link?: EventLink;
  /** A short mark of the link. */
  badge?: string;
}

interface Viewer {
  /** The person's member id, once it is known. */
  me: string | undefined;
  name: (userId: string) => string;
}

export function buildItems(answer: CalendarRange | undefined, { me, name }: Viewer): CalendarItem[] {
  if (!answer) return [];
  const calendars = new Map(answer.calendars.map((calendar) => [calendar.id, calendar]));
  const events = new Map(answer.events.map((event) => [event.id, event]));

  const fromEvents = answer.occurrences.flatMap((occurrence) => {
    const event = events.get(occurrence.event_id);
    if (!event) return [];
    const calendar = calendars.get(event.calendar_id);
    const rsvp = event.attendees.find(({ user_id }) => user_id === me)?.rsvp;
    if (calendar?.hidden || (event.invited && rsvp === 'no')) return [];
    const tone = calendar?.colour ?? 'invite';
    return eventItem(event, occurrence, { tone, pending: rsvp === 'pending' });
  });

  return [
    ...fromEvents,
    ...answer.deadlines.map(deadlineItem),
    ...answer.time_off.flatMap((timeOff) => {
      const mine = timeOff.user_id === me;
      // What has come to nothing concerns only the person who asked for it.
      if (NOT_OFF.has(timeOff.status) && !mine) return [];
      return timeOffItem(timeOff, mine ? 'You' : name(timeOff.user_id));
    }),
    ...answer.holidays.map(holidayItem),
  ];
}

const PLAIN = { recurring: false, canMove: false, pending: false, done: false, flag: false };

function eventItem(
  event: CalendarEvent,
  { start, end, recurring }: CalendarOccurrence,
  look: Pick<CalendarItem, 'tone' | 'pending'>,
): CalendarItem {
  const link = (event.kind === 'deadline' && event.link) || undefined;
  const titledByMilestone = !event.title && link?.source === 'milestone';
  return {
    ...PLAIN,
    ...look,
    key: `e:${event.id}:${start}`,
    kind: 'event',
    title: event.title || (link ? linkTitle(link) : 'Deadline'),
    ...(event.all_day ? wholeDays(utcDay(start), utcDay(end)) : hours(new Date(start), new Date(end))),
    recurring,
    canMove: event.can_edit,
    flag: event.kind === 'deadline',
    event,
    occurrence: start,
    link,
    badge: titledByMilestone ? undefined : linkBadge(link),
  };
}

function deadlineItem(deadline: CalendarDeadline): CalendarItem {
  const { source, id, ref, title, day, can_move, done } = deadline;
  return {
    ...PLAIN,
    key: `d:${source}:${id}`,
    kind: 'deadline',
    title: source === 'issue' ? `${ref} ${title}` : title,
    tone: source === 'milestone' ? 'milestone' : 'deadline',
    ...wholeDays(day, addDays(day, 1)),
    canMove: can_move,
    done,
    flag: true,
    deadline,
  };
}

const NOT_OFF = new Map<TimeOff['status'], string>([
  ['declined', 'Declined: time off'],
  ['cancelled', 'Cancelled: time off'],
]);

/** Nothing of it is left to do or to know. */
export const isSettled = ({ done, timeOff }: CalendarItem) => done || (timeOff && NOT_OFF.has(timeOff.status));

const timeOffItem = (timeOff: TimeOff, who: string): CalendarItem => ({
  ...PLAIN,
  key: `t:${timeOff.id}`,
  kind: 'timeoff',
  title: NOT_OFF.get(timeOff.status) ?? `${who}: ${timeOff.kind === 'sick' ? 'sick' : 'off'}`,
  tone: 'off',
  ...wholeDays(timeOff.start, addDays(timeOff.end, 1)),
  pending: timeOff.status === 'pending',
  timeOff,
});

const holidayItem = (holiday: Holiday): CalendarItem => ({
  ...PLAIN,
  key: `h:${holiday.day}:${holiday.name}`,
  kind: 'holiday',
  title: holiday.name,
  tone: 'holiday',
  ...wholeDays(holiday.day, addDays(holiday.day, 1)),
  holiday,
});

/** `endDay` is the day after the last. */
const wholeDays = (firstDay: string, endDay: string) => ({
  allDay: true,
  start: dateOf(firstDay),
  end: dateOf(endDay),
  firstDay,
  lastDay: addDays(endDay, -1),
});

function hours(start: Date, end: Date) {
  // An entry that ends at midnight does not reach into the next day.
  const last = end > start ? new Date(end.getTime() - 1) : end;
  return { allDay: false, start, end, firstDay: dayOf(start), lastDay: dayOf(last) };
}

// The entries of a day

const KIND_ORDER: CalendarItem['kind'][] = ['holiday', 'timeoff', 'deadline', 'event'];

const covers = ({ firstDay, lastDay }: CalendarItem, day: string) => firstDay <= day && day <= lastDay;

export const allDayOn = (items: CalendarItem[], day: string) =>
  items
    .filter((item) => item.allDay && covers(item, day))
    .sort(
      (a, b) =>
        KIND_ORDER.indexOf(a.kind) - KIND_ORDER.indexOf(b.kind) ||
        a.start.getTime() - b.start.getTime() ||
        byLocale(a.title, b.title),
    );

export const timedOn = (items: CalendarItem[], day: string) =>
  items.filter((item) => !item.allDay && covers(item, day)).sort((a, b) => a.start.getTime() - b.start.getTime());

export const itemsOn = (items: CalendarItem[], day: string) => [...allDayOn(items, day), ...timedOn(items, day)];
