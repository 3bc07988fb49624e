// A phone in a browser: a hub of its own, the browser build of the app, and a page at phone size.
import path from 'node:path';

import type { Browser, BrowserContextOptions, Page } from '@playwright/test';

import { threadIn } from '../local-hub/areas/sessions';
import { createHub } from '../local-hub/create-hub';
import type { Hub, HubOptions } from '../local-hub/hub';
import type { RunningHub } from '../local-hub/server';
import { serveHub } from '../local-hub/server';

const BUILD = path.resolve('dist');

/** The most that Android's own bar covers at the bottom. */
export const SYSTEM_BAR = 48;

export const PHONE: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  locale: 'en-GB',
  timezoneId: 'Europe/London',
};

export interface ServedHub extends RunningHub {
  hub: Hub;
  /** Ends the server, and starts it again at the same address after what happens meanwhile. */
  restart(meanwhile: () => void): Promise<void>;
}

export async function serveApp(options?: HubOptions): Promise<ServedHub> {
  const hub = createHub(options);
  let running = await serveHub(hub, { app: BUILD });
  const { address } = running;
  return {
    hub,
    address,
    stop: () => running.stop(),
    async restart(meanwhile) {
      await running.stop();
      meanwhile();
      running = await serveHub(hub, { app: BUILD, port: Number(new URL(address).port) });
    },
  };
}

/** The first company, for a test that makes something happen there. */
export const placeOf = ({ hub }: ServedHub) => ({ hub, company: hub.companies[0]! });

export const threadOf = (served: ServedHub, id: string) => threadIn(placeOf(served).company, id);

/** A page that is signed in already, as a phone with a kept sign-in is. */
export async function signedInPage(
  browser: Browser,
  { hub, address }: ServedHub,
  personId = 'p-mara',
  options: BrowserContextOptions = {},
): Promise<Page> {
  const context = await browser.newContext({ ...PHONE, baseURL: address, ...options });
  const signIn = JSON.stringify({ hub: address, token: hub.startSession(personId).token });
  await context.addInitScript((kept) => {
    // Only at the first load, as what the app itself changes there must last.
    if (window !== top || sessionStorage.getItem('signed-in')) return;
    sessionStorage.setItem('signed-in', '1');
    localStorage.setItem('secure:orvane.signIn', kept);
  }, signIn);
  const page = await context.newPage();
  const tools = await context.newCDPSession(page);
  await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: SYSTEM_BAR } });
  return page;
}

/** Opens an address, and waits until the app has drawn and asks the hub for nothing more. */
export async function openAndRest(page: Page, address: string) {
  await page.goto(address);
  await page.waitForFunction(() => document.getElementById('root')?.innerText);
  const answered = () => page.evaluate(() => performance.getEntriesByType('resource').length);
  for (let before = -1; before !== (before = await answered());) await page.waitForTimeout(300);
}
