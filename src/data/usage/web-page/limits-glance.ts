/*
 * Puts the age of a reading into words, or gives an empty text for an unreadable time.
 */
import { formatDuration } from '@/lib/duration-words';

export function readAgo(time: string, now: number): string {
  const age = now - Date.parse(time);
  if (Number.isNaN(age)) return '';
  return age < 60_000 ? 'Read just now' : `Read ${formatDuration(age)} ago`;
}
