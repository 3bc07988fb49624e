import { movedSeries } from '@/data/calendar/moved-series';
import type { CalendarEvent, EventChange, EditScope, NewEvent } from '@/data/calendar/records';
import { switched, toggled } from '@/lib/toggled';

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

/** Only what the person changed since `initial`. The `event` is as it was then, but for its people: those are of now. */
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
  // The hub takes only the whole list, and somebody else may have invited more people since.
  const people = form.attendees.reduce(toggled<string>, initial.attendees);
  const now = event.attendees.map(({ user_id }) => user_id);
  after.attendee_ids = people.reduce((ids, id) => switched(ids, id, form.attendees.includes(id)), now);
  if (people.length > 0) changed.push('attendee_ids');

  // A single event of a series has no rule of its own.
  const sent = changed.filter((field) => field !== 'rrule' || scope !== 'this');
  const body: EventChange = { scope, ...Object.fromEntries(sent.map((field) => [field, after[field]])) };
  const repeats = event.rrule !== '';
  if (repeats && scope !== 'all' && occurrence) body.occurrence_start = occurrence;

  const { start, end } = after;
  const isWholeSeries = repeats && scope === 'all';
  const sameTimes = start === before.start && end === before.end && after.all_day === before.all_day;
  // A new rule was chosen for the day of this event, and the first one may not go by it. Nor need the clocks of a new zone
  // have agreed with the old ones on that day, though they do on this one.
  const isSetAnew = body.rrule !== undefined || body.time_zone !== undefined;
  if (sameTimes && !(isWholeSeries && isSetAnew)) return body;
  return { ...body, ...(isWholeSeries ? movedSeries(event, before.start, after) : { start, end }) };
}
