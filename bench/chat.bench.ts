// A conversation of 5,000 messages with ten pages loaded, at a sixth of the processor's speed: scrolling back through
// older pages, and typing.
import type { Browser } from '@playwright/test';

import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { signedInPage } from '../e2e/phone';
import { fillConversation } from '../e2e/talk';
import { figures, inBrowser, openSettled, scrolling } from './browser';

const PAGES_LOADED = 10;

async function conversation(browser: Browser, served: ServedHub) {
  fillConversation(served, 'c-relay', 5000);
  const page = await signedInPage(browser, served);
  let pages = 1;
  page.on('request', (request) => (pages += Number(request.url().includes('before='))));
  await openSettled(page, '/chat/c-relay');
  while (pages < PAGES_LOADED) {
    await page.getByTestId('conversation').hover();
    await page.mouse.wheel(0, -1500);
    await page.waitForTimeout(100);
  }
  await page.waitForTimeout(1000);
  const loaded = pages;

  // The list grows at its top, so its offset says nothing. How far it went is told by the pages that were read.
  const { points: _, ...back } = await scrolling(page, page.getByTestId('conversation'), 'back');
  const box = page.getByTestId('chat-composer-input');
  const typing = await traceFrames(page, () => box.pressSequentially('readings freeze at high tide', { delay: 100 }));
  return { 'scrolling back': { ...back, 'older pages': pages - loaded }, typing: figures(typing) };
}

export default { name: 'A long conversation in a browser', run: () => inBrowser(conversation) };
