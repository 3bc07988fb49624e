// The calendar as its people use it, on a Thursday in London three days before the clocks go forward.
import type { Page } from '@playwright/test';

import { DAY_MS, HOUR_MS } from '@/lib/durations';

import { placeOf, serveApp, signedInPage } from './phone';
import { watchRedraws } from './redraws';
import { answer } from './taps';
import { test as base, expect } from './test';

const NOW = new Date('2026-03-26T09:10:00Z');

const test = base.extend<{ calendar: Page }>({
  served: async ({ sessions }, provide) => {
    const served = await serveApp({ sessions, now: () => NOW });
    await provide(served);
    await served.stop();
  },
  calendar: async ({ browser, served }, provide) => {
    // The window is higher than the whole agenda, as the list uses its rows again for other items when it scrolls.
    const page = await signedInPage(browser, served, 'p-mara', { viewport: { width: 390, height: 6000 } });
    await page.clock.setSystemTime(NOW);
    await provide(page);
    await page.context().close();
  },
});

const item = (page: Page, title: string) => page.getByTestId(`calendar-item-${title}`);

async function set(page: Page, field: string, value: string) {
  await page.getByTestId(field).click();
  await page.locator('dialog input').fill(value);
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page.locator('dialog')).toHaveCount(0);
}

test('plain words become an event, invitations are answered and deadlines moved', async ({
  calendar: page,
  served,
}) => {
  const company = served.hub.companies[0]!;
  const redrawn = await watchRedraws(page, /^calendar-(agenda|views|item-.*|quick)$/);
  await page.goto('/calendar');
  await expect(item(page, 'Alarm review')).toBeVisible();

  const quick = page.getByTestId('calendar-quick');
  await quick.fill('lunch tomorrow 12:3');
  // Late answers draw the items as well.
  await page.waitForLoadState('networkidle');
  await expect.poll(redrawn, { intervals: [500] }).toEqual([]);
  await quick.press('0');
  await expect(page.getByTestId('calendar-quick-part').last()).toContainText('12:30');
  expect((await redrawn()).filter((part) => /item|views/.test(part))).toEqual([]);

  // What was typed stays after a look at another view and after a failure. A second submit adds nothing.
  await page.getByTestId('segment-day').click();
  await page.getByTestId('segment-agenda').click();
  served.hub.faults.on('POST /calendar/quick', { status: 409 });
  await quick.press('Enter');
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  await expect(quick).toHaveValue('lunch tomorrow 12:30');
  served.hub.faults.on('POST /calendar/quick', { late: 500 });
  await quick.press('Enter');
  await quick.press('Enter');
  await expect(quick).toHaveValue('');
  await expect(item(page, 'Lunch')).toContainText('12:30 – 13:30');
  expect(company.events.filter(({ title }) => title === 'Lunch')).toHaveLength(1);

  await item(page, 'Alarm review').click();
  await expect(page.getByTestId('calendar-sheet')).toContainText('Mara Lindqvist (not answered)');
  // An answer can be corrected while it is on its way: the last one counts.
  served.hub.faults.on('PUT /calendar/events', { delay: 400 });
  for (const answer of ['yes', 'maybe', 'no']) {
    await page.getByTestId(`calendar-rsvp-${answer}`).click();
    await expect(page.getByTestId(`calendar-rsvp-${answer}`)).toHaveAttribute('aria-current', 'true');
  }
  await expect(page.getByTestId('calendar-sheet')).toContainText('Mara Lindqvist (not going)');
  await expect(item(page, 'Alarm review')).toHaveCount(0);
  await page.getByTestId('sheet-close').click();

  await page.getByTestId(/^calendar-item-HARB-15/).click();
  await page.getByTestId('calendar-deadline-later').click();
  await expect(page.getByTestId('calendar-sheet')).toHaveCount(0);
  expect(company.issueDays['issue-harb-15']).toBe('2026-03-27');

  // The next morning the tab, which was left open, is on the new day.
  await page.getByTestId('tab-chat').click();
  await page.clock.setSystemTime(new Date(NOW.getTime() + DAY_MS));
  await page.getByTestId('tab-calendar').click();
  await expect(page.getByText('Today · Friday 27 March')).toBeVisible();
  await expect(page.getByText('The next 30 days')).toBeVisible();

  await page.getByTestId('calendar-new-deadline').click();
  await expect(page.getByTestId('event-save')).toBeDisabled();
  await page.getByTestId('event-title').fill('Send the offer');
  await set(page, 'event-start-day', '2026-03-29');
  await page.getByTestId('event-save').click();
  await expect(item(page, 'Send the offer')).toContainText('All day');
  expect(company.events.at(-1)).toMatchObject({ kind: 'deadline', start: '2026-03-29T00:00:00Z', reminders: [1440] });
});

test('a series is made in the grid, and changed for all, for one and for the following', async ({
  calendar: page,
  served,
}) => {
  await page.goto('/calendar');
  await page.getByTestId('segment-week').click();
  await page.getByTestId('calendar-col-2026-03-27').click({ position: { x: 20, y: 17.6 * 48 } });
  await expect(page.getByTestId('event-start-time')).toHaveText('17:30');
  await page.getByTestId('event-title').fill('Soundings');
  await set(page, 'event-start-time', '19:05');
  await expect(page.getByTestId('event-end-time')).toHaveText('20:05');
  await page.getByTestId('event-repeat').click();
  await page.getByTestId('pick-custom').click();
  await expect(page.getByTestId('event-repeat-picker')).toHaveCount(0);
  await page.getByTestId('event-rrule').pressSequentially('FREQ=DAILY;COUNT=5');
  await page.getByTestId('event-save').dblclick();
  const boxes = page.getByTestId('calendar-event-Soundings');
  await expect(boxes).toHaveCount(2);

  const rows = item(page, 'Soundings');
  /** The rows are sorted by their place: a list uses its rows again, so the document has them in any order. */
  const starts = () =>
    rows.evaluateAll((all) =>
      all
        .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
        .map((row) => /\d\d:\d\d/.exec(row.textContent)?.[0])
        .join(' '),
    );

  async function edit(day: string, field: string, value: string, scope: string) {
    await page.getByTestId('segment-week').click();
    await page.getByTestId(`calendar-col-${day}`).locator('..').getByTestId('calendar-event-Soundings').click();
    await page.getByTestId('calendar-edit').click();
    await set(page, field, value);
    await page.getByTestId('event-save').click();
    await page.getByTestId(`action-${scope}`).click();
    if (scope === 'all') {
      // The first answer is lost. Saved again, the series does not move twice.
      await expect(page.getByText(/^Could not reach the server/)).toBeVisible();
      served.hub.faults.clear();
      await page.getByTestId('event-save').click();
      await page.getByTestId(`action-${scope}`).click();
    }
    await expect(page.getByTestId('event-save')).toHaveCount(0);
    await page.getByTestId('segment-agenda').click();
  }

  // From Saturday onto the first day of summer time: the series keeps its time of day.
  served.hub.faults.on('PATCH /calendar/events', { lose: 'answer' });
  await edit('2026-03-28', 'event-start-day', '2026-03-29', 'all');
  await expect.poll(starts).toBe('19:05 19:05 19:05 19:05 19:05');
  await page.getByTestId('segment-week').click();
  await expect(boxes).toHaveCount(1);
  await page.getByTestId('calendar-forward').click();
  await edit('2026-03-30', 'event-start-time', '18:00', 'this');
  await expect.poll(starts).toBe('19:05 18:00 19:05 19:05');
  await edit('2026-03-31', 'event-start-time', '21:00', 'following');
  await expect.poll(starts).toMatch(/^19:05 18:00 21:00 21:00/);

  await rows.filter({ hasText: '21:00' }).first().click();
  await page.getByTestId('calendar-delete-all').click();
  await answer(page, 'Cancel');
  await page.getByTestId('calendar-delete-all').click();
  expect(placeOf(served).company.events.some(({ start }) => start.includes('T20:00'))).toBe(true);
  await answer(page, 'Delete');
  await expect.poll(starts).toBe('19:05 18:00');
});

test('times are those of the picked zone, and an edit starts from what the hub has now', async ({ calendar: page }) => {
  await page.goto('/calendar');
  await page.getByTestId('calendar-new-event').click();
  await page.getByTestId('event-title').fill('Boston');
  await expect(page.getByTestId('event-start-time')).toHaveText('10:00');
  await page.getByTestId('event-zone').click();
  await page.getByTestId('picker-search').fill('new york');
  await page.getByTestId('pick-America/New_York').click();
  await page.getByTestId('event-save').click();
  // New York has its summer time already.
  await expect(item(page, 'Boston')).toContainText('14:00 – 15:00');

  for (const day of ['Thu 26 Mar 2026', 'Fri 27 Mar 2026']) {
    await item(page, 'Boston').click();
    await page.getByTestId('calendar-edit').click();
    await expect(page.getByTestId('event-start-day')).toHaveText(day);
    await expect(page.getByTestId('event-start-time')).toHaveText('10:00');
    await page.getByTestId('back').click();
    await item(page, 'Boston').click();
    await page.getByTestId('calendar-later').click();
    await expect(page.getByTestId('calendar-sheet')).toHaveCount(0);
  }
});

test('an alert of a kind that only other calendars offer can be taken off', async ({ calendar: page, served }) => {
  const { events } = placeOf(served).company;
  const dentist = () => events.find(({ title }) => title === 'Dentist')!;
  dentist().reminders = [15, 60];
  await page.goto('/calendar');
  await item(page, 'Dentist').click();
  await page.getByTestId('calendar-edit').click();
  await page.getByTestId('event-alert-15').click();
  await page.getByTestId('event-save').click();
  await expect.poll(() => dentist().reminders).toEqual([60]);
});

test('a half-written form comes back with the times that were chosen, until an hour in the grid is pressed', async ({
  calendar: page,
}) => {
  await page.goto('/calendar');
  await page.getByTestId('calendar-new-event').click();
  await page.getByTestId('event-title').fill('Bank');
  await set(page, 'event-end-time', '17:00');
  await page.getByTestId('event-repeat').click();
  await page.getByText('Every week on Thursday').click();
  await page.getByTestId('back').click();
  await page.getByTestId('calendar-new-off').click();
  await page.getByTestId('off-note').fill('Skiing');
  await set(page, 'off-to-day', '2026-04-10');
  await page.getByTestId('back').click();

  await page.clock.setSystemTime(new Date(NOW.getTime() + DAY_MS + HOUR_MS));
  await page.getByTestId('tab-chat').click();
  await page.getByTestId('tab-calendar').click();
  await expect(page.getByText('Today · Friday 27 March')).toBeVisible();
  // The calendar is on another week by now, as somebody looks something up there.
  await page.getByTestId('calendar-forward').click();
  await page.getByTestId('calendar-new-off').click();
  await expect(page.getByTestId('off-from-day')).toHaveText('Thu 26 Mar 2026');
  await expect(page.getByTestId('off-to-day')).toHaveText('Fri 10 Apr 2026');
  await page.getByTestId('back').click();
  await page.getByTestId('calendar-new-event').click();
  await expect(page.getByTestId('event-start-day')).toHaveText('Thu 26 Mar 2026');
  await expect(page.getByTestId('event-start-time')).toHaveText('10:00');
  await expect(page.getByTestId('event-end-time')).toHaveText('17:00');
  await page.getByTestId('back').click();

  await page.getByTestId('segment-week').click();
  await page.getByTestId('calendar-col-2026-04-04').click({ position: { x: 20, y: 14.1 * 48 } });
  await expect(page.getByTestId('event-title')).toHaveValue('Bank');
  await expect(page.getByTestId('event-start-day')).toHaveText('Sat 4 Apr 2026');
  await expect(page.getByTestId('event-start-time')).toHaveText('14:00');
  await expect(page.getByTestId('event-end-time')).toHaveText('15:00');
  await expect(page.getByTestId('event-repeat')).toContainText('Does not repeat');
});

test('time off is asked for and decided on, each answer with its own note', async ({ calendar: page, served }) => {
  const { timeOff } = served.hub.companies[0]!;
  await page.goto('/calendar');
  await page.getByTestId('calendar-new-off').click();
  await page.getByTestId('off-kind-sick').click();
  await set(page, 'off-to-day', '2026-03-20');
  await expect(page.getByText('The last day is before the first.')).toBeVisible();
  await expect(page.getByTestId('off-save')).toBeDisabled();
  await set(page, 'off-from-day', '2026-03-27');
  await expect(page.getByTestId('off-to-day')).toHaveText('Fri 27 Mar 2026');
  await page.getByTestId('off-save').click();
  await expect(page.getByText('Asked: waiting for approval')).toBeVisible();

  await item(page, 'Priya Raman: off').click();
  await page.getByTestId('calendar-off-note').fill('Not in the week of the audit');
  await page.getByTestId('sheet-scrim').click({ position: { x: 5, y: 5 } });
  await item(page, 'Priya Raman: off').click();
  await page.getByTestId('calendar-off-decline').click();
  await item(page, 'You: sick').click();
  await page.getByTestId('calendar-off-approve').click();
  await expect(item(page, 'You: sick')).toHaveText('You: sickOff');
  expect([timeOff[2], timeOff.at(-1)]).toMatchObject([
    { status: 'declined', decision_note: 'Not in the week of the audit' },
    { status: 'approved', decision_note: '', start: '2026-03-27', end: '2026-03-27' },
  ]);
});
