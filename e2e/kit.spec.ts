// What only a real layout can show, tried with the kit on a narrow phone.
import { expect, test } from './test';

test.use({ viewport: { width: 360, height: 760 } });
test.beforeEach(({ page }) => page.goto('/kit'));

test('no long word pushes a component off the screen', async ({ page }) => {
  await page.getByLabel('Toasts', { exact: true }).click();
  const toast = await page.getByText('wurde nicht gespeichert').boundingBox();
  expect(toast!.x + toast!.width).toBeLessThan(360 - 30);
  expect(await page.getByTestId('kit').evaluate((kit) => kit.scrollWidth)).toBe(360);
});

for (const reducedMotion of ['no-preference', 'reduce'] as const) {
  test(`a touch beside a sheet closes it (motion: ${reducedMotion})`, async ({ page }) => {
    await page.emulateMedia({ reducedMotion });
    await page.reload();
    await page.getByLabel('More', { exact: true }).click();
    await expect(page.getByTestId('action-archive')).toBeInViewport();
    await page.getByTestId('sheet-scrim').tap({ position: { x: 180, y: 200 } });
    await expect(page.getByTestId('sheet-scrim')).toHaveCount(0);
  });
}

test('the place of a page follows its height', async ({ page }) => {
  const place = page.getByTestId('kit-page');
  const height = async () => (await place.boundingBox())?.height;
  const summary = place.frameLocator('iframe').frameLocator('iframe').getByText('Grow and shrink');
  await place.scrollIntoViewIfNeeded();
  await summary.click();
  await expect.poll(height).toBeGreaterThan(220);
  await summary.click();
  await expect.poll(height).toBeLessThan(160);
});

test('the links of a README lead to its headings and to the files beside it', async ({ openAs }) => {
  const page = await openAs('p-mara', '/ovgit/file?id=gauge-firmware&ref=main&path=docs/README.md');
  const heading = page.getByRole('heading', { name: 'Getting started' });
  await page.getByRole('link', { name: 'Getting started' }).click();
  await expect.poll(async () => (await heading.boundingBox())?.y).toBeLessThan(100);
  await page.getByRole('link', { name: 'Wiring' }).click();
  await expect(page).toHaveURL(/\/ovgit\/file\?.*path=docs%2Fwiring\.md/);
});
