// A device's live view in a browser: what a picture costs at 30 a second, and whether memory stays level over 3,000.
import { setTimeout as sleep } from 'node:timers/promises';

import type { Browser } from '@playwright/test';

import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage } from '../e2e/phone';
import { rollScreen, screenOf, viewsOf } from '../local-hub/live-devices/device-views';
import { figures, inBrowser } from './browser';

const PICTURES = 3000;
const ROUND = 500;
const PER_SECOND = 30;

async function liveView(browser: Browser, served: ServedHub) {
  const { company } = placeOf(served);
  const device = company.testDevices.find(({ id }) => id === 'sim-17')!;
  const page = await signedInPage(browser, served);
  const tools = await page.context().newCDPSession(page);
  await page.goto('/devices/m-mara-laptop');
  await page.getByTestId('device-sim-17').click();
  await page.getByTestId('device-picture').locator('img').waitFor();

  // The pretend device cannot paint so fast, so a second of film is repeated. A number after each JPEG makes it a new
  // picture.
  const screen = screenOf(device);
  const film = Array.from({ length: PER_SECOND }, () => (screen.roll(), screen.jpeg()));
  let number = 0;
  let picture = screen.jpeg();
  screen.jpeg = () => picture;

  /** Each picture is a new one, and is drawn before the next is made. */
  async function stream(pictures: number) {
    for (let count = 0; count < pictures; count++) {
      const pause = sleep(1000 / PER_SECOND - 1);
      number += 1;
      picture = Buffer.concat([film[number % PER_SECOND]!, Buffer.from(String(number))]);
      rollScreen(company, device);
      while ([...viewsOf(company)].some(({ awaitsAck }) => awaitsAck)) await sleep(1);
      await pause;
    }
  }

  console.table({ '100 pictures': figures(await traceFrames(page, () => stream(100))) });

  const table: Record<string, object> = {};
  for (let shown = ROUND; shown <= PICTURES; shown += ROUND) {
    const start = performance.now();
    await stream(ROUND);
    const seconds = (performance.now() - start) / 1000;
    await tools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await tools.send('Runtime.getHeapUsage');
    const { nodes } = await tools.send('Memory.getDOMCounters');
    table[`after ${shown}`] = {
      'a second': Math.round(ROUND / seconds),
      heap: `${(usedSize / 2 ** 20).toFixed(1)} MB`,
      nodes,
    };
  }
  return table;
}

export default { name: 'A live device in a browser', run: () => inBrowser(liveView) };
