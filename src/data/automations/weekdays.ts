// The hub keeps a choice of weekdays as one number, the sum of their bits: 1 for Sunday, 2 for Monday, 64 for Saturday.

export const ALL_DAYS = 127;
/** Monday to Friday. */
export const WEEKDAYS_BITS = 62;
export const WEEKEND = 65;

/** In the order of lists. */
export const DAYS = [
  { bit: 1, letter: 'M', name: 'Monday' },
  { bit: 2, letter: 'T', name: 'Tuesday' },
  { bit: 3, letter: 'W', name: 'Wednesday' },
  { bit: 4, letter: 'T', name: 'Thursday' },
  { bit: 5, letter: 'F', name: 'Friday' },
  { bit: 6, letter: 'S', name: 'Saturday' },
  { bit: 0, letter: 'S', name: 'Sunday' },
] as const;

export function daysInWords(days: number): string {
  if ((days & ALL_DAYS) === ALL_DAYS) return 'every day';
  if (days === WEEKDAYS_BITS) return 'on weekdays';
  if (days === WEEKEND) return 'at weekends';
  const names = DAYS.filter(({ bit }) => days & (1 << bit)).map(({ name }) => name.slice(0, 3));
  return `on ${names.join(', ')}`;
}
