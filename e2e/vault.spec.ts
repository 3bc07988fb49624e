import { holdBack } from './hold';
import { placeOf } from './phone';
import { expect, test } from './test';

test('a value is revealed for a reason, copied, and then kept nowhere', async ({ openAs, served }) => {
  const { vault } = placeOf(served).company;
  const page = await openAs('p-mara', '/vault');
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const tap = (id: string) => page.getByTestId(id).click();
  const sheet = page.getByTestId('vault-reveal-sheet');
  const clipboard = () => page.evaluate(() => navigator.clipboard.readText());
  // Every value of the samples holds this word.
  const leftBehind = () =>
    page.evaluate(() => (document.body.outerHTML + JSON.stringify([localStorage, sessionStorage])).includes('sample-'));

  await tap('secret-database');
  await page.getByTestId('production-reason-input').fill('  ');
  await tap('reveal-button');
  await expect(sheet).toContainText('Enter a short reason');
  await page.getByTestId('production-reason-input').fill(' Restoring a backup ');
  await tap('reveal-button');
  await tap('copy-revealed');
  await expect.poll(clipboard).toMatch(/^postgres:.*sample-spring-tide/);
  expect(await leftBehind()).toBe(true);
  await tap('hide-revealed');
  await expect.poll(leftBehind).toBe(false);
  await tap('sheet-close');

  // The answer for one item comes when another is open.
  const answer = await holdBack(page, 'POST', '**/weather/reveal');
  await tap('secret-weather');
  await tap('reveal-button');
  await tap('sheet-close');
  await tap('secret-database');
  await expect(page.getByTestId('production-reason-input')).toHaveValue('');
  const answered = page.waitForEvent('requestfinished', (request) => request.url().endsWith('/weather/reveal'));
  answer();
  await answered;
  await tap('reveal-button');
  await expect(sheet).toContainText('Enter a short reason');
  expect(await leftBehind()).toBe(false);
  await tap('sheet-close');

  for (const [id, words] of [
    ['signing', 'File · 2.7 KBBinary file secrets (series2.p12)'],
    ['payroll', 'Project secret · v1You do not have a read grant on this item.'],
  ] as const) {
    await tap(`secret-${id}`);
    await expect(sheet).toContainText(words);
    await expect(page.getByTestId('reveal-button')).toBeHidden();
    await tap('sheet-close');
  }

  await expect(page.getByTestId('vault-tabs')).toHaveText('Secrets 4Passwords');
  await tap('segment-passwords');
  await tap('password-sims');
  await tap('reveal-button');
  await tap('copy-revealed');
  await expect.poll(clipboard).toBe('sample-neap-tide');
  await tap('sheet-close');
  await expect.poll(leftBehind).toBe(false);
  expect(vault.reveals.map(({ id, reason }) => [id, reason])).toEqual([
    ['database', 'Restoring a backup'],
    ['weather', undefined],
    ['sims', undefined],
  ]);

  vault.enabled = false;
  await page.reload();
  await expect(page.getByText('The vault is off on this hub')).toBeVisible();
});
