// What the benchmarks of screens share: a browser, a slow processor, flicks, and the figures of its frames.
import { setTimeout as sleep } from 'node:timers/promises';

import type { Browser, CDPSession, Locator, Page } from '@playwright/test';
import { chromium } from '@playwright/test';

import type { Frames } from '../e2e/frames';
import { FRAME_MS, traceFrames, within } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { serveApp } from '../e2e/phone';
import type { HubOptions } from '../local-hub/hub';

const FLICKS = 12;

type Way = 'on' | 'back';

/**
 * A flick that moves the page by about a window's height. All touches are sent at once, each with its own time: a
 * browser holds back a debugger's touches while the page is busy, which it does not do to a finger.
 */
async function flick(tools: CDPSession, way: Way) {
  const start = Date.now() - 6 * FRAME_MS;
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number) =>
    tools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: (start + step * FRAME_MS) / 1000,
      touchPoints: type === 'touchEnd' ? [] : [{ x: 200, y: way === 'on' ? 650 - 35 * step : 250 + 35 * step }],
    });
  await Promise.all([
    touch('touchStart', 0),
    ...[1, 2, 3, 4, 5, 6].map((step) => touch('touchMove', step)),
    touch('touchEnd', 6),
  ]);
  await sleep(1000);
}

/** Opens an address, and lets what follows its first answers settle. */
export async function openSettled(page: Page, address: string) {
  await page.goto(address, { waitUntil: 'networkidle' });
  await page.waitForTimeout(2000);
}

/** From now on the page has a sixth of the processor, as a modest phone has, and no mouse for its rows to slide under. */
export async function slowDown(page: Page) {
  await page.mouse.move(0, 0);
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  return tools;
}

/** Flicks through a list at a sixth of the processor: on, or back towards its top. */
export async function scrolling(page: Page, list: Locator, way: Way = 'on') {
  const tools = await slowDown(page);
  // At this distance from the upper edge rows come into sight.
  const edge = way === 'on' ? 700 : 150;
  const gaps = await page.evaluateHandle((y) => {
    const looks = { all: 0, blank: 0 };
    setInterval(() => {
      // Where no row is drawn yet, only the tall box behind the rows can be found.
      const seen = document.elementFromPoint(200, y);
      looks.all += 1;
      if (seen && seen.clientHeight > 5000) looks.blank += 1;
    }, 100);
    return looks;
  }, edge);
  const frames = await traceFrames(page, async () => {
    for (let count = 0; count < FLICKS; count++) await flick(tools, way);
  });
  const { blank, all } = await gaps.jsonValue();
  return {
    ...figures(frames),
    blank: `${blank} of ${all} looks`,
    points: await list.evaluate(({ scrollTop }) => Math.round(scrollTop)),
  };
}

export const figures = (frames: Frames) => ({
  'script, median': `${within(frames.script, 0.5).toFixed(1)} ms`,
  '95 %': `${within(frames.script, 0.95).toFixed(1)} ms`,
  longest: `${within(frames.script, 1).toFixed(1)} ms`,
  'with drawing, 95 %': `${within(frames.work, 0.95).toFixed(1)} ms`,
  frames: frames.shown,
  dropped: frames.dropped,
});

/**
 * Under a debugger, the first error object that the app makes has the browser parse the whole bundle again, to find out
 * its line. No person's browser does that. With this setting the lines are remembered from the first time.
 */
const ONE_PARSE = '--no-enable-lazy-source-positions';

/** Runs `measure` with a browser and a hub of its own, and prints the rows that it gives. */
export async function inBrowser(
  measure: (browser: Browser, served: ServedHub) => Promise<object>,
  hub?: HubOptions,
  /** More settings of the browser's script engine. */
  engine: string[] = [],
) {
  const served = await serveApp(hub);
  const args = [`--js-flags=${[ONE_PARSE, ...engine].join(' ')}`];
  const browser = await chromium.launch({ executablePath: process.env.ORVANE_BROWSER, args });
  try {
    console.table(await measure(browser, served));
  } finally {
    await browser.close();
    await served.stop();
  }
}
