import { expect, test } from './test';

test('a link to a screen of the signed-in leads to the sign-in screen, one that is open to all does not', async ({
  page,
}) => {
  await page.goto('/issue/assist?text=Hello');
  await expect(page.getByTestId('sign-in-submit')).toBeVisible();
  await page.goto('/approve');
  await page.getByTestId('approve-sign-in').click();
  await expect(page.getByTestId('sign-in-submit')).toBeVisible();
});
