import type { Page } from '@playwright/test';

import { expect, test } from './test';

async function addAccount(page: Page, email: string) {
  await page.getByTestId('add-account').click();
  await expect(page.getByText('Add another account')).toBeVisible();
  await signIn(page, email);
  await page.getByTestId('tab-you').click();
}

async function signIn(page: Page, email: string) {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill('harbour');
  await page.getByTestId('sign-in-submit').click();
}

test('people keep several accounts, change between them and sign out of one', async ({ openAs }) => {
  const page = await openAs('p-mara', '/you');
  const shown = page.getByTestId('account-shown');
  await expect(shown).toContainText('Mara Lindqvist');
  await addAccount(page, 'ines@tidewater.example');
  await expect(shown).toContainText('Inês Carvalho');

  await page.getByTestId('account-p-mara').click();
  await expect(shown).toContainText('Mara Lindqvist');
  await page.getByTestId('account-p-ines').click();
  await expect(shown).toContainText('Inês Carvalho');

  await page.getByText('Sign out of Inês Carvalho').click();
  await expect(shown).toContainText('Mara Lindqvist');
  await expect(page.getByTestId('account-p-ines')).toBeHidden();
  await expect(page.getByTestId('sign-out-all')).toBeHidden();
});

test('a kept account whose session is over signs in again', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/you');
  await addAccount(page, 'ines@tidewater.example');
  await page.getByTestId('account-p-mara').click();
  const ines = page.getByTestId('account-p-ines');
  await expect(ines).toBeVisible();

  const [session] = served.hub.sessions().filter(({ personId }) => personId === 'p-ines');
  served.hub.endSession(session!.token);
  await page.reload();
  await expect(ines).toContainText('Signed out · sign in again');
  await ines.click();
  await signIn(page, 'ines@tidewater.example');
  await page.getByTestId('tab-you').click();
  await expect(page.getByTestId('account-shown')).toContainText('Inês Carvalho');
  await expect(page.getByTestId('account-p-mara')).toBeVisible();
  await expect(ines).toBeHidden();
});

test('the person goes to another of their companies', async ({ openAs }) => {
  const page = await openAs('p-mara', '/you');
  const company = page.getByTestId('company');
  await expect(company).toContainText('Tidewater Instruments');
  await company.click();
  await page.getByTestId('company-lantern').click();
  await expect(company).toContainText('Lantern Works');
  await expect(page.getByTestId('device-m-lantern')).toBeVisible();
});

test('a phone lets its person in on a computer', async ({ openAs, browser, served }) => {
  const computer = await browser.newPage();
  await computer.goto(`${served.address}/api/v1/auth/phone`);
  const [code, number] = await computer.locator('b').allTextContents();

  const phone = await openAs('p-mara', '/you');
  await phone.getByTestId('open-approve').click();
  await phone.getByLabel('Code').fill(code!.replace('-', ' ').toLowerCase());
  await phone.getByTestId('approve-continue').click();
  await phone.getByTestId(`number-${number}`).click();
  await expect(phone.getByText('Approved')).toBeVisible();
  await expect(computer.getByText('Signed in as Mara Lindqvist.')).toBeVisible();
  await phone.getByTestId('approve-done').click();
  await expect(phone).toHaveURL(/you$/);
  await computer.close();
});
