/*
 * Serves calendars, their events, and the deadlines, time off and holidays shown beside them.
 * Reading starts from the calendars the person may see, goes on to their events and those with an
 * invitation, and works out the occurrences of each for the range asked. Writing passes through
 * change, which checks the new values before it touches the event, and then tellCalendar is
 * called. A repeating event is stored once; skipped and until record where its series departs from
 * the rule.
 */
import type {
  CalendarDeadline,
  CalendarEvent,
  CalendarOccurrence,
  CalendarRecord,
  EventChange,
  EventLink,
  NewEvent,
} from '@/data/calendar/records';
import { momentAt, wallTime } from '@/data/calendar/wall-time';
import type { MessageCard, MessageRef } from '@/data/chat/records';
import { DAY_MS } from '@/lib/durations';

import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import { readWords } from '../quick-words';
import { repeatText, wallTimes } from '../recurrence';
import type { HubCalendar, HubEvent } from '../sample/calendar';
import { openIssue } from './issues';
import { canOpen } from './projects';
import { requestTimeOff, shownTimeOff, tellCalendar } from './time-off';

const projectOf = ({ company }: Visitor, id?: string) => company.projects.find((project) => project.id === id);

// Calendars

function isVisible(visit: Visitor, { owner, project_id }: HubCalendar): boolean {
  // An owner decides alone: a personal calendar is for that person only. Otherwise the project
  // decides, and a calendar without one is open to the whole company.
  const project = projectOf(visit, project_id);
  return owner ? owner === visit.userId : !project || canOpen(project, visit.userId);
}

function canAdd(visit: Visitor, { owner, project_id }: HubCalendar): boolean {
  if (owner) return owner === visit.userId;
  const project = projectOf(visit, project_id);
  const { role } = byId(visit.company.members, visit.userId, 'member');
  // Stricter than seeing: a project calendar takes events from the project's members only, and a
  // company calendar from all roles but these three.
  return project ? project.memberIds.includes(visit.userId) : !['viewer', 'guest', 'billing'].includes(role);
}

const calendarsOf = (visit: Visitor) => visit.company.calendars.filter((calendar) => isVisible(visit, calendar));

function shownCalendar(visit: Visitor, calendar: HubCalendar): CalendarRecord {
  const { id, name, kind, owner, project_id } = calendar;
  const project_key = projectOf(visit, project_id)?.key;
  return { id, name, kind, project_key, can_add: canAdd(visit, calendar), is_default: owner !== undefined };
}

// Events

const isInvited = ({ userId }: Visitor, { attendees }: HubEvent) => attendees.some(({ user_id }) => user_id === userId);

/**
 * Whoever may add to a calendar may also change the events others put there. Being invited is not
 * enough.
 */
function canEdit(visit: Visitor, { organiser, calendar_id }: HubEvent) {
  return organiser === visit.userId || calendarsOf(visit).some((one) => one.id === calendar_id && canAdd(visit, one));
}

const eventsOf = (visit: Visitor) => {
  // An invitation shows an event even if its calendar is hidden from the person, so both ways in
  // are joined here.
  const visible = new Set(calendarsOf(visit).map(({ id }) => id));
  return visit.company.events.filter((event) => visible.has(event.calendar_id) || isInvited(visit, event));
};

const openEvent = (visit: Visitor, id: string) => byId(eventsOf(visit), id, 'event');

function editableEvent(visit: Visitor, id: string): HubEvent {
  const event = openEvent(visit, id);
  if (!canEdit(visit, event)) throw new HubError(403, 'not_allowed', 'Only its organiser can change this event.');
  return event;
}

function shownLink(visit: Visitor, { source, id }: Pick<EventLink, 'source' | 'id'>): EventLink {
  const { issues, milestones } = visit.company;
  const issue = source === 'issue' ? issues.find((one) => one.id === id) : undefined;
  const milestone = source === 'milestone' ? milestones.find((one) => one.id === id) : undefined;
  const project = projectOf(visit, (issue ?? milestone)?.project_id);
  // A link to something the person may not open keeps its source and id but gives away no title,
  // ref or state. A target that no longer exists looks the same.
  if (!project || !canOpen(project, visit.userId)) return { source, id, visible: false };
  const title = issue?.title ?? milestone?.name;
  return {
    source,
    id,
    visible: true,
    title,
    ref: issue?.ref,
    project_key: project.key,
    state: (issue ?? milestone)?.state,
  };
}

function shownEvent(visit: Visitor, event: HubEvent): CalendarEvent {
  // The organiser, skipped and until stay behind; the app gets what it needs of them as invited,
  // can_edit and the occurrences.
  const { organiser, skipped: _, until: __, link, ...shown } = event;
  return {
    ...shown,
    repeat_text: repeatText(event.rrule),
    invited: isInvited(visit, event) && organiser !== visit.userId,
    can_edit: canEdit(visit, event),
    link: link ? shownLink(visit, link) : null,
  };
}

/** What a chat message shows of an event that it names. */
export function eventCard(visit: Visitor, ref: MessageRef): MessageCard {
  const event = eventsOf(visit).find(({ id }) => id === ref.id);
  // A missing event and one the person may not see give the same card.
  return event ? { ...ref, access: true, title: event.title } : { ...ref, access: false };
}

interface Range {
  from: number;
  to: number;
}

/**
 * The range includes its start but not its end. For 0 to 10, an event from 10 to 12 is out, and so
 * is one from -2 to 0. The last test keeps an event without length that lies exactly at 0, which
 * end > from alone would lose.
 */
const overlaps = ({ from, to }: Range, start: number, end: number) => start < to && (end > from || start >= from);

function occurrencesIn(range: Range, event: HubEvent): CalendarOccurrence[] {
  // Whole days are counted in UTC, since change accepts them only at midnight UTC.
  const zone = event.all_day ? 'UTC' : event.time_zone;
  const length = Date.parse(event.end) - Date.parse(event.start);
  // A series that was cut at until goes no further, however late the range ends.
  const end = Math.min(range.to, event.until ? Date.parse(event.until) : Infinity);
  // The rule is repeated on the wall clock and each time is then turned into a moment, so a
  // meeting at 09:00 in Berlin stays at 09:00 though it is 08:00 UTC in winter and 07:00 in
  // summer. Counting begins at the start of the series, not of the range, and the overlap test
  // drops what is too early.
  return wallTimes(event.rrule, wallTime(Date.parse(event.start), zone), wallTime(end, zone)).flatMap((wall) => {
    const at = momentAt(wall, zone);
    const start = new Date(at).toISOString();
    // skipped holds the same ISO text that toISOString gives, so plain text comparison finds a
    // skipped occurrence.
    if (!overlaps(range, at, at + length) || event.skipped.includes(start)) return [];
    return { event_id: event.id, start, end: new Date(at + length).toISOString(), recurring: event.rrule !== '' };
  });
}

function deadlinesIn(visit: Visitor): CalendarDeadline[] {
  const { issues, milestones, issueDays } = visit.company;
  // Gives undefined for a project the person may not open, and the lists below then leave out its
  // work.
  const shown = (project_id: string) => {
    const project = projectOf(visit, project_id);
    if (!project || !canOpen(project, visit.userId)) return undefined;
    return { project_id, project_key: project.key, can_move: project.memberIds.includes(visit.userId) };
  };
  return [
    ...issues.flatMap(({ id, ref, title, state, project_id }) => {
      // The day of an issue is kept apart from the issue, by its id. Issues without a day are no
      // deadlines.
      const day = issueDays[id];
      const project = shown(project_id);
      const done = state === 'done' || state === 'cancelled';
      return day && project ? { source: 'issue' as const, id, ref, title, day, done, ...project } : [];
    }),
    ...milestones.flatMap(({ id, name, state, target_date: day, project_id }) => {
      const project = shown(project_id);
      const work = { source: 'milestone' as const, id, ref: '', title: name, done: state === 'closed' };
      return day && project ? { ...work, day, ...project } : [];
    }),
  ];
}

function change(visit: MemberVisit, event: HubEvent, body: EventChange) {
  // scope and occurrence_start say how to apply the change and are taken out, so that they never
  // land on the event.
  const { scope: _, occurrence_start: __, attendee_ids, link, ...fields } = body;
  if (fields.calendar_id) {
    const calendar = byId(calendarsOf(visit), fields.calendar_id, 'calendar');
    if (!canAdd(visit, calendar)) throw new HubError(403, 'not_allowed', 'You can only look at this calendar.');
  }
  // The stored event is merged with the new fields first, so setting only all_day is still checked
  // against the times already there.
  const { all_day, start, end } = { ...event, ...fields };
  // A time that cannot be parsed gives NaN, which is not 0 either, and is refused as well.
  if (all_day && [start, end].some((time) => Date.parse(time) % DAY_MS !== 0)) {
    throw new HubError(422, 'bad_time', 'What takes whole days starts and ends at midnight UTC.');
  }
  // Comes after the checks, so a refusal above leaves the event's fields as they were.
  Object.assign(event, fields);
  event.attendees =
    attendee_ids?.map((user_id) => {
      // Somebody who was already invited keeps their reply; only new people start as pending.
      // Without attendee_ids the list stays as it is.
      const old = event.attendees.find((one) => one.user_id === user_id);
      return old ?? { user_id, rsvp: 'pending' };
    }) ?? event.attendees;
  // No link in the body leaves the old one alone; removing it takes a link whose source is none.
  if (link) event.link = link.source === 'none' ? undefined : link;
}

function addEvent(visit: MemberVisit, body: NewEvent): HubEvent {
  requireTexts(body, 'calendar_id', 'start', 'end');
  // Has only what the body does not supply, hence the cast. change fills in the rest and must run
  // before the event is stored, so that a refused one never reaches the list.
  const event = { id: crypto.randomUUID(), organiser: visit.userId, attendees: [], skipped: [] } as unknown as HubEvent;
  change(visit, event, body);
  visit.company.events.push(event);
  tellCalendar(visit, event.id);
  return event;
}

/** Takes one event out of its series, or it and all after it. */
function takeOut(event: HubEvent, { scope, occurrence_start }: Pick<EventChange, 'scope' | 'occurrence_start'>) {
  // Brings the time to the form in which occurrencesIn compares it: 09:00+02:00 becomes
  // 07:00:00.000Z. Without an occurrence, the first of the series is meant.
  const start = new Date(occurrence_start ?? event.start).toISOString();
  if (scope === 'following') event.until = start;
  else event.skipped.push(start);
  return start;
}

export const calendarCalls: MemberCalls = {
  'GET /calendars': (visit) => ({ calendars: calendarsOf(visit).map((calendar) => shownCalendar(visit, calendar)) }),

  'GET /calendar/settings': () => ({ approval_needed: true }),

  'GET /calendar': (visit) => {
    const { company, userId, query } = visit;
    const range = { from: Date.parse(query.get('from') ?? ''), to: Date.parse(query.get('to') ?? '') };
    // Written as a negation so that a missing or unreadable date fails too: it parses to NaN, and
    // any comparison with NaN is false.
    if (!(range.from < range.to)) throw new HubError(422, 'bad_range', 'A range goes from one moment to a later one.');
    // The last day counts in full, hence the added day. For a range from the 3rd to the 4th at
    // midnight UTC, a deadline on the 3rd is in and one on the 2nd, which ends just as the range
    // starts, is out.
    const covers = (first: string, last: string) => overlaps(range, Date.parse(first), Date.parse(last) + DAY_MS);
    const occurrences = eventsOf(visit).flatMap((event) => occurrencesIn(range, event));
    // A series can occur many times in the range, but its event is sent once.
    const shown = new Set(occurrences.map(({ event_id }) => event_id));
    return {
      calendars: calendarsOf(visit).map(({ id, colour, hiddenFor }) => ({
        id,
        colour,
        hidden: hiddenFor.includes(userId),
      })),
      events: company.events.filter(({ id }) => shown.has(id)).map((event) => shownEvent(visit, event)),
      occurrences,
      deadlines: deadlinesIn(visit).filter(({ day }) => covers(day, day)),
      time_off: company.timeOff.filter(({ start, end }) => covers(start, end)).map((off) => shownTimeOff(visit, off)),
      holidays: company.holidays.filter(({ day }) => covers(day, day)),
    };
  },

  'POST /calendar/quick': (visit) => {
    const { body, hub } = visit;
    requireTexts(body, 'text', 'time_zone');
    const { title, parts, rule, start, end, allDay, timeOff } = readWords(body.text, body.time_zone, hub.now());
    const draft = { title, parts };
    // A preview returns before anything is stored or asked for.
    if (body.preview) return { draft, time_off: timeOff };
    if (timeOff) return { draft, time_off: requestTimeOff(visit, timeOff) };
    const calendars = calendarsOf(visit).filter((calendar) => canAdd(visit, calendar));
    // Without a chosen calendar, the event goes to the first one that the person can add to and
    // that is not a project's.
    addEvent(visit, {
      calendar_id: body.calendar_id ?? find(calendars, ({ kind }) => kind !== 'project', 'calendar').id,
      kind: 'event',
      title,
      all_day: allDay,
      start: start.toISOString(),
      end: end.toISOString(),
      time_zone: body.time_zone,
      rrule: rule,
      reminders: [],
      location: '',
      description: '',
      attendee_ids: [],
    });
    return { draft };
  },

  'POST /calendar/events': (visit) => shownEvent(visit, addEvent(visit, visit.body)),

  'GET /calendar/events/{id}': (visit) => shownEvent(visit, openEvent(visit, visit.path.id)),

  'PATCH /calendar/events/{id}': (visit) => {
    const { company, body } = visit;
    let event = editableEvent(visit, visit.path.id);
    // Splits a series. For a weekly one and its third Monday, “this” skips that day and makes a
    // single event there; “following” ends the old series there and starts a new one with the same
    // rule. Without either scope, the change applies to the event as a whole.
    if (event.rrule && (body.scope === 'this' || body.scope === 'following')) {
      const start = takeOut(event, body);
      // The length comes from the first occurrence, so the new event lasts as long as the old one
      // until the body says otherwise.
      const length = Date.parse(event.end) - Date.parse(event.start);
      const end = new Date(Date.parse(start) + length).toISOString();
      const rrule = body.scope === 'this' ? '' : event.rrule;
      // A fresh skipped list is needed, as the spread would share the old array and takeOut pushes
      // onto it.
      event = { ...event, id: crypto.randomUUID(), start, end, rrule, skipped: [], until: undefined };
      company.events.push(event);
    }
    change(visit, event, body);
    tellCalendar(visit, event.id);
    return shownEvent(visit, event);
  },

  'DELETE /calendar/events/{id}': (visit) => {
    const { company, query } = visit;
    const event = editableEvent(visit, visit.path.id);
    const scope = query.get('scope') as EventChange['scope'] | null;
    if (event.rrule && (scope === 'this' || scope === 'following')) {
      takeOut(event, { scope, occurrence_start: query.get('occurrence_start') ?? undefined });
    } else {
      // Reached for a single event, and for a series when no narrower scope is given: the whole
      // event goes.
      company.events = company.events.filter((one) => one !== event);
    }
    tellCalendar(visit, event.id);
  },

  'PUT /calendar/events/{id}/rsvp': (visit) => {
    requireTexts(visit.body, 'rsvp');
    const event = openEvent(visit, visit.path.id);
    // Only the check matters here: seeing an event through its calendar does not make one invited.
    find(event.attendees, ({ user_id }) => user_id === visit.userId, 'invitation');
    // Builds a new list instead of changing an entry, because events split from one series can
    // share their attendees.
    event.attendees = event.attendees.map((one) =>
      one.user_id === visit.userId ? { ...one, rsvp: visit.body.rsvp } : one,
    );
    tellCalendar(visit, event.id);
  },

  'PUT /calendar/deadlines/{source}/{id}': (visit) => {
    const { company, hub, path, body } = visit;
    requireTexts(body, 'day');
    // Searching the shown deadlines limits this to work that the person may open and that already
    // has a day.
    const { can_move, project_id } = find(
      deadlinesIn(visit),
      ({ source, id }) => source === path.source && id === path.id,
      'deadline',
    );
    if (!can_move) throw new HubError(403, 'not_allowed', 'Only the project’s members can move it.');
    if (path.source === 'issue') company.issueDays[openIssue(visit, path.id).id] = body.day;
    else {
      byId(company.milestones, path.id, 'milestone').target_date = body.day;
      // Milestones are announced from here, in addition to the calendar message that follows for
      // both sources.
      hub.announce(company, { type: 'milestone.updated', project_id, data: { id: path.id } });
    }
    tellCalendar(visit, path.id);
  },
};
