// A project with 2,000 issues in a browser, scrolled at a sixth of the processor's speed.
import type { Browser } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage } from '../e2e/phone';
import { addIssues } from '../local-hub/sample/issues';
import { inBrowser, openSettled, scrolling } from './browser';

async function issueList(browser: Browser, served: ServedHub) {
  addIssues(placeOf(served).company, 'harbour', 2000);
  const page = await signedInPage(browser, served);
  await openSettled(page, '/project/harbour');
  return { scrolling: await scrolling(page, page.getByTestId('issues')) };
}

export default { name: '2,000 issues in a browser', run: () => inBrowser(issueList) };
