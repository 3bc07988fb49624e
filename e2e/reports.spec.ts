import { expect, test } from './test';

test.use({ viewport: { width: 390, height: 2000 } });

test('an owner reads the reports of the company and of one person, on the day after the clocks went back', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/about');
  await page.clock.setSystemTime('2025-10-27T09:00:00Z');
  await page.goto('/reports');
  const bars = page.getByTestId('report-bar').locator('visible=true');
  const time = page.getByTestId('figure-active').locator('visible=true');
  await expect(time).toContainText('7 people');
  await expect(page.getByTestId('report-person-tidewater-sade')).toContainText(
    'sade@tidewater.example0 sessions · $0.00',
  );
  await expect(page.getByText(/gaps over 15 minutes left out/)).toBeVisible();

  // The hub takes only ranges from one midnight to another.
  for (const [range, count] of [
    ['90d', 14],
    ['last-week', 7],
    ['30d', 30],
  ] as const) {
    await page.getByTestId(`chip-${range}`).click();
    await expect(bars).toHaveCount(count);
  }

  await page.getByTestId('report-person-tidewater-jonas').click();
  const report = page.getByTestId('person-report');
  await expect(page.getByText('admin · 30 days')).toBeVisible();
  await expect(report.getByTestId('report-bar')).toHaveCount(30);
  await expect(report.getByTestId('report-projects')).toContainText('%');

  served.hub.faults.on('GET /reports', { status: 422 });
  await report.getByTestId('chip-week').click();
  await expect(report.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(report.getByTestId('report-bar')).toHaveCount(0);
  served.hub.faults.clear();
  await report.getByTestId('chip-90d').click();
  await report.locator('button[data-testid^=report-session-]').first().click();
  await expect(page).toHaveURL(/\/session\/t-tidewater-\d+$/);

  await page.goto('/reports/tidewater-sade?range=12m');
  await expect(page.getByText('guest · 12 months')).toBeVisible();
  await expect(page.getByText('sade@tidewater.example had no sessions in this range')).toBeVisible();
});

test('whoever may not read reports is told so, by the app or by the hub', async ({ openAs, served }) => {
  const asked: string[] = [];
  served.hub.faults.follow((call) => void (call.startsWith('GET /reports') && asked.push(call)));
  const page = await openAs('p-ines', '/reports');
  await expect(page.getByText('Reports are for owners')).toBeVisible();
  await page.goto('/reports/tidewater-mara?range=constructor');
  await expect(page.getByText('Reports are for owners')).toBeVisible();
  expect(asked).toEqual(['GET /reports/people/tidewater-mara']);
});
