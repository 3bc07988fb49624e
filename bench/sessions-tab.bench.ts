// The sessions tab in a browser, with 500 sessions and an agent at work: scrolling at a sixth of the processor's speed,
// beside the same movement over rows that are all there and need no script; and typing.

import type { Browser, Page } from '@playwright/test';

import { keepWriting } from '../e2e/busy-agent';
import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage, threadOf } from '../e2e/phone';
import { change } from '../local-hub/session-log';
import { figures, inBrowser, openSettled, scrolling } from './browser';

const WORKS = 't-tidewater-8';

async function sessionsTab(browser: Browser, served: ServedHub) {
  const table: Record<string, object> = {};

  async function measure(name: string, trace: (page: Page) => Promise<object>) {
    const page = await signedInPage(browser, served);
    await openSettled(page, '/');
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
  return table;
}

export default { name: 'The sessions tab in a browser', run: () => inBrowser(sessionsTab, { sessions: 500 }) };
