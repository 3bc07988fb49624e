// Takes the picture that `npm run shot` asks for.
import fs from 'node:fs';

import { chromium } from '@playwright/test';

import { openAndRest, serveApp, signedInPage } from './phone';

const [route = '/', ...words] = process.argv.slice(2);
const colorScheme = words.includes('dark') ? 'dark' : 'light';
const width = words.includes('wide') ? 430 : 360;

const served = await serveApp();
const browser = await chromium.launch({ executablePath: process.env.ORVANE_BROWSER });
const page = await signedInPage(browser, served, 'p-mara', {
  colorScheme,
  deviceScaleFactor: 2,
  viewport: { width, height: 800 },
});
page.on('pageerror', (error) => console.error(error.message));
await openAndRest(page, route);
// Things that have just arrived still slide into their places.
await page.waitForTimeout(500);

fs.mkdirSync('shots', { recursive: true });
const name = route.replace(/\W+/g, '-').replace(/^-|-$/g, '') || 'home';
const file = `shots/${name}-${colorScheme}-${width}.png`;
await page.screenshot({ path: file });
console.log(file);

await browser.close();
await served.stop();
