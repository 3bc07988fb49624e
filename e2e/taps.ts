// Going from screen to screen. Those that are covered stay in the page, with their test ids.
import type { Page } from '@playwright/test';

import { expect } from './test';

export const shown = (page: Page, testId: string | RegExp) => page.getByTestId(testId).filter({ visible: true });
export const words = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });

export async function tap(page: Page, ...testIds: string[]) {
  for (const id of testIds) await shown(page, id).click();
}

/** Presses a key of the question that the app has asked. */
export const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click();

/** Goes back, and waits until the screen has gone, as the one beneath has a key of the same name. */
export async function back(page: Page) {
  const from = page.url();
  await tap(page, 'back');
  await expect(page).not.toHaveURL(from);
}

/**
 * Opens a route as a tapped notification does. A browser has no notifications, so test builds look for the route in a
 * file.
 */
export async function openFromOutside(page: Page, route: string) {
  await page.evaluate((text) => localStorage.setItem('document:orvane-test-route.txt', text), route);
  await expect(page).toHaveURL(route);
}

export async function backToTabs(page: Page, screens: number) {
  for (let left = screens; left > 0; left -= 1) await back(page);
  await expect(shown(page, 'tab-index')).toBeVisible();
}
