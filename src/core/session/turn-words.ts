// Times and costs of turns in words.
import { twoDigits } from '@/lib/two-digits';

const unitsOf = (seconds: number) => ({
  hours: Math.floor(seconds / 3600),
  minutes: Math.floor(seconds / 60) % 60,
  rest: seconds % 60,
});

/** A duration: "1m 5s". */
export function formatTurnTime(seconds: number): string {
  const { hours, minutes, rest } = unitsOf(seconds);
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes}m ${rest}s` : `${rest}s`;
}

/** A stopwatch: "1:05". */
export function formatClock(seconds: number): string {
  const { hours, minutes, rest } = unitsOf(seconds);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${twoDigits(rest)}` : `${minutes}:${twoDigits(rest)}`;
}

/** US dollars. */
export const formatTurnCost = (cost: number) => (cost < 0.01 ? '<$0.01' : `$${cost.toFixed(2)}`);

// Making a formatter takes milliseconds on a phone, so each is made once.
const clocks = new Map<string, Intl.DateTimeFormat>();

function clockOf(timeZone?: string, locale?: string): Intl.DateTimeFormat {
  const key = `${timeZone} ${locale}`;
  const known = clocks.get(key);
  if (known) return known;
  // With `hour12: false` some languages would write midnight as "24:00".
  const clock = new Intl.DateTimeFormat(locale, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23', timeZone });
  clocks.set(key, clock);
  return clock;
}

/** The time of day, "09:30"; empty for an event without a time. */
export function formatClockTime(at: string, timeZone?: string, locale?: string): string {
  const time = Date.parse(at);
  return Number.isNaN(time) ? '' : clockOf(timeZone, locale).format(time);
}
