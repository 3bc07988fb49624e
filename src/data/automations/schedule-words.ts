/*
 * Puts into words when an automation starts and how far off its next run is. `whenInWords` words
 * the schedule's own start first and then adds its triggers, while `nextInWords` chooses a coarser
 * form the longer the wait is. A kind without words gives an empty text, which callers have to
 * expect.
 */
import { dateFormat, formatDateTime } from '@/core/hub/time-words';
import { counted } from '@/lib/counted';
import { HOUR_MS, MINUTE_MS } from '@/lib/durations';
import { viewerTimeZone } from '@/lib/viewer-time-zone';

import type { Schedule } from './records';
import { minuteToTime } from './time-of-day';
import { triggerInWords } from './trigger-words';
import { daysInWords } from './weekdays';

/** The zone in which a new schedule is kept, and which its words leave out. */
export const browserTimeZone = viewerTimeZone;

/** What the ids in a schedule are called. */
interface Names {
  /**
   * Each missing name has a fallback: "its label", "you", or no channel at all.
   */
  label?: string;
  assignee?: string;
  channel?: string;
}

const MINUTES_A_DAY = 24 * 60;

/** "Daily at 09:00 on weekdays", "When an issue gets its label + 2 more triggers". */
export function whenInWords(schedule: Schedule, names: Names = {}): string {
  const { kind, triggers = [] } = schedule;
  const [first, second] = triggers;
  // Such a schedule has no start of its own, so its triggers are the whole answer. One is told in
  // full, two or more only by their number.
  if (kind === 'none') {
    if (!first) return 'Only when run by hand';
    return second ? `${triggers.length} triggers` : triggerInWords(first);
  }
  const words = startInWords(schedule, names);
  // The own start comes first, so all triggers count as "more": a webhook with two reads "+ 2 more
  // triggers". When the start has no words, the triggers are left out as well.
  return words && first ? `${words} + ${counted(triggers.length, 'more trigger')}` : words;
}

function startInWords(schedule: Schedule, { label, assignee, channel }: Names): string {
  const { kind, at_minute, weekdays, time_zone, run_at, word } = schedule;
  switch (kind) {
    case 'interval':
      return intervalInWords(schedule.interval_minutes);
    case 'daily': {
      // Named only when it differs from the viewer's zone; a schedule without a zone follows the
      // phone.
      const zone = time_zone && time_zone !== browserTimeZone() ? ` (${time_zone})` : '';
      return `Daily at ${minuteToTime(at_minute)}${zone} ${daysInWords(weekdays)}`;
    }
    case 'once':
      return run_at ? `Once, ${formatDateTime(run_at)}` : 'Once';
    case 'cron':
      return `Cron ${schedule.cron}`;
    case 'label':
      return label ? `When an issue gets the label ${label}` : 'When an issue gets its label';
    case 'assigned':
      return `When an issue is assigned to ${assignee || 'you'}`;
    case 'mention':
      return `When a message ${channel ? `in #${channel} ` : ''}mentions ${word}`;
    case 'webhook':
      return 'When its webhook is called';
    case 'checks':
      return "When a pull request's checks fail";
    default:
      return '';
  }
}

function intervalInWords(minutes: number): string {
  // Days have to be tried before hours. 2880 minutes can be divided by both, and would otherwise
  // read "Every 48 hours" instead of "Every 2 days". 90 fits neither and stays in minutes.
  if (minutes % MINUTES_A_DAY === 0) return every(minutes / MINUTES_A_DAY, 'day');
  return minutes % 60 === 0 ? every(minutes / 60, 'hour') : every(minutes, 'minute');
}

const every = (count: number, unit: string) => `Every ${count === 1 ? unit : `${count} ${unit}s`}`;

const weekdayClock = dateFormat({ weekday: 'short', hour: '2-digit', minute: '2-digit' });

/** "in 20 minutes", "Tue 14:30", "on 5 Mar 2027, 14:30". */
export function nextInWords(at: string, now = Date.now()): string {
  const wait = Date.parse(at) - now;
  // A moment that has passed gives a negative wait and ends here too.
  if (wait < MINUTE_MS) return 'in under a minute';
  // Rounds to the nearest minute, so a wait just under an hour reads "in 60 minutes".
  if (wait < HOUR_MS) return `in ${counted(Math.round(wait / MINUTE_MS), 'minute')}`;
  if (wait < 12 * HOUR_MS) return `in ${counted(Math.round(wait / HOUR_MS), 'hour')}`;
  // Within seven days a weekday and time mean one moment only. From then on the weekday comes
  // round again, so the date is written out.
  return wait < 7 * 24 * HOUR_MS ? weekdayClock(new Date(at)) : `on ${formatDateTime(at)}`;
}
