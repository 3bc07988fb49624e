// The calendar as the hub sends it. A day is "YYYY-MM-DD", a moment an ISO text. What takes whole days runs from one
// midnight UTC to another, and the day of its end is no longer part of it.

export interface Calendar {
  id: string;
  /** The person does not want to see its events. */
  hidden: boolean;
  /** The name of the colour that the person gave it. */
  colour: string;
}

/** A calendar by itself, to choose where an event goes. */
export interface CalendarRecord {
  id: string;
  name: string;
  /** "company" for the company's own; any other word for a person's or a project's. */
  kind: string;
  project_key?: string;
  can_add: boolean;
  is_default: boolean;
}

export interface CalendarOccurrence {
  event_id: string;
  start: string;
  end: string;
  /** The event is one of a series. */
  recurring: boolean;
}

export type Rsvp = 'yes' | 'no' | 'maybe';

export interface Attendee {
  user_id: string;
  /** "pending": no answer yet. */
  rsvp: Rsvp | 'pending';
}

export type DeadlineSource = 'issue' | 'milestone';

/** The issue or milestone that a deadline on the calendar belongs to. */
export interface EventLink {
  source: DeadlineSource;
  id: string;
  /** The person may see it. Otherwise nothing of it may be shown, whatever else is here. */
  visible: boolean;
  title?: string;
  /** Of an issue: "ABC-12". */
  ref?: string;
  project_key?: string;
  state?: string;
}

export interface CalendarEvent {
  id: string;
  calendar_id: string;
  /** May be empty when it has a link. */
  title: string;
  kind: 'event' | 'deadline';
  description: string;
  location: string;
  /** How it repeats, as iCalendar writes it; empty when it does not. */
  rrule: string;
  /** The same in the hub's words. */
  repeat_text: string;
  /** In minutes before the start. */
  reminders: number[];
  all_day: boolean;
  time_zone: string;
  /** The start and end of the first one, when it repeats. */
  start: string;
  end: string;
  attendees: Attendee[];
  /** The person was asked to come. */
  invited: boolean;
  can_edit: boolean;
  link: EventLink | null;
}

/** The day on which an issue or a milestone is due. */
export interface CalendarDeadline {
  source: DeadlineSource;
  id: string;
  /** Of an issue: "ABC-12". */
  ref: string;
  title: string;
  day: string;
  can_move: boolean;
  done: boolean;
  project_key: string;
  project_id: string;
}

export interface TimeOffRequest {
  kind: 'vacation' | 'sick' | 'personal' | 'other';
  start: string;
  /** The last day off. */
  end: string;
  note: string;
}

export interface TimeOff extends TimeOffRequest {
  id: string;
  user_id: string;
  /** "pending" waits for an owner or an admin. */
  status: 'pending' | 'approved' | 'declined' | 'cancelled';
  decision_note: string;
  can_decide: boolean;
  can_cancel: boolean;
}

export interface Holiday {
  day: string;
  name: string;
}

export interface CalendarRange {
  calendars: Calendar[];
  events: CalendarEvent[];
  occurrences: CalendarOccurrence[];
  deadlines: CalendarDeadline[];
  time_off: TimeOff[];
  holidays: Holiday[];
}

export interface CalendarSettings {
  /** A request for time off waits for an owner or an admin. */
  approval_needed: boolean;
}

/** A line that says what to add. */
export interface PlainWords {
  text: string;
  zone: string;
  calendarId?: string;
}

/** What the hub made of a line of plain words. */
export interface QuickAdd {
  draft: { title: string; parts: string[] };
  /** The words were about time off. */
  time_off?: Partial<TimeOff>;
}

type EventFields = Omit<CalendarEvent, 'id' | 'repeat_text' | 'attendees' | 'invited' | 'can_edit' | 'link'> & {
  attendee_ids: string[];
};

export interface NewEvent extends EventFields {
  link?: Pick<EventLink, 'source' | 'id'>;
}

/** Which events of a series a change reaches. */
export type EditScope = 'this' | 'following' | 'all';

export interface EventChange extends Partial<EventFields> {
  scope?: EditScope;
  /** The start of the event that the person changed. */
  occurrence_start?: string;
  link?: Pick<EventLink, 'source' | 'id'> | { source: 'none' };
}

export interface TimeOffDecision {
  decision: 'approve' | 'decline' | 'cancel';
  note?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /calendar': { query: { from: string; to: string }; answer: CalendarRange };
    'GET /calendars': { answer: { calendars: CalendarRecord[] } };
    'GET /calendar/settings': { answer: CalendarSettings };
    'POST /calendar/quick': {
      body: { text: string; time_zone: string; calendar_id?: string; preview?: true };
      answer: QuickAdd;
    };
    'POST /calendar/events': { body: NewEvent; answer: CalendarEvent };
    'GET /calendar/events/{id}': { answer: CalendarEvent };
    'PATCH /calendar/events/{id}': { body: EventChange; answer: CalendarEvent };
    'DELETE /calendar/events/{id}': { query: { scope?: EditScope; occurrence_start?: string }; answer: void };
    'PUT /calendar/events/{id}/rsvp': { body: { rsvp: Rsvp }; answer: void };
    'PUT /calendar/deadlines/{source}/{id}': { body: { day: string }; answer: void };
    'POST /time-off': { body: TimeOffRequest; answer: TimeOff };
    'POST /time-off/{id}/decision': { body: TimeOffDecision; answer: TimeOff };
  }
}
