import type { Preferences } from '@/core/hub/preferences/records';
import type { Time } from '../time-words';
import { dateFormat, dayAndMonth, shortAgo, words } from '../time-words';

// The person's own clock follows the phone's language.
const clock24 = dateFormat({ hour: '2-digit', minute: '2-digit', hourCycle: 'h23' }, []);
const clock12 = dateFormat({ hour: 'numeric', minute: '2-digit', hourCycle: 'h12' }, []);

/** The moment as the person likes to read times. */
export function shortMoment(time: Time, clock: Preferences['timestamps'], now = Date.now()): string {
  if (clock === 'relative') return shortAgo(time, now);
  return words(time, (at) => {
    const clockTime = (clock === 'clock_24' ? clock24 : clock12)(at);
    const today = at.toDateString() === new Date(now).toDateString();
    return today ? clockTime : `${dayAndMonth(at)} ${clockTime}`;
  });
}
