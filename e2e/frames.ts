// How evenly a page draws, read from the browser's own tracing.
import type { Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds: when it began, and the processor's time that it took. */
  ts: number;
  tdur?: number;
  args: { frame_reporter?: { state: string; frame_sequence: number } };
}

export const FRAME_MS = 1000 / 60;

export interface Frames {
  /** Frames that reached the display, and those that had something to show and came too late. */
  shown: number;
  dropped: number;
  /** The script thread's work that began in each sixtieth of a second, the least first, in ms of the processor. */
  work: number[];
}

export async function traceFrames(page: Page, during: () => Promise<unknown>): Promise<Frames> {
  const browser = page.context().browser()!;
  const categories = [
    'blink.user_timing',
    'disabled-by-default-devtools.timeline',
    'disabled-by-default-devtools.timeline.frame',
  ];
  await browser.startTracing(page, { categories });
  await page.evaluate(() => void performance.mark('script thread'));
  await during();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };

  const start = traceEvents.find(({ name }) => name === 'script thread')!;
  const work = new Map<number, number>();
  const shown = new Set<number>();
  const dropped = new Set<number>();
  for (const { name, pid, tid, ts, tdur = 0, args } of traceEvents) {
    if (pid !== start.pid || ts < start.ts) continue;
    if (name === 'RunTask' && tid === start.tid) {
      const frame = Math.floor((ts - start.ts) / 1000 / FRAME_MS);
      work.set(frame, (work.get(frame) ?? 0) + tdur / 1000);
    }
    const report = name === 'PipelineReporter' ? args.frame_reporter : undefined;
    if (report?.state.startsWith('STATE_PRESENTED')) shown.add(report.frame_sequence);
    if (report?.state === 'STATE_DROPPED') dropped.add(report.frame_sequence);
  }
  return {
    shown: shown.size,
    dropped: [...dropped].filter((frame) => !shown.has(frame)).length,
    work: [...work.values()].sort((a, b) => a - b),
  };
}

/** The work that this share of the frames stays within. */
export const workWithin = ({ work }: Frames, share: number) => work[Math.ceil(share * work.length) - 1] ?? NaN;
