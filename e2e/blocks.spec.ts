// The blocks that every screen uses.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { expect, test } from './test';

test('a read keeps its data through a failure, a grave step asks first, and what breaks takes only itself away', async ({
  openAs,
}) => {
  const page = await openAs('p-mara', '/kit');
  const shown = async () =>
    Promise.all(['Gauge', 'No projects'].map((text) => page.getByText(text, { exact: true }).count()));
  for (const [state, counts] of Object.entries({ Stale: [1, 0], Failed: [0, 0], Empty: [0, 1] })) {
    await page.getByTestId(`segment-${state}`).click();
    await expect.poll(shown).toEqual(counts);
  }

  for (const [key, toast] of Object.entries({ Cancel: 'Kept', Delete: 'Deleted' })) {
    await page.getByTestId('kit-confirm').click();
    await page.getByRole('alertdialog').getByRole('button', { name: key }).click();
    await expect(page.getByText(toast, { exact: true })).toBeVisible();
  }

  await page.getByTestId('kit-break').click();
  await expect(page.getByTestId('not-shown')).toBeVisible();
  await page.getByTestId('kit-break').click();
  await expect(page.getByTestId('not-shown')).toHaveCount(0);
});

test('a double tap opens one screen and brings back one session; an unknown address leads back', async ({ openAs }) => {
  const page = await openAs('p-mara', '/nowhere');
  await page.getByTestId('back').click();
  await page.getByTestId('whats-new-all').dblclick();
  await page.getByTestId('back').filter({ visible: true }).click();
  await expect(page).toHaveURL(/\/$/);

  await page.goto('/archived');
  const keys = page.getByRole('button', { name: 'Bring back' });
  await expect(keys).toHaveCount(3);
  await keys.first().dblclick({ delay: 40 });
  await expect(page.getByText('2 sessions')).toBeVisible();
  await page.reload();
  await expect(keys).toHaveCount(2);
});

test.describe('a long list', () => {
  test.use({ sessions: 500 });

  test('draws no more rows under another screen than in sight', async ({ openAs }) => {
    const page = await openAs('p-mara');
    await page.getByTestId('whats-new-all').click();
    await expect(page.getByTestId('about-copy')).toBeVisible();
    // Time for the list to hear of its new size.
    await page.getByTestId('about-copy').click();
    expect(await page.getByTestId(/^swipe-row-/).count()).toBeLessThan(60);
  });
});

test('a redirect carries the session to nobody, and nobody else ends it', async ({ openAs }) => {
  const heard: unknown[] = [];
  const other = createServer((request, response) => {
    heard.push(request.url);
    const open = { 'Access-Control-Allow-Origin': '*', 'Access-Control-Allow-Headers': '*' };
    response.writeHead(request.method === 'OPTIONS' ? 204 : 401, open).end();
  }).listen(0, '127.0.0.1');
  const page = await openAs('p-mara');
  const Location = `http://127.0.0.1:${(other.address() as AddressInfo).port}/`;
  await page.route('**/api/v1/threads?*archived*', (route) => route.fulfill({ status: 307, headers: { Location } }));
  await page.goto('/archived');
  await expect(page.getByText('Could not reach the server.')).toBeVisible();
  other.close();
  expect(heard).toEqual([]);
});
