import type { CalendarEvent } from './records';
import { momentAt, wallTime } from './wall-time';

type Span = Pick<CalendarEvent, 'start' | 'end' | 'all_day' | 'time_zone'>;

/** The time zone whose clocks the event follows. */
export const zoneOf = ({ all_day, time_zone }: Pick<Span, 'all_day' | 'time_zone'>) => (all_day ? 'UTC' : time_zone);

/**
 * The start and end of a whole series after one of its events, which began at `old`, was edited. The series moves by as
 * many days and by as much on the clock, not by as many hours: clocks may have changed between its first event and the
 * edited one.
 */
export function movedSeries(series: Span, old: string, edited: Span): Pick<Span, 'start' | 'end'> {
  const wall = (time: string, span: Span) => wallTime(Date.parse(time), zoneOf(span));
  const moved = wall(edited.start, edited) - wall(old, series);
  const start = momentAt(wall(series.start, series) + moved, zoneOf(edited));
  const length = Date.parse(edited.end) - Date.parse(edited.start);
  return { start: new Date(start).toISOString(), end: new Date(start + length).toISOString() };
}
