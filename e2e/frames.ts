// How evenly a page draws, read from the browser's own tracing.
import type { Page } from '@playwright/test';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds: when it began, how long it lasted, and the processor's time that it took. */
  ts: number;
  dur?: number;
  tdur?: number;
  args: { frame_reporter?: { state: string; frame_sequence: number } };
}

export const FRAME_MS = 1000 / 60;

/** The browser's own work of bringing a page to the display. */
const DRAWING = new Set([
  'UpdateLayoutTree',
  'Layout',
  'PrePaint',
  'Paint',
  'UpdateLayer',
  'Layerize',
  'Commit',
  'HitTest',
  'ScrollLayer',
]);

export interface Frames {
  /** Frames that reached the display, and those that had something to show and came too late. */
  shown: number;
  dropped: number;
  /** The script thread's work that began in each sixtieth of a second, the least first, in ms of the processor. */
  work: number[];
  /** The same without the browser's drawing, except where script has asked for it and waits. */
  script: number[];
}

export async function traceFrames(page: Page, during: () => Promise<unknown>): Promise<Frames> {
  const browser = page.context().browser()!;
  const categories = [
    'blink.user_timing',
    'devtools.timeline',
    'disabled-by-default-devtools.timeline',
    'disabled-by-default-devtools.timeline.frame',
  ];
  await browser.startTracing(page, { categories });
  await page.evaluate(() => void performance.mark('script thread'));
  await during();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };

  const start = traceEvents.find(({ name }) => name === 'script thread')!;
  const work = new Map<number, number>();
  const script = new Map<number, number>();
  const shown = new Set<number>();
  const dropped = new Set<number>();
  const add = (to: Map<number, number>, frame: number, us: number) => to.set(frame, (to.get(frame) ?? 0) + us / 1000);
  let frame = 0;
  let outerEnd = 0;
  for (const { name, pid, tid, ts, dur = 0, tdur = 0, args } of traceEvents.sort((one, other) => one.ts - other.ts)) {
    if (pid !== start.pid || ts < start.ts) continue;
    if (name === 'RunTask' && tid === start.tid) {
      frame = Math.floor((ts - start.ts) / 1000 / FRAME_MS);
      add(work, frame, tdur);
      add(script, frame, tdur);
    }
    // Both drawing and script can hold further drawing, which must not count twice.
    if (tid === start.tid && ts >= outerEnd && (name === 'FunctionCall' || DRAWING.has(name))) {
      outerEnd = ts + dur;
      if (DRAWING.has(name)) add(script, frame, -tdur);
    }
    const report = name === 'PipelineReporter' ? args.frame_reporter : undefined;
    if (report?.state.startsWith('STATE_PRESENTED')) shown.add(report.frame_sequence);
    if (report?.state === 'STATE_DROPPED') dropped.add(report.frame_sequence);
  }
  const inOrder = (frames: Map<number, number>) => [...frames.values()].sort((a, b) => a - b);
  return {
    shown: shown.size,
    dropped: [...dropped].filter((frame) => !shown.has(frame)).length,
    work: inOrder(work),
    script: inOrder(script),
  };
}

/** The time within which this share of the frames stays. */
export const within = (frames: number[], share: number) => frames[Math.ceil(share * frames.length) - 1] ?? NaN;
