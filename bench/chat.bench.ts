// A conversation of 5,000 messages at a sixth of the processor's speed: scrolling back through its pages, and typing.
import type { Browser } from '@playwright/test';

import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { signedInPage } from '../e2e/phone';
import { fillConversation } from '../e2e/talk';
import { figures, inBrowser, openSettled, scrolling } from './browser';

async function conversation(browser: Browser, served: ServedHub) {
  fillConversation(served, 'c-relay', 5000);
  const page = await signedInPage(browser, served);
  let pages = 0;
  page.on('request', (request) => (pages += Number(request.url().includes('before='))));
  await openSettled(page, '/chat/c-relay');

  // The list grows at its top, so its offset says nothing: the pages tell how far it went.
  const { points: _, ...back } = await scrolling(page, page.getByTestId('conversation'), 'back');
  const box = page.getByTestId('chat-composer-input');
  const typing = await traceFrames(page, () => box.pressSequentially('readings freeze at high tide', { delay: 100 }));
  return { 'scrolling back': { ...back, 'older pages': pages }, typing: figures(typing) };
}

export default { name: 'A long conversation in a browser', run: () => inBrowser(conversation) };
