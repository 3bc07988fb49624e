import { expect, test } from './test';

test('a route whose screen is still to come says so and leads back', async ({ openAs }) => {
  const page = await openAs('p-mara', '/vault');
  await expect(page.getByText('Not built yet')).toBeVisible();
  await page.getByTestId('back').click();
  await expect(page).toHaveURL(/\/$/);
});

test('a link to a screen of the signed-in leads to the sign-in screen, one that is open to all does not', async ({
  page,
}) => {
  await page.goto('/issue/assist?text=Hello');
  await expect(page.getByTestId('sign-in-submit')).toBeVisible();
  await page.goto('/approve');
  await page.getByTestId('approve-sign-in').click();
  await expect(page.getByTestId('sign-in-submit')).toBeVisible();
});
