// The browser that draws the pictures: one for all phones of the process.
import fs from 'node:fs';

import type { Browser, Page } from '@playwright/test';
import { chromium } from '@playwright/test';

import type { Display } from '../display';

/** Never asked for: the camera answers itself. */
const HERE = 'http://phone.invalid';

export interface Resource {
  body: Buffer;
  type: string;
}

let browser: Promise<Browser> | undefined;

export const openBrowser = () =>
  // Without hinting, letters take the width that they have on a phone.
  (browser ??= chromium.launch({ executablePath: process.env.ORVANE_BROWSER, args: ['--font-render-hinting=none'] }));

export async function closeCamera() {
  const open = browser;
  browser = undefined;
  await (await open)?.close();
}

export class Camera {
  private page: Page | undefined;
  private readonly resources = new Map<string, () => Promise<Resource | null>>();

  constructor(private readonly display: Display) {}

  /** An address under which the page finds something. */
  offer(name: string, load: () => Promise<Resource | null>): string {
    const address = `${HERE}/${encodeURIComponent(name)}`;
    this.resources.set(address, load);
    return address;
  }

  offerFile = (file: string) => this.offer(file, async () => ({ body: fs.readFileSync(file), type: 'font/ttf' }));

  async take(html: string, file: string) {
    const page = (this.page ??= await this.open());
    await page.evaluate(async (inner) => {
      document.body.innerHTML = inner;
      await document.fonts.ready;
      await Promise.all([...document.images].map((image) => image.decode().catch(() => {})));
    }, html);
    await page.screenshot({ path: file });
  }

  async close() {
    await this.page?.close();
    this.page = undefined;
  }

  private async open() {
    const { width, height } = this.display;
    const page = await (await openBrowser()).newPage({ viewport: { width, height }, deviceScaleFactor: 2 });
    await page.route(`${HERE}/**`, async (route) => {
      const found = await this.resources.get(route.request().url())?.();
      if (found) await route.fulfill({ body: found.body, contentType: found.type });
      else if (route.request().isNavigationRequest())
        await route.fulfill({ body: '<!doctype html>', contentType: 'text/html' });
      else await route.abort();
    });
    await page.goto(HERE);
    return page;
  }
}
