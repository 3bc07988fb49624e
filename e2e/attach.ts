import type { Page } from '@playwright/test';

const TYPES: Record<string, string> = { png: 'image/png', mp4: 'video/mp4' };

/** Attaches a small file through the attach menu of the box with this test id. */
export async function attachFile(page: Page, box: string, name: string, source = 'files') {
  await page.getByTestId(`${box}-attach`).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId(`${box}-attach-${source}`).click();
  const mimeType = TYPES[name.split('.').at(-1)!] ?? 'text/plain';
  await (await chooser).setFiles({ name, mimeType, buffer: Buffer.from(`This is ${name}`) });
}
