import { expect, test } from './test';

test('a route whose screen is still to come says so and leads back', async ({ openAs }) => {
  const page = await openAs('p-mara', '/vault');
  await expect(page.getByText('Not built yet')).toBeVisible();
  await page.getByTestId('back').click();
  await expect(page).toHaveURL(/\/$/);
});
