/*
 * Checks the words of triggers, the reading and writing of times of day, and how a digest's text
 * is split into its range and its body.
 */
import { digestParts } from './digest-parts';
import type { AutomationTrigger } from './records';
import { minuteToTime } from './time-of-day';
import { timeToMinute } from './manage/time-of-day';
import { triggerInWords } from './trigger-words';

// Missing fields still give words: "?" for an interval, midnight for a daily time. 425 is 7 * 60 +
// 5.
test.each<[AutomationTrigger, string]>([
  [{ kind: 'interval', interval_minutes: 1 }, 'Every minute'],
  [{ kind: 'interval', interval_minutes: 120 }, 'Every 120 minutes'],
  [{ kind: 'interval' }, 'Every ? minutes'],
  [{ kind: 'daily', at_minute: 425 }, 'Daily at 07:05'],
  [{ kind: 'daily' }, 'Daily at 00:00'],
  [{ kind: 'cron', cron: '@daily' }, 'Cron @daily'],
  [{ kind: 'webhook' }, 'A webhook is called'],
  [{ kind: 'github', event: 'pull_request.opened' }, 'GitHub: a pull request is opened'],
  [{ kind: 'github', event: 'ci.done_now' }, 'GitHub: ci done now'],
  [{ kind: 'slack', event: '' }, 'Slack: any event'],
  [{ kind: 'moon' as 'once', event: 'push' }, 'moon: someone pushes'],
])('%j: "%s"', (trigger, words) => expect(triggerInWords(trigger)).toBe(words));

// The hour may have one digit, the minute needs two. 23:59 is the last minute, 23 * 60 + 59 =
// 1439.
test.each([
  ['9:05', 545],
  [' 09:00 ', 540],
  ['00:00', 0],
  ['23:59', 1439],
  ['24:00', undefined],
  ['7:60', undefined],
  ['9:5', undefined],
  ['0900', undefined],
])('the time "%s" is the minute %s', (text, minute) => {
  expect(timeToMinute(text)).toBe(minute);
  // Writing the minute gives the typed time back, once "9:05" is padded to "09:05".
  if (minute !== undefined) expect(minuteToTime(minute)).toBe(text.trim().padStart(5, '0'));
});

// A text of one paragraph is all body and has no range.
test.each([
  ['All in one', '', 'All in one'],
  ['**Usage** · Yesterday\n\n**12**\n\nMore', 'Yesterday', '**12**\n\nMore'],
  ['Usage, yesterday\n\nMore', 'Usage, yesterday', 'More'],
  ['**Usage**\n\nMore', '**Usage**', 'More'],
])('the digest %j', (text, range, body) => expect(digestParts(text)).toEqual({ range, body }));
