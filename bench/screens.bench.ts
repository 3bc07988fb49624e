// The sessions tab in a browser, with 500 sessions and an agent at work: scrolling at a sixth of the processor's speed,
// beside the same movement over rows that are all there and need no script; and typing.
import { setTimeout as sleep } from 'node:timers/promises';

import type { CDPSession, Locator, Page } from '@playwright/test';
import { chromium } from '@playwright/test';

import { keepWriting } from '../e2e/busy-agent';
import type { Frames } from '../e2e/frames';
import { FRAME_MS, traceFrames, workWithin } from '../e2e/frames';
import { placeOf, serveApp, signedInPage, threadOf } from '../e2e/phone';
import { change } from '../local-hub/session-log';

const WORKS = 't-tidewater-8';
const FLICKS = 12;

/**
 * A flick that throws the page on by about a window's height. Its touches come all at once, each with its own time: the
 * browser holds a debugger's touches back while the page is busy, which it does not do to a finger.
 */
async function flick(tools: CDPSession) {
  const start = Date.now() - 6 * FRAME_MS;
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number) =>
    tools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: (start + step * FRAME_MS) / 1000,
      touchPoints: type === 'touchEnd' ? [] : [{ x: 200, y: 650 - 35 * step }],
    });
  await Promise.all([
    touch('touchStart', 0),
    ...[1, 2, 3, 4, 5, 6].map((step) => touch('touchMove', step)),
    touch('touchEnd', 6),
  ]);
  await sleep(1000);
}

async function scrolling(page: Page, list: Locator) {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  const gaps = await page.evaluateHandle(() => {
    const looks = { all: 0, blank: 0 };
    setInterval(() => {
      // Where no row is drawn yet, the tall box behind them shows.
      const seen = document.elementFromPoint(200, 700);
      looks.all += 1;
      if (seen && seen.clientHeight > 5000) looks.blank += 1;
    }, 100);
    return looks;
  });
  const frames = await traceFrames(page, async () => {
    for (let count = 0; count < FLICKS; count++) await flick(tools);
  });
  const { blank, all } = await gaps.jsonValue();
  return {
    ...figures(frames),
    blank: `${blank} of ${all} looks`,
    points: await list.evaluate(({ scrollTop }) => Math.round(scrollTop)),
  };
}

const figures = (frames: Frames) => ({
  'script, median': `${workWithin(frames, 0.5).toFixed(1)} ms`,
  '95 %': `${workWithin(frames, 0.95).toFixed(1)} ms`,
  longest: `${workWithin(frames, 1).toFixed(1)} ms`,
  frames: frames.shown,
  dropped: frames.dropped,
});

async function run() {
  const served = await serveApp({ sessions: 500 });
  const browser = await chromium.launch({ executablePath: process.env.ORVANE_BROWSER });
  const table: Record<string, object> = {};

  async function measure(name: string, trace: (page: Page) => Promise<object>) {
    const page = await signedInPage(browser, served);
    await page.goto('/', { waitUntil: 'networkidle' });
    await page.waitForTimeout(2000);
    table[name] = await trace(page);
    await page.context().close();
  }

  const stopWriting = keepWriting(served, WORKS);
  const updates = setInterval(() => change(placeOf(served), threadOf(served, WORKS), {}), 1000);
  await measure('scrolling', (page) => scrolling(page, page.getByTestId('sessions')));
  await measure('scrolling a plain page', async (page) => {
    await page.goto('about:blank');
    await page.setContent(`<!doctype html>${'<p style="height: 60px; margin: 0">A session</p>'.repeat(500)}`);
    return scrolling(page, page.locator(':root'));
  });
  await measure('typing', async (page) => {
    const search = page.getByTestId('session-search');
    return figures(
      await traceFrames(page, () => search.pressSequentially('readings freeze at high tide', { delay: 100 })),
    );
  });
  clearInterval(updates);
  stopWriting();

  console.table(table);
  await browser.close();
  await served.stop();
}

export default { name: 'The sessions tab in a browser', run };
