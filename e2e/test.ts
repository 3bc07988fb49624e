// The browser tests' own `test`: each has a hub to itself, whose data and faults it can set.
import { test as base } from '@playwright/test';

import type { ServedHub } from './phone';
import { serveApp, signedInPage } from './phone';

interface Phone {
  /** How many sessions each company has at least. */
  sessions: number;
  served: ServedHub;
  /** Opens the app in a window of its own, signed in as this person. */
  openAs(personId: string, route?: string): ReturnType<typeof signedInPage>;
}

export const test = base.extend<Phone>({
  sessions: [0, { option: true }],
  served: async ({ sessions }, provide) => {
    const served = await serveApp({ sessions });
    await provide(served);
    await served.stop();
  },
  baseURL: ({ served }, provide) => provide(served.address),
  openAs: async ({ browser, served, viewport }, provide) => {
    const pages: Awaited<ReturnType<typeof signedInPage>>[] = [];
    await provide(async (personId, route = '/') => {
      const page = await signedInPage(browser, served, personId, { viewport });
      pages.push(page);
      await page.goto(route);
      return page;
    });
    for (const page of pages) await page.context().close();
  },
});

export { expect } from '@playwright/test';
