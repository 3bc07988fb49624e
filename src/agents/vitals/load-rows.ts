// What keeps a computer busy: sessions, programs and containers.
import type { VitalsReading } from '@/data/vitals/records';
import { byLocale } from '@/lib/by-locale';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { percent } from '@/lib/percent-words';
import { bytes } from '@/lib/size-words';

export const PROCESSES_SHOWN = 8;

interface Load {
  cpu: number;
  rss: number;
}

const loadWords = ({ cpu, rss }: Load) => `${percent(cpu)} CPU · ${bytes(rss)}`;

/**
 * Sorts a copy, because sort works in place and the list belongs to the reading. Higher CPU comes
 * first, and equal CPU is settled by higher memory.
 */
const busiestFirst = <One extends Load>(list: One[]) => [...list].sort((a, b) => b.cpu - a.cpu || b.rss - a.rss);

export interface SessionUseRow {
  id: string;
  title: string;
  /** The person can see this session. */
  known: boolean;
  use: string;
}

export interface SessionUse {
  rows: SessionUseRow[];
  /** Includes the runner's own use, which is no total if it is all that is known. */
  total: string;
  /**
   * Already part of the total, so it must not be added to it again.
   */
  orvane?: string;
}

export function sessionUse(
  { sessions, orvane }: Pick<VitalsReading, 'sessions' | 'orvane'>,
  titleOf: (id: string) => string | undefined,
): SessionUse {
  const rows = busiestFirst(sessions).map(({ thread_id: id, processes, ...load }) => {
    const title = titleOf(id);
    const use = `${loadWords(load)} · ${counted(processes, 'process', 'processes')}`;
    return { id, title: title || "Someone's session", known: !!title, use };
  });
  // Adds the raw figures and leaves rounding to loadWords. Sessions at 1.4 and 2.4 with 0.9 for
  // orvane make 4.7, worded as 5%, where the rounded rows alone would give 3%. Without orvane the
  // sum starts at zero.
  const sum = sessions.reduce<Load>(
    (all, { cpu, rss }) => ({ cpu: all.cpu + cpu, rss: all.rss + rss }),
    orvane ?? { cpu: 0, rss: 0 },
  );
  return { rows, total: rows.length > 0 ? `Together ${loadWords(sum)}` : '', orvane: orvane && loadWords(orvane) };
}

export interface ProcessRow {
  key: string;
  name: string;
  use: string;
}

/**
 * Sorting comes before the cut, so the rows kept are the busiest ones and not the first ones
 * reported.
 */
export const processRows = ({ processes }: Pick<VitalsReading, 'processes'>): ProcessRow[] =>
  busiestFirst(processes)
    .slice(0, PROCESSES_SHOWN)
    .map((process) => ({ key: String(process.pid), name: process.name, use: loadWords(process) }));

export interface ContainerRow extends ProcessRow {
  /**
   * True for the exact state "running" and no other, and it decides the order before the name
   * does.
   */
  running: boolean;
  detail: string;
}

/** Running containers come first. */
export const containerRows = ({ docker }: Pick<VitalsReading, 'docker'>): ContainerRow[] =>
  (docker?.containers ?? [])
    .map(({ id, name, image, state, status, cpu, mem }) => ({
      key: id,
      name,
      running: state === 'running',
      detail: dotted(image, status || state),
      use: dotted(cpu !== undefined && percent(cpu), mem !== undefined && bytes(mem)),
    }))
    .sort((a, b) => Number(b.running) - Number(a.running) || byLocale(a.name, b.name));
