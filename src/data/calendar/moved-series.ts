import type { CalendarEvent } from './records';

interface Span {
  start: string;
  end: string;
  all_day: boolean;
}

/**
 * The span of a whole series after one of its events, which began at `old`, was edited. The series moves by as many days
 * and as much on the clock, not by as many hours: clocks may have changed between its first event and the edited one.
 */
export function movedSeries(series: CalendarEvent, old: string, edited: Span): Pick<Span, 'start' | 'end'> {
  const moved = wallTime(edited.start, edited.all_day) - wallTime(old, series.all_day);
  const start = momentAt(wallTime(series.start, series.all_day) + moved, edited.all_day);
  const length = Date.parse(edited.end) - Date.parse(edited.start);
  return { start: start.toISOString(), end: new Date(start.getTime() + length).toISOString() };
}

/** What calendar and clock show at a moment, in milliseconds: here, or for whole days at UTC. */
function wallTime(time: string, allDay: boolean): number {
  const date = new Date(time);
  return date.getTime() - (allDay ? 0 : date.getTimezoneOffset() * 60_000);
}

function momentAt(wall: number, allDay: boolean): Date {
  const date = new Date(wall);
  if (allDay) return date;
  return new Date(
    date.getUTCFullYear(),
    date.getUTCMonth(),
    date.getUTCDate(),
    date.getUTCHours(),
    date.getUTCMinutes(),
  );
}
