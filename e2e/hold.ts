import type { Page } from '@playwright/test';

/** Keeps what the page posts to this address on its way, until the function that it gives is called. */
export async function holdPosts(page: Page, address: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(address, async (route) => {
    if (route.request().method() === 'POST') await released;
    await route.continue();
  });
  return release;
}
