import type { Page } from '@playwright/test';

/** Fills in the sign-in screen as one of the sample company's people. */
export async function signIn(page: Page, name: string, password = 'harbour') {
  await page.getByTestId('sign-in-email').fill(`${name}@tidewater.example`);
  await page.getByTestId('sign-in-password').fill(password);
  await page.getByTestId('sign-in-submit').click();
}
