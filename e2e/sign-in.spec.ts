import type { Page } from '@playwright/test';

import type { Hub } from '../local-hub/hub';
import { signIn } from './sign-in';
import { expect, test } from './test';

const signInScreen = (page: Page) => page.getByTestId('sign-in-submit');

/** Whose session the app is connected with: the hub knows it by the token that the app keeps. */
async function expectSignedIn(page: Page, hub: Hub, person: string) {
  await expect(signInScreen(page)).toBeHidden();
  await expect
    .poll(async () => {
      const kept = await page.evaluate(() => localStorage.getItem('secure:orvane.signIn'));
      return hub.session(JSON.parse(kept ?? '{}').token)?.personId;
    })
    .toBe(person);
}

test('a first start asks for a sign-in, refuses a wrong password and remembers the right one', async ({
  page,
  served,
}) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/sign-in$/);
  await signIn(page, 'ines', 'harbor');
  await expect(page.getByText('That email and password do not belong together.')).toBeVisible();
  await expect(signInScreen(page)).toBeVisible();

  await signIn(page, 'ines');
  await expectSignedIn(page, served.hub, 'p-ines');
  await page.reload();
  await expect(page.getByTestId('tab-you')).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
  await expectSignedIn(page, served.hub, 'p-ines');
});

test('a second factor is asked for, refused and accepted', async ({ page, served }) => {
  await page.goto('/');
  await signIn(page, 'jonas');
  const code = page.getByTestId('sign-in-code');
  await expect(code).toBeFocused();
  await expect(page.getByRole('alert')).toBeHidden();
  await code.fill('000000');
  await code.press('Enter');
  await expect(page.getByText('That code is not right.')).toBeVisible();
  await expect(code).toHaveValue('');
  await expect(code).toBeFocused();
  await code.fill('246810');
  await code.press('Enter');
  await expectSignedIn(page, served.hub, 'p-jonas');
});

test('Google brings the person back signed in, and a link serves once', async ({ page, served }) => {
  await page.goto('/');
  await page.getByTestId('sign-in-google').click();
  await page.getByRole('link', { name: 'Tom Achterberg' }).click();
  await expect(page).toHaveURL(/\/$/);
  await expectSignedIn(page, served.hub, 'p-tom');

  await page.goto('/signed-in?code=again&state=again');
  await expect(page.getByText('This sign-in did not start on this phone.')).toBeVisible();
  await page.getByTestId('back-to-sign-in').click();
  await expect(page.getByTestId('tab-you')).toBeVisible();
  await expectSignedIn(page, served.hub, 'p-tom');
});

test('a session that the hub ends leads to the next account, then to the sign-in screen', async ({ page, served }) => {
  const { hub } = served;
  await page.goto('/');
  // A sign-in with Google that is finished only after another person has signed in.
  await page.getByTestId('sign-in-google').click();
  await expect(page.getByText('Choose an account')).toBeVisible();
  const google = page.url();
  await page.goto('/');
  await signIn(page, 'ines');
  await expectSignedIn(page, hub, 'p-ines');
  await page.goto(google, { referer: served.address });
  await page.getByRole('link', { name: 'Tom Achterberg' }).click();
  await expectSignedIn(page, hub, 'p-tom');

  const end = (person: string) => hub.sessions().forEach((s) => s.personId === person && hub.endSession(s.token));
  end('p-tom');
  await expectSignedIn(page, hub, 'p-ines');
  end('p-ines');
  await expect(page).toHaveURL(/\/sign-in$/);
  await expect(signInScreen(page)).toBeVisible();
});

test('a second account is added, switched to and signed out, and the first is still there', async ({
  page,
  served,
}) => {
  const { hub } = served;
  await page.goto('/');
  await signIn(page, 'ines');
  await expectSignedIn(page, hub, 'p-ines');

  await page.goto('/you');
  await page.getByTestId('add-account').click();
  await expect(page.getByText('Inês Carvalho stays signed in on this phone.')).toBeVisible();
  await signIn(page, 'mara', 'harbor');
  await expect(page.getByText('That email and password do not belong together.')).toBeVisible();
  await signIn(page, 'mara');
  await expectSignedIn(page, hub, 'p-mara');

  await page.goto('/you');
  await page.getByTestId('account-p-ines').click();
  await expect(page.getByTestId('account-shown')).toContainText('Inês Carvalho');
  await page.getByTestId('account-p-mara').click();
  await expect(page.getByTestId('account-shown')).toContainText('Mara Lindqvist');
  await page.getByTestId('sign-out').click();
  await expect(page.getByTestId('account-shown')).toContainText('Inês Carvalho');
  await expect(page.getByTestId('account-p-mara')).toBeHidden();
  expect(hub.sessions().map(({ personId }) => personId)).toEqual(['p-ines']);
});
