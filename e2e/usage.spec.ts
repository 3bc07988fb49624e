// What agents may spend and have spent: limits, usage, model keys and the company's plan.
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { expect, test } from './test';

test('limits tick by themselves and can be reset, and usage is told by range and breakdown', async ({ openAs }) => {
  const page = await openAs('p-mara', '/about');
  const redrawn = await watchRedraws(page, /^(limits-live|account-head|account-extras|usage-view|usage-refresh|back)$/);
  await page.goto('/usage');
  const card = page.getByTestId('account-m-mara-laptop-claude-');
  await expect(page.getByTestId('limits-headline')).toContainText('Claude Code 5-hour runs out in');
  await expect(card).toContainText('At this pace you end the window at 83%.');
  await expect(page.getByTestId('account-m-mara-laptop-codex-')).toContainText('Stopped until');
  await expect(page.getByTestId('limits-live')).toContainText(/Updated \d+ s ago/);
  // "The rest" still holds the cards and their meters, which show times as well.
  await expect.poll(redrawn, { intervals: [1500], timeout: 20_000 }).toEqual(['limits-live', 'the rest']);

  await card.getByRole('button', { name: 'Use a reset' }).click();
  await card.getByRole('button', { name: 'Use one reset' }).click();
  await expect(card.getByTestId('meter-five_hour-')).toHaveAccessibleName(/^5-hour, 0% used/);

  await page.getByTestId('segment-usage').click();
  const chart = page.getByTestId('usage-bars');
  const breakdown = page.getByTestId('usage-breakdown');
  await expect(breakdown).toContainText(/^Opus 5\.5.*52\.0%.*Other.*4\.0%$/);
  await page.getByTestId('segment-7d').click();
  await expect(chart.getByRole('button')).toHaveCount(7);
  await chart.getByRole('button').nth(2).click();
  await expect(chart).toContainText(/^\d+ \w+: \$\d/);
  await page.getByTestId('segment-tokens').click();
  await expect(page.getByTestId('usage-total')).toHaveText(/^[\d.]+M$/);
  await page.getByTestId('segment-agents').click();
  await expect(breakdown).toContainText('Claude Code');
  await page.getByTestId('segment-devices').click();
  await expect(breakdown).toContainText('bench-server');
  await page.getByTestId('segment-company').click();
  await expect(breakdown).toContainText('Opus');
});

test('that a reading was lost with the network is told until the hub answers again', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/usage');
  await expect(page.getByTestId('limits-live')).toContainText('Updated');
  served.hub.faults.on('', { lose: 'request' });
  await page.getByTestId('limits-refresh').click();
  const failure = page.getByText('Could not reach the server. Try again.');
  await expect(failure).toBeVisible();
  served.hub.faults.clear();
  served.hub.dropSockets();
  await expect(failure).toBeHidden();
});

test('a model key is chosen and given up, and the plan is read', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', '/model-keys');
  const night = page.getByTestId('key-key-night');
  await night.click();
  await page.getByTestId('action-use').click();
  await expect(night).toContainText('In use');
  await expect(page.getByTestId('key-key-team')).not.toContainText('In use');

  served.hub.faults.on('PUT /model-keys', { status: 403 });
  await night.click();
  await page.getByTestId('action-stop').click();
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  served.hub.faults.clear();
  await night.click();
  await page.getByTestId('action-stop').click();
  await expect(night).not.toContainText('In use');

  company.plan.suspension = { reason: 'An unpaid bill.', at: new Date(Date.now() - 7_300_000).toISOString() };
  await page.goto('/plan');
  await expect(page.getByRole('alert')).toContainText('Reason: An unpaid bill. Since 2 hours ago.');
  await expect(page.getByTestId('plan-card-team')).toContainText(
    /Your plan.*Everything in Free, plus Mail, OvGit and Vault$/,
  );
  await expect(page.getByTestId('plan-card-business')).toContainText('Soon · write to us');
  await expect(page.getByTestId('limit-storage_bytes')).toHaveText('Storage13 GB of 12 GBSet for your company');
  await page.getByTestId('settings-nav-modules').click();
  await expect(page.getByTestId('module-sso')).toBeInViewport();
});
