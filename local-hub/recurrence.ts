// When the events of a series take place. A series follows the clocks of its time zone, also when these change.
import { DAY_MS } from '@/lib/durations';

const WEEKDAYS = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'];
const WORDS: Record<string, string> = { DAILY: 'day', WEEKLY: 'week', MONTHLY: 'month', YEARLY: 'year' };

const partsOf = (rule: string): Record<string, string | undefined> =>
  Object.fromEntries(rule.split(';').map((part) => part.split('=')));

export function repeatText(rule: string): string {
  const { FREQ = '', INTERVAL, BYDAY } = partsOf(rule);
  if (BYDAY === 'MO,TU,WE,TH,FR') return 'Every weekday';
  const word = WORDS[FREQ];
  if (!word) return '';
  return INTERVAL ? `Every ${INTERVAL} ${word}s` : `Every ${word}`;
}

/** The wall times of a series that begins at `start`, up to `end`. Each is on the day of its rule at the same hour. */
export function wallTimes(rule: string, start: number, end: number): number[] {
  if (rule === '') return start < end ? [start] : [];
  const { COUNT = Infinity } = partsOf(rule);
  const times: number[] = [];
  for (let time = start; time < end && times.length < Number(COUNT); time += DAY_MS) {
    if (fits(rule, new Date(start), new Date(time))) times.push(time);
  }
  return times;
}

function fits(rule: string, start: Date, day: Date): boolean {
  const { FREQ, INTERVAL = 1, BYDAY = WEEKDAYS[start.getUTCDay()]! } = partsOf(rule);
  const every = (count: number) => count % Number(INTERVAL) === 0;
  const weekday = WEEKDAYS[day.getUTCDay()]!;
  const date = day.getUTCDate();
  const months = (day.getUTCFullYear() - start.getUTCFullYear()) * 12 + day.getUTCMonth() - start.getUTCMonth();
  switch (FREQ) {
    case 'DAILY':
      return every(Math.round((day.getTime() - start.getTime()) / DAY_MS));
    case 'WEEKLY':
      return every(weekOf(day) - weekOf(start)) && BYDAY.split(',').includes(weekday);
    case 'MONTHLY': {
      if (!rule.includes('BYDAY')) return every(months) && date === start.getUTCDate();
      const last = new Date(day.getTime() + 7 * DAY_MS).getUTCMonth() !== day.getUTCMonth();
      return every(months) && (BYDAY === `${Math.ceil(date / 7)}${weekday}` || (last && BYDAY === `-1${weekday}`));
    }
    case 'YEARLY':
      return months % 12 === 0 && every(months / 12) && date === start.getUTCDate();
    default:
      return day.getTime() === start.getTime();
  }
}

/** Weeks begin on Monday, and the first one of 1970 began on a Thursday. */
const weekOf = (day: Date) => Math.floor((day.getTime() / DAY_MS + 3) / 7);
