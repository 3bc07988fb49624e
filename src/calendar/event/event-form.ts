// The values of the event form. Its days and times are what calendar and clock show in the form's own zone.
import { addDays, dayOf, dayOr, ownZone, utcMidnight } from '@/data/calendar/days';
import { zoneOf } from '@/data/calendar/moved-series';
import type { CalendarEvent, CalendarRecord } from '@/data/calendar/records';
import { dayAndTime, momentAt, wallOf, wallTime } from '@/data/calendar/wall-time';
import { MINUTE_MS } from '@/lib/durations';

import { movedRule } from './repeats';

export interface EventForm {
  kind: CalendarEvent['kind'];
  /** Empty when there is no calendar to which the person may add. */
  calendarId: string;
  title: string;
  allDay: boolean;
  startDay: string;
  startTime: string;
  /** Whole days are those that it reaches into: see `lastDay`. */
  endDay: string;
  endTime: string;
  zone: string;
  rule: string;
  reminders: number[];
  /** The people who are asked to come, by user id. */
  attendees: string[];
  location: string;
  description: string;
}

interface DayAndTime {
  day: string;
  time: string;
}

export const plus = (day: string, time: string, minutes: number) => dayAndTime(wallOf(day, time) + minutes * MINUTE_MS);

const starting = ({ day, time }: DayAndTime) => ({ startDay: day, startTime: time });
const ending = ({ day, time }: DayAndTime) => ({ endDay: day, endTime: time });

/** Of whole days, midnight still belongs to the day before. */
const pastLastDay = ({ allDay, endTime }: EventForm) => Number(allDay && endTime === '00:00');
export const lastDay = (form: EventForm) => addDays(form.endDay, -pastLastDay(form));
export const withLastDay = (form: EventForm, day: string) => ({ endDay: addDays(day, pastLastDay(form)) });

/**
 * The start that a link asks for. Without a time it is the next full hour, which late in the evening is tomorrow's
 * first.
 */
export function firstStart(asked: Partial<DayAndTime> & { kind: EventForm['kind'] }, now: Date): DayAndTime {
  const day = dayOr(asked.day, now);
  if (asked.time && /^([01]\d|2[0-3]):[0-5]\d$/.test(asked.time)) return { day, time: asked.time };
  const next = plus(day, '00:00', (now.getHours() + 1) * 60);
  // A deadline takes the whole day, and stays on the one that was asked for.
  return asked.kind === 'event' && day === dayOf(now) ? next : { day, time: next.time };
}

const usualAlerts = ({ kind, allDay }: Pick<EventForm, 'kind' | 'allDay'>) =>
  kind === 'deadline' || allDay ? [1440] : [10];

export function newEventForm(given: DayAndTime & Pick<EventForm, 'kind' | 'calendarId' | 'zone'>): EventForm {
  const { day, time, ...rest } = given;
  const deadline = given.kind === 'deadline';
  return {
    ...rest,
    ...starting(given),
    ...ending(plus(day, time, deadline ? 0 : 60)),
    allDay: deadline,
    reminders: usualAlerts({ kind: given.kind, allDay: deadline }),
    title: '',
    rule: '',
    attendees: [],
    location: '',
    description: '',
  };
}

/**
 * The moments between which one event of a series takes place. Without `occurrence` it is the first one. What does not
 * repeat takes place once, and may have moved since somebody saw its `occurrence`.
 */
export function occurrenceSpan(event: CalendarEvent, occurrence?: string) {
  const start = Date.parse((event.rrule && occurrence) || event.start) || 0;
  return { start, end: start + (Date.parse(event.end) - Date.parse(event.start) || 0) };
}

export function formFromEvent(event: CalendarEvent, occurrence?: string): EventForm {
  const span = occurrenceSpan(event, occurrence);
  const start = dayAndTime(wallTime(span.start, zoneOf(event)));
  const end = dayAndTime(wallTime(span.end, zoneOf(event)));
  return {
    kind: event.kind,
    calendarId: event.calendar_id,
    title: event.title,
    allDay: event.all_day,
    ...starting(start),
    // Without "All day" it takes an hour of its last day.
    ...ending(event.all_day ? plus(end.day, end.time, -23 * 60) : end),
    zone: event.time_zone || ownZone(),
    rule: event.rrule,
    reminders: event.reminders,
    attendees: event.attendees.map(({ user_id }) => user_id),
    location: event.location,
    description: event.description,
  };
}

const minutesOf = ({ startDay, startTime, endDay, endTime }: EventForm) =>
  (wallOf(endDay, endTime) - wallOf(startDay, startTime)) / MINUTE_MS;

export const endsTooEarly = (form: EventForm) =>
  form.kind === 'event' && (form.allDay ? lastDay(form) < form.startDay : minutesOf(form) < 0);

/** A deadline takes no time, and what was one gets an hour. An alert that nobody has chosen changes with the kind of entry. */
export function withKind(form: EventForm, change: Partial<Pick<EventForm, 'kind' | 'allDay'>>): EventForm {
  const next = { ...form, ...change };
  const length = next.kind === 'deadline' ? 0 : minutesOf(next) || 60;
  const chosen = form.reminders.join() !== usualAlerts(form).join();
  return {
    ...next,
    ...ending(plus(next.startDay, next.startTime, length)),
    reminders: chosen ? form.reminders : usualAlerts(next),
  };
}

/** The entry keeps its length, and a repeat that was chosen for the old day is chosen for the new one. */
export function withStart(form: EventForm, moved: Partial<DayAndTime>): EventForm {
  const { day = form.startDay, time = form.startTime } = moved;
  const next = { ...form, ...starting({ day, time }), rule: movedRule(form.rule, form.startDay, day) };
  // An end that was set before its start waits for it.
  return endsTooEarly(form) ? next : { ...next, ...ending(plus(day, time, minutesOf(form))) };
}

/** The times in the hub's form. Nothing ends before it starts. */
export function timesOf(form: EventForm) {
  const { kind, allDay, startDay, startTime, endDay, endTime, zone } = form;
  const last = lastDay(form);
  if (allDay) return { start: utcMidnight(startDay), end: utcMidnight(addDays(last < startDay ? startDay : last, 1)) };
  const [from, to] = [wallOf(startDay, startTime), wallOf(endDay, endTime)];
  const start = momentAt(from, zone);
  const length = kind === 'deadline' ? 0 : Math.max(0, to - from);
  const until = momentAt(to, zone);
  // Clocks may leave out the hour that was chosen. The event takes the next one then.
  const end = length > 0 && until > start ? until : start + length;
  return { start: new Date(start).toISOString(), end: new Date(end).toISOString() };
}

/** The person's default calendar comes first. */
export const addableCalendars = (calendars: CalendarRecord[]) =>
  calendars.filter(({ can_add }) => can_add).sort((a, b) => Number(b.is_default) - Number(a.is_default));
