import type { Page } from '@playwright/test';

import { signIn } from './sign-in';
import { expect, test } from './test';

async function addAccount(page: Page, name: string) {
  await page.getByTestId('add-account').click();
  await expect(page.getByTestId('sign-in-cancel-add')).toBeVisible();
  await signIn(page, name);
  await page.getByTestId('tab-you').click();
}

test('adding an account can be given up, and all accounts sign out at once', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/you');
  await page.getByTestId('add-account').click();
  await page.getByTestId('sign-in-cancel-add').click();
  await page.getByTestId('tab-you').click();
  await expect(page.getByTestId('account-shown')).toContainText('Mara Lindqvist');
  await expect(page.getByTestId('sign-out-all')).toBeHidden();

  await addAccount(page, 'ines');
  await expect(page.getByTestId('sign-out')).toHaveText('Sign out of Inês Carvalho');
  await page.getByTestId('sign-out-all').click();
  await expect(page.getByText('Sign in to Orvane')).toBeVisible();
  expect(served.hub.sessions()).toEqual([]);
});

test('the second tap of a double tap acts on nobody else', async ({ openAs, served }) => {
  served.hub.people.find(({ id }) => id === 'p-tom')!.password = 'harbour';
  const page = await openAs('p-mara', 'about:blank');
  await page.clock.install();
  await page.goto('/you');
  await addAccount(page, 'ines');
  await addAccount(page, 'tom');
  const signedIn = () => new Set(served.hub.sessions().map(({ personId }) => personId));
  async function tapTwice(testId: string) {
    const key = page.getByTestId(testId);
    await key.scrollIntoViewIfNeeded();
    const { x, y, width, height } = (await key.boundingBox())!;
    // On the page's own clock the taps are always as far apart, however busy the machine is.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000);
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    for (let passed = 0; passed < 400; passed += 20) await page.clock.runFor(20);
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.clock.resume();
  }
  await tapTwice('account-p-ines');
  await expect(page.getByTestId('account-shown')).toContainText('Inês Carvalho');
  await expect(page).toHaveURL(/you$/);

  await tapTwice('sign-out');
  await expect(page.getByTestId('account-shown')).toContainText('Mara Lindqvist');
  expect(signedIn()).toEqual(new Set(['p-mara', 'p-tom']));
});

test('a kept account whose session is over signs in again', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/you');
  await addAccount(page, 'ines');
  await page.getByTestId('account-p-mara').click();
  const ines = page.getByTestId('account-p-ines');
  await expect(ines).toBeVisible();

  const [session] = served.hub.sessions().filter(({ personId }) => personId === 'p-ines');
  served.hub.endSession(session!.token);
  await page.reload();
  await expect(ines).toContainText('Signed out · sign in again');
  await ines.click();
  await signIn(page, 'ines');
  await page.getByTestId('tab-you').click();
  await expect(page.getByTestId('account-shown')).toContainText('Inês Carvalho');
  await expect(page.getByTestId('account-p-mara')).toBeVisible();
  await expect(ines).toBeHidden();
});

test('the person goes to another of their companies', async ({ openAs }) => {
  const page = await openAs('p-mara', '/you');
  const company = page.getByTestId('company');
  await expect(company).toContainText(/Tidewater Instruments.*Switch/);
  await company.click();
  await page.getByTestId('company-lantern').click();
  await expect(company).toContainText('Lantern Works');
  await expect(page.getByTestId('device-m-lantern')).toBeVisible();
});

test('a phone lets its person in on a computer', async ({ openAs, browser, served }) => {
  const computer = await browser.newPage();
  await computer.goto(`${served.address}/api/v1/auth/phone`);
  // The page loads anew each second.
  const [code, number] = await Promise.all([0, 1].map((at) => computer.locator('b').nth(at).innerText()));

  const phone = await openAs('p-mara', '/you');
  await phone.getByTestId('open-approve').click();
  await phone.getByLabel('Code', { exact: true }).fill(code!.replace('-', ' ').toLowerCase());
  await phone.getByTestId('approve-continue').click();
  await phone.getByTestId(`number-${number}`).click();
  await expect(phone.getByText('Approved')).toBeVisible();
  await expect(computer.getByText('Signed in as Mara Lindqvist.')).toBeVisible();
  await phone.getByTestId('approve-done').click();
  await expect(phone).toHaveURL(/you$/);
  await computer.close();
});
