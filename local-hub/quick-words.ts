// Makes an event or time off of a line such as "stand-up every weekday 10:00" or "off tomorrow".
import type { TimeOffRequest } from '@/data/calendar/records';
import { momentAt, wallTime } from '@/data/calendar/wall-time';
import { DAY_MS } from '@/lib/durations';

/**
 * Reads a repeat rule, a day and a clock time out of the line in turn; what is left becomes the
 * title. Days are counted in the wall time of the zone, and only a line with a time is turned into
 * a true moment. Sunday comes first here because daysUntil counts from it.
 */
const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
const DAYS = new RegExp(`\\b(?:on )?(today|tomorrow|${WEEKDAYS.join('|')})\\b`, 'i');
const RULES = new RegExp(`\\bevery (day|weekday|${WEEKDAYS.join('|')})\\b`, 'i');
const TIME = /\b(?:at )?(\d{1,2}):(\d{2})\b/;
const OFF = /\b(off|vacation|sick)\b/i;

export interface Understood {
  title: string;
  /** What was understood beside the title, for the preview. */
  parts: string[];
  rule: string;
  start: Date;
  end: Date;
  allDay: boolean;
  timeOff?: TimeOffRequest;
}

export function readWords(text: string, zone: string, now: Date): Understood {
  let title = text.trim();
  const parts: string[] = [];
  const take = (pattern: RegExp) => {
    const found = pattern.exec(title);
    if (!found) return undefined;
    title = title.replace(found[0], '').replace(/\s+/g, ' ').trim();
    parts.push(found[0].charAt(0).toUpperCase() + found[0].slice(1));
    return found;
  };
  // The rule goes first: in "every monday" DAYS would otherwise take "monday" and leave "every" in
  // the title.
  const every = take(RULES)?.[1]?.toLowerCase();
  const day = take(DAYS)?.[1]?.toLowerCase();
  const time = take(TIME);

  const today = Math.floor(wallTime(now.getTime(), zone) / DAY_MS);
  const midnight = (today + daysUntil(every ?? day ?? 'today', today)) * DAY_MS;
  const wall = midnight + (Number(time?.[1] ?? 0) * 60 + Number(time?.[2] ?? 0)) * 60_000;
  const start = new Date(time ? momentAt(wall, zone) : wall);
  // An hour with a time, a whole day without.
  const end = new Date(start.getTime() + (time ? DAY_MS / 24 : DAY_MS));

  // Read from the whole text and not cut out, so "off tomorrow" keeps the title "Off".
  const off = OFF.exec(text)?.[1]?.toLowerCase();
  const date = new Date(midnight).toISOString().slice(0, 10);
  return {
    title: title === '' ? 'Event' : title.charAt(0).toUpperCase() + title.slice(1),
    parts,
    rule: every ? ruleOf(every) : '',
    start,
    end,
    allDay: !time,
    timeOff: off ? { kind: off === 'sick' ? 'sick' : 'vacation', start: date, end: date, note: '' } : undefined,
  };
}

/** The first day of 1970 was a Thursday. */
function daysUntil(word: string, today: number): number {
  const weekday = WEEKDAYS.indexOf(word);
  if (weekday < 0) return word === 'tomorrow' ? 1 : 0;
  // On day 0, a Thursday (4), "monday" gives (1 - 4 + 7) % 7 = 4. Today's own name gives 0.
  return (weekday - ((today + 4) % 7) + 7) % 7;
}

function ruleOf(word: string): string {
  if (word === 'day') return 'FREQ=DAILY';
  return `FREQ=WEEKLY;BYDAY=${word === 'weekday' ? 'MO,TU,WE,TH,FR' : word.slice(0, 2).toUpperCase()}`;
}
