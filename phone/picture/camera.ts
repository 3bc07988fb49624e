// Takes the pictures of one phone, on a page that knows its fonts and images.
import fs from 'node:fs';

import type { Page } from '@playwright/test';

import type { Display } from '../display';
import { borrowBrowser, returnBrowser } from './browser';

/** Never asked for: the camera answers itself. */
const HERE = 'http://phone.invalid';

export interface Resource {
  body: Buffer;
  type: string;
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
    if (!this.page) return;
    await this.page.close();
    this.page = undefined;
    await returnBrowser();
  }

  private async open() {
    const { width, height } = this.display;
    const page = await (await borrowBrowser()).newPage({ viewport: { width, height }, deviceScaleFactor: 2 });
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
