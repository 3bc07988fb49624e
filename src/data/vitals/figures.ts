// The figures of a reading, written short. `formatSize` writes the sizes of files: "512 bytes" where this says "512 B".
import { counted } from '@/lib/counted';

import type { VitalsDisk, VitalsReading } from './records';

export const WARN_AT = 75;
export const DANGER_AT = 90;

export type MeterLevel = 'ok' | 'warn' | 'danger';

/** How full a meter is. One that is in danger early warns 5 percent before that. */
export function level(percent: number, dangerAt = DANGER_AT): MeterLevel {
  if (percent >= dangerAt) return 'danger';
  return percent >= Math.min(WARN_AT, dangerAt - 5) ? 'warn' : 'ok';
}

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB'];
const STEP = 1024;

const toTenth = (value: number) => Math.round(value * 10) / 10;

/** "512 B", "1.5 KB", "12 GB". */
export function bytes(size: number): string {
  let amount = Math.max(size, 0);
  let unit = 0;
  while (amount >= STEP && unit < UNITS.length - 1) {
    amount /= STEP;
    unit += 1;
  }
  return `${amount >= 10 || unit === 0 ? Math.round(amount) : toTenth(amount)} ${UNITS[unit]}`;
}

export const rate = (perSecond: number) => `${bytes(perSecond)}/s`;

/** "58%", and "0.4%" of something small. */
export const percent = (share: number) => `${share > 0 && share < 1 ? toTenth(share) : Math.round(share)}%`;

/** "3 days 4 h", "2 h 10 min". */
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

/** How often readings come, from nanoseconds: "every 10 s". */
export function cadence(every: number): string {
  const seconds = Math.round(every / 1e9);
  return seconds >= 60 ? 'every minute' : `every ${seconds} s`;
}

/** The first of the fullest. */
export const fullestDisk = (disks: VitalsDisk[] = []): VitalsDisk | undefined =>
  disks.reduce<VitalsDisk | undefined>(
    (fullest, disk) => (fullest && fullest.percent >= disk.percent ? fullest : disk),
    undefined,
  );

/** The load of the last minute for each core. */
export const coreLoad = (load: VitalsReading['load'], cores: number | undefined) =>
  load && cores ? Math.round((load.one / cores) * 100) / 100 : undefined;
