/*
 * Holds the reminder times on offer and puts minutes into words.
 */
import { counted } from '@/lib/counted';

/** In minutes before the start. */
export const REMINDER_CHOICES = [0, 5, 10, 30, 60, 1440];

export function reminderLabel(minutes: number) {
  // The order counts: zero divides by everything, and whole days would also pass as hours, 1440 as
  // 24.
  if (minutes === 0) return 'At the start';
  if (minutes % 1440 === 0) return `${counted(minutes / 1440, 'day')} before`;
  if (minutes % 60 === 0) return `${counted(minutes / 60, 'hour')} before`;
  return `${minutes} min before`;
}
