import type { Page } from '@playwright/test';

import { expect, test } from './test';

type Way = [fromX: number, fromY: number, toX: number, toY: number];

/** Moves fingers over the glass. */
async function drag(page: Page, ...ways: Way[]) {
  const tools = await page.context().newCDPSession(page);
  const at = (share: number) =>
    ways.map(([x, y, toX, toY], id) => ({ id, x: x + (toX - x) * share, y: y + (toY - y) * share }));
  await tools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 10; step++) {
    await tools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / 10) });
    // Else a busy browser joins the moves to one, which only begins the drag.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  await tools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('two fingers enlarge a picture, one moves it, and leafs on at its edge', async ({ openAs }) => {
  const page = await openAs('p-mara', '/issue/harbour/issue-harb-15');
  await page.getByLabel('View quay at 04:12.png').click();
  const box = async () => (await page.getByAltText('Picture 1').boundingBox())!;
  const whole = { x: 0, width: 390 };
  await expect.poll(box).toMatchObject(whole);

  await drag(page, [180, 400, 80, 400], [210, 400, 310, 400]);
  await expect.poll(async () => (await box()).width).toBeGreaterThan(800);
  const { x } = await box();
  await drag(page, [200, 400, 250, 600]);
  await expect.poll(async () => (await box()).x).toBeGreaterThan(x + 30);
  await expect(page.getByText('1 of 2')).toBeVisible();

  for (let drags = 0; drags < 4; drags++) await drag(page, [380, 400, 10, 400]);
  await expect(page.getByText('2 of 2')).toBeVisible();
  await drag(page, [10, 400, 380, 400]);
  await expect.poll(box).toMatchObject(whole);

  await page.touchscreen.tap(200, 400);
  await page.touchscreen.tap(200, 400);
  await expect.poll(async () => (await box()).width).toBeGreaterThan(800);
});

test('a picture waits for none of the others', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/issue/harbour/issue-harb-15');
  served.hub.faults.on('GET /attachments/file-flood', { delay: 60_000 });
  await page.getByLabel('View quay at 04:12.png').click();
  await expect(page.getByAltText('Picture 1')).not.toHaveJSProperty('naturalWidth', 0);
  await page.getByLabel('Next').click();
  await expect(page.getByLabel('Loading')).toBeInViewport();
});
