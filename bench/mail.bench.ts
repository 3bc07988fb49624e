// The mail tab with 2,000 conversations, scrolled at a sixth of the processor's speed.
import type { Browser } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { signedInPage } from '../e2e/phone';
import type { MailThread } from '../src/data/mail/records';
import { inBrowser, openSettled, scrolling } from './browser';

const THREADS = 2000;

async function mailTab(browser: Browser, served: ServedHub) {
  const page = await signedInPage(browser, served);
  // The local hub lists a hundred conversations at most, so its answer is repeated.
  await page.route('**/mail/threads?*', async (route) => {
    const { threads } = (await (await route.fetch()).json()) as { threads: MailThread[] };
    const many = Array.from({ length: THREADS }, (_, at) => ({ ...threads[at % threads.length], id: `mail-${at}` }));
    await route.fulfill({ json: { threads: many } });
  });
  await openSettled(page, '/mail');
  return { scrolling: await scrolling(page, page.getByTestId('mail-list')) };
}

export default { name: 'The mail tab in a browser', run: () => inBrowser(mailTab) };
