import { addDays, dateOf } from '../days';
import type { View } from '../views';
import { daysOf, firstDay, LENGTHS } from '../views';

/** The keys of a keyboard that choose them. */
export const VIEW_KEYS: Record<View, string> = { day: 'd', week: 'w', month: 'm', agenda: 'a', team: 'p' };

/** Six whole weeks around the day's month. */
export const monthGrid = (day: string) => daysOf('month', day);

/** From the midnight before the view's first day to the one after its last. */
export function rangeOf(view: View, day: string): { from: Date; to: Date } {
  const first = firstDay(view, day);
  return { from: dateOf(first), to: dateOf(addDays(first, LENGTHS[view])) };
}
