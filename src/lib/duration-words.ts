// How long something takes, in words. Screens write it differently: the test shows all ways side by side.
import { counted, grouped } from './counted';
import { HOUR_MS, MINUTE_MS } from './durations';
import { twoDigits } from './two-digits';

const unitsOf = (seconds: number) => ({
  hours: Math.floor(seconds / 3600),
  minutes: Math.floor(seconds / 60) % 60,
  rest: seconds % 60,
});

/** Turns and steps, in whole seconds: "59s", "1m 5s", "2h 7m". */
export function formatTurnTime(seconds: number): string {
  const { hours, minutes, rest } = unitsOf(seconds);
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes}m ${rest}s` : `${rest}s`;
}

/** The stopwatch of a running turn, in whole seconds: "1:05". */
export function formatClock(seconds: number): string {
  const { hours, minutes, rest } = unitsOf(seconds);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${twoDigits(rest)}` : `${minutes}:${twoDigits(rest)}`;
}

/** The agents of a session, in seconds: "45s", "59m", "1.5h". */
export function shortDuration(seconds: number): string {
  const whole = Math.max(Math.floor(seconds), 0);
  if (whole < 60) return `${whole}s`;
  return whole < 3600 ? `${Math.floor(whole / 60)}m` : `${Math.round(whole / 360) / 10}h`;
}

/** Reports, in seconds: "0m", "1h 30m", "1,540h". */
export function formatWorkTime(seconds: number): string {
  const minutes = Math.round(seconds / 60);
  if (minutes < 60) return `${minutes}m`;
  const hours = Math.floor(minutes / 60);
  return hours >= 100 || minutes % 60 === 0 ? `${grouped(hours)}h` : `${hours}h ${minutes % 60}m`;
}

/** How long a device has been on, in seconds: "3 days 4 h", "2 h 10 min". */
export function uptime(seconds: number): string {
  if (seconds < 60) return 'under a minute';
  const days = Math.floor(seconds / 86_400);
  const hours = Math.floor((seconds % 86_400) / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  const parts = [
    days > 0 && counted(days, 'day'),
    hours > 0 && `${hours} h`,
    days === 0 && minutes > 0 && `${minutes} min`,
  ];
  return parts.filter(Boolean).join(' ');
}

/** Until limits and links end, in milliseconds: "<1m", "45m", "1h 30m", "2d 5h". */
export function formatDuration(duration: number): string {
  if (duration < MINUTE_MS) return '<1m';
  const minutes = Math.round(duration / MINUTE_MS);
  if (minutes < 60) return `${minutes}m`;
  if (minutes < 24 * 60) return inTwo(minutes, 60, 'h', 'm');
  return inTwo(Math.round(duration / HOUR_MS), 24, 'd', 'h');
}

function inTwo(amount: number, size: number, large: string, small: string) {
  const rest = amount % size;
  return `${Math.floor(amount / size)}${large}${rest ? ` ${rest}${small}` : ''}`;
}
