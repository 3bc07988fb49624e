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
