import { movedSeries } from '@/data/calendar/moved-series';
import type { CalendarEvent, EventChange, EditScope, NewEvent } from '@/data/calendar/records';

import type { EventForm } from './event-form';
import { timesOf } from './event-form';

export const createBody = (form: EventForm): NewEvent => ({
  calendar_id: form.calendarId,
  kind: form.kind,
  title: form.title,
  all_day: form.allDay,
  ...timesOf(form),
  time_zone: form.zone,
  rrule: form.rule,
  reminders: form.reminders,
  location: form.location,
  description: form.description,
  attendee_ids: form.attendees,
});

const PLAIN_FIELDS = [
  'calendar_id',
  'kind',
  'title',
  'location',
  'description',
  'time_zone',
  'all_day',
  'rrule',
] as const;

const inOrder = (ids: string[]) => [...ids].sort().join();

/** Only what the person changed. `initial` is the form as it was made from the event. */
export function updateBody(
  initial: EventForm,
  form: EventForm,
  event: CalendarEvent,
  occurrence: string | undefined,
  scope: EditScope,
): EventChange {
  const before = createBody(initial);
  const after = createBody(form);
  const changed: (keyof NewEvent)[] = PLAIN_FIELDS.filter((field) => before[field] !== after[field]);
  if (before.reminders.join() !== after.reminders.join()) changed.push('reminders');
  if (inOrder(before.attendee_ids) !== inOrder(after.attendee_ids)) changed.push('attendee_ids');

  // A single event of a series has no rule of its own.
  const sent = changed.filter((field) => field !== 'rrule' || scope !== 'this');
  const body: EventChange = { scope, ...Object.fromEntries(sent.map((field) => [field, after[field]])) };
  const repeats = event.rrule !== '';
  if (repeats && scope !== 'all' && occurrence) body.occurrence_start = occurrence;

  const { start, end } = after;
  const isWholeSeries = repeats && scope === 'all';
  const sameTimes = start === before.start && end === before.end && after.all_day === before.all_day;
  // A new rule was chosen for the day of this event, and the first one may not go by it.
  if (sameTimes && !(isWholeSeries && body.rrule !== undefined)) return body;
  return { ...body, ...(isWholeSeries ? movedSeries(event, before.start, after) : { start, end }) };
}
