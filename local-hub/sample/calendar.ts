// The calendars of the company: meetings, series, trips, nights at the gauge, time off and holidays.
import type { Attendee, CalendarEvent, CalendarRecord, EventLink, Holiday, TimeOff } from '@/data/calendar/records';
import { momentAt, wallTime } from '@/data/calendar/wall-time';
import { DAY_MS } from '@/lib/durations';

import type { CompanySeed } from '../seed';
import type { Author } from './people';
import { TIDEWATER, userId } from './people';

/**
 * Makes a calendar that looks current whenever it is built, since nearly everything is placed by
 * its distance from today. sampleCalendar finds the start of today in the company's zone as a wall
 * time, adds days and minutes to it, and only at the end turns timed events into moments. Time off
 * and due days stay plain dates. Calendars, events and people refer to each other by ids built
 * from short names.
 */
export interface HubCalendar extends Omit<CalendarRecord, 'can_add' | 'is_default' | 'project_key'> {
  colour: string;
  /** The owner's user id. The company's calendar and those of projects belong to nobody. */
  owner?: string;
  /**
   * Set on calendars of the kind "project", and equal to the project's id.
   */
  project_id?: string;
  /** The people who have hidden the calendar. */
  hiddenFor: string[];
}

export interface HubEvent extends Omit<CalendarEvent, 'repeat_text' | 'invited' | 'can_edit' | 'link'> {
  /**
   * A user id, made from `by` in the sketch, or Mara's when that is missing.
   */
  organiser: string;
  /**
   * Missing for ordinary events and for deadlines that stand for themselves, such as the tax
   * return.
   */
  link?: Pick<EventLink, 'source' | 'id'>;
  /** The starts of the events that were taken out of the series. */
  skipped: string[];
  /** The series ends before this time. */
  until?: string;
}

interface CalendarData {
  calendars: HubCalendar[];
  events: HubEvent[];
  timeOff: Omit<TimeOff, 'can_decide' | 'can_cancel'>[];
  holidays: Holiday[];
  /** The days on which issues are due, by their ids. Milestones know theirs. */
  issueDays: Record<string, string>;
}

/**
 * Decides which day is today, and is the zone of events that name no other.
 */
const ZONE = 'Europe/Dublin';

/**
 * An event in short form. Whether `at` is there decides three things: the unit of `long`, whether
 * the event takes whole days, and whether its times pass through the zone.
 */
interface Sketch {
  /**
   * The calendar's id without "cal-", so it must match an entry of CALENDARS.
   */
  calendar: string;
  title: string;
  /** Days from now, and the time of day: without one it takes whole days. */
  day: number;
  /**
   * Hours and minutes, such as "09:45", on the clock of the event's zone.
   */
  at?: string;
  /** In minutes, or in days. */
  long?: number;
  by?: Author;
  /**
   * The organiser is not added by himself: Yuki is listed in her own night replay.
   */
  with?: [who: Author, rsvp: Attendee['rsvp']][];
  /**
   * A rule without BYDAY repeats on the weekday of the first event, so "All hands" moves to
   * another weekday as today does. The first day need not fit the rule: wallTimes leaves out days
   * that don't, as may happen with "Swim".
   */
  rule?: string;
  /**
   * With New York here, 10:00 means ten o'clock there, not in Dublin.
   */
  zone?: string;
  where?: string;
  text?: string;
  reminders?: number[];
  /** It is a deadline, perhaps of this issue or milestone. */
  deadline?: true | Pick<EventLink, 'source' | 'id'>;
}

/**
 * The place in this list gives the id, "event-1" being the stand-up, so new sketches belong at the
 * end. Deadlines linked to an issue or a milestone have an empty title.
 */
const sketches: Sketch[] = [
  {
    calendar: 'company',
    title: 'Stand-up',
    // Long enough ago that clocks have changed since.
    day: -270,
    at: '09:45',
    long: 15,
    by: 'jonas',
    rule: 'FREQ=WEEKLY;BYDAY=MO,TU,WE,TH,FR',
    where: 'Kitchen, or https://meet.example/stand-up',
  },
  {
    calendar: 'company',
    title: 'All hands',
    day: -200,
    at: '15:00',
    long: 45,
    by: 'jonas',
    rule: 'FREQ=WEEKLY;INTERVAL=2',
    text: 'What the water did, what we did, and cake.',
  },
  {
    calendar: 'harbour',
    title: 'Alarm review',
    day: 0,
    at: '11:00',
    by: 'ines',
    with: [
      ['mara', 'pending'],
      ['jonas', 'yes'],
      ['yuki', 'maybe'],
    ],
    where: 'Room Leith',
    text: 'Every alarm of the last week that came late, one by one. Bring the readings.',
    reminders: [10],
  },
  {
    calendar: 'mara',
    title: 'Call with the harbour master of Cork',
    day: 0,
    at: '14:30',
    long: 30,
    reminders: [5, 60],
  },
  { calendar: 'mara', title: 'Dentist', day: 1, at: '08:15', long: 40, where: 'Quay Street 4', reminders: [1440] },
  { calendar: 'mara', title: 'Swim', day: -30, at: '07:00', rule: 'FREQ=WEEKLY;BYDAY=TU,SA' },
  {
    calendar: 'gauge',
    title: 'Night replay of the January surge, with everyone who can stay awake that long',
    day: 2,
    at: '22:00',
    long: 270,
    by: 'yuki',
    with: [
      ['yuki', 'yes'],
      ['mara', 'yes'],
    ],
  },
  { calendar: 'company', title: 'Trade fair in Kiel', day: 5, long: 3, by: 'leon', where: 'Kiel, hall 4' },
  {
    calendar: 'leon',
    title: 'Numbers of the quarter',
    day: 3,
    at: '16:00',
    by: 'leon',
    with: [['mara', 'pending']],
  },
  { calendar: 'leon', title: 'Golf', day: 4, at: '13:00', long: 240, by: 'leon', with: [['mara', 'no']] },
  {
    calendar: 'company',
    title: 'Call with Boston',
    day: 4,
    at: '10:00',
    by: 'priya',
    zone: 'America/New_York',
    with: [['mara', 'yes']],
  },
  { calendar: 'harbour', title: '', day: 8, deadline: { source: 'issue', id: 'issue-harb-18' } },
  { calendar: 'harbour', title: '', day: 7, at: '12:00', deadline: { source: 'milestone', id: 'ms-spring' } },
  { calendar: 'company', title: 'Tax return', day: 10, by: 'leon', deadline: true },
  { calendar: 'company', title: 'Fire drill', day: -100, at: '11:30', long: 20, by: 'tom', rule: 'FREQ=MONTHLY' },
];

/**
 * Personal calendars have an owner and project calendars a project, while the company's has
 * neither.
 */
const CALENDARS: Omit<HubCalendar, 'hiddenFor'>[] = [
  { id: 'cal-company', name: 'Tidewater', kind: 'company', colour: 'sea' },
  { id: 'cal-mara', name: 'Mara', kind: 'personal', colour: 'violet', owner: userId('mara') },
  { id: 'cal-leon', name: 'Leon', kind: 'personal', colour: 'slate', owner: userId('leon') },
  { id: 'cal-harbour', name: 'Harbour dashboard', kind: 'project', colour: 'teal', project_id: 'harbour' },
  { id: 'cal-gauge', name: 'Gauge firmware', kind: 'project', colour: 'amber', project_id: 'gauge' },
  { id: 'cal-parts', name: 'Spare parts shop', kind: 'project', colour: 'rose', project_id: 'parts' },
];

/**
 * Both days are counted from today and both belong to the time off: Yuki's 0 to 0 is one day,
 * Tom's 1 to 9 is nine.
 */
const OFF: [who: Author, kind: TimeOff['kind'], from: number, to: number, status: TimeOff['status'], note: string][] = [
  ['tom', 'vacation', 1, 9, 'approved', ''],
  ['yuki', 'sick', 0, 0, 'approved', ''],
  ['priya', 'personal', 6, 6, 'pending', 'Moving house. I have many plants.'],
  ['mara', 'vacation', 14, 18, 'pending', 'The ferry to Roscoff'],
  ['ines', 'other', 11, 12, 'declined', 'Surfing'],
];

export function sampleCalendar({ id, now }: CompanySeed): CalendarData {
  // Also the answer for other companies, which get every list empty.
  const data: CalendarData = { calendars: [], events: [], timeOff: [], holidays: [], issueDays: {} };
  if (id !== TIDEWATER) return data;

  // A wall time counts milliseconds as if the zone's clock showed UTC, so rounding down to a whole
  // day gives the zone's midnight. At 23:30 UTC in summer it is 00:30 in Dublin, and today is
  // already the next date.
  const today = Math.floor(wallTime(now.getTime(), ZONE) / DAY_MS) * DAY_MS;
  // Cutting the ISO text gives the right date because `today` is a wall time; a true moment could
  // fall on the day before.
  const dayAfter = (days: number) => new Date(today + days * DAY_MS).toISOString().slice(0, 10);
  /** Wall times of the zone become moments; whole days stay at midnight UTC. */
  const iso = (wall: number, zone?: string) => new Date(zone ? momentAt(wall, zone) : wall).toISOString();

  // The copies and the new hiddenFor arrays keep later changes out of CALENDARS. Mara starts with
  // the spare parts calendar hidden.
  data.calendars = CALENDARS.map((calendar) => ({
    ...calendar,
    hiddenFor: calendar.id === 'cal-parts' ? [userId('mara')] : [],
  }));
  data.events = sketches.map(({ calendar, title, day, at, by = 'mara', deadline, ...sketch }, number) => {
    // Without a length an event takes 60 minutes, or one day if it has no time.
    const { long = at ? 60 : 1, zone = ZONE } = sketch;
    // "09:45" becomes 9 and 45; without a time both are 0, and the event starts at midnight.
    const [hour = 0, minute = 0] = at?.split(':').map(Number) ?? [];
    const start = today + day * DAY_MS + (hour * 60 + minute) * 60_000;
    // A deadline with a time is a single moment, so its end equals its start. Otherwise the end is
    // the first moment after the event: the fair starts on day 5, lasts 3 days and ends at the
    // midnight that begins day 8. The night replay runs 270 minutes from 22:00 to 02:30.
    const length = deadline && at ? 0 : long * (at ? 60_000 : DAY_MS);
    // `at && zone` passes no zone for whole days, which keeps their dates from shifting, though
    // time_zone is still filled in. The end is worked out as a wall time and converted by itself,
    // so an event over a clock change ends at the expected hour.
    return {
      id: `event-${number + 1}`,
      calendar_id: `cal-${calendar}`,
      title,
      kind: deadline ? 'deadline' : 'event',
      description: sketch.text ?? '',
      location: sketch.where ?? '',
      rrule: sketch.rule ?? '',
      reminders: sketch.reminders ?? [],
      all_day: !at,
      time_zone: zone,
      start: iso(start, at && zone),
      end: iso(start + length, at && zone),
      attendees: (sketch.with ?? []).map(([who, rsvp]) => ({ user_id: userId(who), rsvp })),
      organiser: userId(by),
      link: deadline === true ? undefined : deadline,
      skipped: [],
    };
  });

  data.timeOff = OFF.map(([who, kind, from, to, status, note], number) => ({
    id: `off-${number + 1}`,
    user_id: userId(who),
    kind,
    start: dayAfter(from),
    end: dayAfter(to),
    status,
    note,
    decision_note: status === 'declined' ? 'That is the week of the audit. Sorry!' : '',
  }));
  // Moves along with today, unlike the fixed dates below.
  data.holidays = [{ day: dayAfter(12), name: 'Founders’ day' }];
  // The years on both sides are there too, so that a look across New Year finds its holidays. With
  // the moving one that makes ten.
  for (const year of [now.getFullYear() - 1, now.getFullYear(), now.getFullYear() + 1]) {
    data.holidays.push(
      { day: `${year}-01-01`, name: 'New Year’s Day' },
      { day: `${year}-12-25`, name: 'Christmas Day' },
      { day: `${year}-12-26`, name: 'St Stephen’s Day' },
    );
  }
  // The keys must be ids of issues. The last of them was due two days ago, the others are due
  // today and tomorrow.
  data.issueDays = { 'issue-harb-18': dayAfter(1), 'issue-harb-15': dayAfter(0), 'issue-gauge-3': dayAfter(-2) };
  return data;
}
