// The hub keeps times of day as minutes since midnight.
import { twoDigits } from '@/lib/two-digits';

/** "09:05" */
export const minuteToTime = (minute: number) => `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}`;
