// The bars of a computer's vitals.
import type { MeterLevel } from '@/data/vitals/figures';
import { fullestDisk, fullestFirst, level } from '@/data/vitals/figures';
import type { VitalsReading, VitalsReport } from '@/data/vitals/records';
import { clamp } from '@/lib/clamp';
import { percent } from '@/lib/percent-words';
import { bytes } from '@/lib/size-words';

/**
 * The bar and the words are kept apart: a CPU share of 130 gives a fill of 100 but is shown as
 * "130%".
 */
export interface MeterModel {
  key: string;
  label: string;
  /** From 0 to 100. */
  fill: number;
  shown: string;
  level: MeterLevel | 'none';
}

/**
 * Leaves out key and label because the mount serves as both.
 */
export interface DiskRow extends Omit<MeterModel, 'key' | 'label'> {
  mount: string;
  detail: string;
}

/**
 * Stands in for a figure that is missing, so its meter keeps its place with an empty bar and a
 * dash.
 */
const UNREAD = { fill: 0, shown: '–', level: 'none' } as const;

/** The bar ends at 0 and 100, but the level is that of the share itself. */
const filled = (share: number, shown: string, limit?: number) => ({
  fill: clamp(share, 0, 100),
  shown,
  level: level(share, limit),
});

/** Processor, memory and the fullest disk. */
export function vitalsMeters({ reading, rules }: VitalsReport): MeterModel[] {
  // With no reading all three parts are undefined, and the three meters still come back in the
  // same order, unread. Memory and disk bring a limit from the rules, whereas CPU passes none.
  const { cpu, memory, disks } = reading ?? {};
  // The words tell the free space while the bar tells the share: a disk at 80 percent can read "3
  // KB free".
  const disk = fullestDisk(disks);
  return [
    { key: 'cpu', label: 'CPU', ...(cpu ? filled(cpu.percent, percent(cpu.percent)) : UNREAD) },
    {
      key: 'memory',
      label: 'Memory',
      ...(memory
        ? filled(memory.percent, `${percent(memory.percent)} · ${bytes(memory.used)}`, rules.memory.over)
        : UNREAD),
    },
    {
      key: 'disk',
      label: disk ? `Disk ${disk.mount}` : 'Disk',
      ...(disk ? filled(disk.percent, `${bytes(disk.free)} free`, rules.disk.over) : UNREAD),
    },
  ];
}

/** The fullest first. */
export const diskRows = ({ disks }: VitalsReading, limit?: number): DiskRow[] =>
  fullestFirst(disks).map((disk) => ({
    mount: disk.mount,
    ...filled(disk.percent, percent(disk.percent), limit),
    detail: `${bytes(disk.used)} of ${bytes(disk.total)} · ${bytes(disk.free)} free`,
  }));
