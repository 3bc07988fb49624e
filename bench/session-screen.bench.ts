// A session of 10,000 events in a browser, at a sixth of the processor's speed: while its agent writes 50 words a second,
// and opened again beside one of 200 events.
import type { Browser, CDPSession, Page } from '@playwright/test';

import { KIND } from '@/core/session/log/log-event';

import { keepWriting } from '../e2e/busy-agent';
import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { signedInPage } from '../e2e/phone';
import { boxOf, sessionOn } from '../e2e/session-page';
import { say } from '../local-hub/turns';
import { figures, inBrowser, scrolling, slowDown } from './browser';
import { median } from './measure';

const LONG = 't-tidewater-7';
const OPENINGS = 10;
const LAST_WORDS = 'That was the last of them.';

/** The session, opened from the sessions tab, with `count` events held by the phone. */
async function openWith(count: number, browser: Browser, served: ServedHub) {
  const session = sessionOn(served, LONG);
  const page = await signedInPage(browser, served);
  await page.goto('/');
  await page.getByTestId(`session-${LONG}`).click();
  await page.getByTestId('live-status').waitFor();

  // The phone holds the newest 200 events. The others come without a live message, and it reads them when it notices
  // the gap.
  const { events } = session;
  // Copied rewinds are left out, as each would hide everything since its original.
  const turns = events.filter(({ kind }) => kind !== KIND.rewound && kind !== KIND.rewindUndone);
  for (let added = 0; added < count - 201; added++) {
    events.push({ ...turns[added % turns.length]!, seq: events.length + 1 });
  }
  session.log(say(LAST_WORDS));
  await page.getByText(LAST_WORDS).last().waitFor();
  await page.waitForTimeout(2000);
  return page;
}

async function whileWriting(browser: Browser, served: ServedHub) {
  const page = await openWith(10_000, browser, served);
  await slowDown(page);
  const stop = keepWriting(served, LONG);
  const streaming = await traceFrames(page, () => page.waitForTimeout(5000));
  const typing = await traceFrames(page, () => boxOf(page).pressSequentially('look at the tide table', { delay: 150 }));
  const scrolled = await scrolling(page, page.getByTestId('conversation').locator('> * > *').first(), 'back');
  stop();
  return { streaming: figures(streaming), typing: figures(typing), scrolling: scrolled };
}

async function metric(tools: CDPSession, wanted: 'ScriptDuration' | 'JSHeapUsedSize') {
  const { metrics } = await tools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === wanted)?.value ?? NaN;
}

async function openings(page: Page, slowed = 6) {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const costs: number[] = [];
  const heaps: number[] = [];
  for (let count = 0; count < OPENINGS; count++) {
    await page.getByTestId('back').click();
    await page.waitForTimeout(700);
    // Only the opening is slowed down. The tap and the waiting happen inside the page, as a locator's search would
    // count as the app's script.
    await tools.send('Emulation.setCPUThrottlingRate', { rate: slowed });
    const before = await metric(tools, 'ScriptDuration');
    await page.evaluate(`(async () => {
      document.querySelector('[data-testid="session-${LONG}"]').click();
      const shown = () => document.querySelector('[data-testid="conversation"]')?.textContent.includes('${LAST_WORDS}');
      for (let looks = 0; !shown(); looks++) {
        if (looks > 600) throw new Error('The session did not open.');
        await new Promise(requestAnimationFrame);
      }
    })()`);
    await page.waitForTimeout(1500);
    costs.push(1000 * ((await metric(tools, 'ScriptDuration')) - before));
    await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await tools.send('HeapProfiler.collectGarbage');
    heaps.push((await metric(tools, 'JSHeapUsedSize')) / 2 ** 20);
  }
  await page.context().close();
  return {
    'script, median': `${median(costs).toFixed(0)} ms`,
    'memory after each opening, MB': heaps.map((heap) => heap.toFixed(1)).join(' '),
  };
}

export default {
  name: 'A long session in a browser',
  async run() {
    await inBrowser(whileWriting);
    await inBrowser(async (browser, served) => ({
      'opened again, 200 events': await openings(await openWith(200, browser, served)),
      'opened again, 10,000 events': await openings(await openWith(10_000, browser, served)),
    }));
    // The browser turns more and more script into machine code, and keeps that in the same memory. Without this, what
    // grows is the app's own.
    await inBrowser(
      async (browser, served) => ({
        'the same, interpreted': await openings(await openWith(10_000, browser, served), 1),
      }),
      undefined,
      ['--jitless'],
    );
  },
};
