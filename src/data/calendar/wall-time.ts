// A wall time is what calendar and clock show in a time zone, counted in milliseconds as if it were UTC. A zone that the
// phone does not know counts as its own.
import { DAY_MS, MINUTE_MS } from '@/lib/durations';

const formats = new Map<string, Intl.DateTimeFormat | null>();

function newFormat(timeZone: string) {
  const number = 'numeric';
  const parts = { year: number, month: number, day: number, hour: number, minute: number } as const;
  try {
    return new Intl.DateTimeFormat('en-GB', { ...parts, hourCycle: 'h23', timeZone });
  } catch {
    return null;
  }
}

/** Exact to the minute. */
export function wallTime(moment: number, zone: string): number {
  if (zone === 'UTC') return moment;
  if (!formats.has(zone)) formats.set(zone, newFormat(zone));
  const parts = formats.get(zone)?.formatToParts(moment);
  if (!parts) return moment - new Date(moment).getTimezoneOffset() * MINUTE_MS;
  const part = (name: string) => Number(parts.find(({ type }) => type === name)?.value);
  return Date.UTC(part('year'), part('month') - 1, part('day'), part('hour') % 24, part('minute'));
}

/**
 * The moment at which the clocks of the zone show this time. When clocks show a time twice, the first moment counts; a
 * time that they leave out becomes a later one.
 */
export function momentAt(wall: number, zone: string): number {
  const withOffsetOf = (moment: number) => wall - (wallTime(moment, zone) - moment);
  const before = withOffsetOf(wall - DAY_MS);
  return [before, withOffsetOf(wall + DAY_MS)].find((moment) => wallTime(moment, zone) === wall) ?? before;
}

/** Whether the clocks of both agree through the year: phones and browsers have several names for one zone. */
export const sameClocks = (zone: string, other: string) =>
  [0, 90, 180, 270].every((days) => {
    const at = Date.now() + days * DAY_MS;
    return wallTime(at, zone) === wallTime(at, other);
  });

/** Of a "YYYY-MM-DD" and a "09:05". */
export const wallOf = (day: string, time: string) => Date.parse(`${day}T${time}:00Z`);

export function dayAndTime(wall: number) {
  const text = new Date(wall).toISOString();
  return { day: text.slice(0, 10), time: text.slice(11, 16) };
}
