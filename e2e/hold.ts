// Requests that stay on their way until the test says otherwise.
import type { Page } from '@playwright/test';

/** Keeps such requests of the page from the hub until the function that it gives is called. */
export async function holdBack(page: Page, method: string, address: string | RegExp) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(address, async (route) => {
    if (route.request().method() === method) await released;
    await route.continue();
  });
  return release;
}

/** Holds back the next call to this address. The function that it gives lets the call arrive, or loses it. */
export async function holdCall(page: Page, address: RegExp, method?: string) {
  let decide: (fate: 'continue' | 'abort') => void;
  const decided = new Promise<'continue' | 'abort'>((resolve) => (decide = resolve));
  let held = false;
  await page.route(address, async (route) => {
    if (held || (method && route.request().method() !== method)) return route.fallback();
    held = true;
    return route[await decided]();
  });
  return { arrive: () => decide('continue'), lose: () => decide('abort') };
}
