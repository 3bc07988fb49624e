// The figures of a reading, written short.
import { bytes } from '@/lib/size-words';

import type { VitalsDisk, VitalsReading } from './records';

export const WARN_AT = 75;
export const DANGER_AT = 90;

export type MeterLevel = 'ok' | 'warn' | 'danger';

/** How full a meter is. One that is in danger early warns 5 percent before that. */
export function level(percent: number, dangerAt = DANGER_AT): MeterLevel {
  if (percent >= dangerAt) return 'danger';
  return percent >= Math.min(WARN_AT, dangerAt - 5) ? 'warn' : 'ok';
}

export const rate = (perSecond: number) => `${bytes(perSecond)}/s`;

/** How often readings come, from nanoseconds: "every 10 s". */
export function cadence(every: number): string {
  const seconds = Math.round(every / 1e9);
  return seconds >= 60 ? 'every minute' : `every ${seconds} s`;
}

export const fullestFirst = (disks: VitalsDisk[] = []) => [...disks].sort((a, b) => b.percent - a.percent);

/** The first of the fullest. */
export const fullestDisk = (disks?: VitalsDisk[]) => fullestFirst(disks)[0];

/** The load of the last minute for each core. */
export const coreLoad = (load: VitalsReading['load'], cores: number | undefined) =>
  load && cores ? Math.round((load.one / cores) * 100) / 100 : undefined;
