// The person's own account, preferences and notices, and a new company's first steps.
import type { Page } from '@playwright/test';

import type { ServedHub } from './phone';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { signIn } from './sign-in';
import { expect, test } from './test';

const savedBy = (served: ServedHub) => placeOf(served).company.preferences['tidewater-mara']!.preferences;
const switchOf = (page: Page, id: string) => page.getByTestId(id).getByRole('switch');
const inkOf = (page: Page) =>
  page.getByRole('heading', { name: 'Preferences' }).evaluate((title) => getComputedStyle(title).color);

test('changes the name, a default and the password, and signs in with the new one', async ({ openAs, page: other }) => {
  const page = await openAs('p-mara', '/account');
  await expect(page.getByTestId('account-save-name')).toBeDisabled();
  await page.getByTestId('account-name').fill(' Mara L. ');
  await page.getByTestId('account-save-name').click();
  await expect(page.getByText('Profile saved')).toBeVisible();
  await expect(page.getByTestId('account-name')).toHaveValue('Mara L.');
  await expect(page.getByTestId('account-save-name')).toBeDisabled();

  await page.getByTestId('segment-at:100000').click();
  await expect(page.getByTestId('segment-at:100000')).toHaveAttribute('aria-selected', 'true');

  await page.getByTestId('account-current-password').fill('wrong');
  await page.getByTestId('account-new-password').fill('spring tide');
  await page.getByTestId('account-save-password').click();
  await expect(page.getByRole('alert')).toHaveText('The current password is not right.');
  await page.getByTestId('account-current-password').fill('harbour');
  await page.getByTestId('account-save-password').click();
  await expect(page.getByText('Password changed. Your other devices were signed out.')).toBeVisible();

  await other.goto('/');
  await signIn(other, 'mara', 'spring tide');
  await expect(other.getByTestId('sessions')).toBeVisible();
});

test('colours change at once, last, and go back when the hub refuses them', async ({ openAs, served }) => {
  served.hub.faults.follow((call) => (call.endsWith('/me/preferences') ? { status: 403 } : undefined));
  const page = await openAs('p-mara', '/preferences');
  await expect(page.getByTestId('preferences').getByRole('alert')).toBeVisible();
  await page.getByTestId('palette-moss').click();
  await expect(page.getByText('The hub has a bad day.')).toHaveCount(2);
  await expect(page.getByTestId('palette-paper')).toBeChecked();

  served.hub.faults.clear();
  await page.reload();
  const palettes = page.getByTestId('palette-grid').getByRole('radio');
  await expect(palettes).toHaveCount(9);
  const inks = new Set<string>();
  for (const palette of await palettes.all()) {
    await palette.click();
    await expect(palette).toBeChecked();
    inks.add(await inkOf(page));
  }
  expect(inks.size).toBe(9);

  await page.getByTestId('accent-e0457b').click();
  await page.getByTestId('palette-theme-aurora').click();
  await expect(palettes.and(page.locator('[aria-checked=true]'))).toHaveCount(0);
  await expect.poll(() => savedBy(served)).toMatchObject({ palette_accent: '#e0457b', theme: 'theme-aurora' });
  const ink = await inkOf(page);
  await page.reload();
  await expect(page.getByTestId('palette-theme-aurora')).toBeChecked();
  await expect(page.getByTestId('accent-e0457b')).toBeChecked();
  expect(await inkOf(page)).toBe(ink);

  served.hub.faults.on('PATCH', { status: 503 });
  await page.getByTestId('palette-moss').click();
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  await expect(page.getByTestId('palette-theme-aurora')).toBeChecked();
});

test('quick changes on a slow hub all arrive, and a switch draws no palette', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/about');
  const redrawn = await watchRedraws(page, /^(palette-grid|theme-grid|accents|pref-resume)$/);
  await page.goto('/preferences');
  await expect(page.getByTestId('theme-grid')).toBeVisible();
  await page.getByTestId('prefs-settings-nav-sessions').click();
  await expect(page.getByTestId('pref-resume')).toBeInViewport();

  await redrawn();
  await switchOf(page, 'pref-resume').click();
  await expect.poll(() => savedBy(served).resume_after_limit).toBe(false);
  expect(await redrawn()).toEqual(['pref-resume', 'the rest']);

  const faults = [{ late: 900 }, { late: 1500 }, { delay: 300, status: 409 }];
  served.hub.faults.follow((call) => (call.startsWith('PATCH') ? faults.shift() : undefined));
  await page.getByTestId('continue-devices-mode').getByTestId('segment-picked').click();
  await switchOf(page, 'continue-devices-m-mara-laptop').click();
  await switchOf(page, 'pref-confirm-archive').click();
  await switchOf(page, 'continue-devices-m-mara-desk').click();
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  await expect.poll(() => savedBy(served).continue_devices).toEqual(['m-mara-laptop', 'm-mara-desk']);
  await expect(switchOf(page, 'pref-confirm-archive')).not.toBeChecked();
  await expect(switchOf(page, 'continue-devices-m-mara-desk')).toBeChecked();

  await page.getByTestId('updates-check').click();
  await expect(page.getByTestId('updates-checked')).toHaveText('Last checked just now');
});

test('a notice that lies still takes taps, though others below it keep changing places', async ({ openAs, served }) => {
  const { hub, company } = placeOf(served);
  const page = await openAs('p-mara', '/notifications');
  const rows = page.locator('[data-testid^=notice-notice-]');
  await expect(rows.nth(3)).toBeVisible();
  await page.waitForLoadState('networkidle');
  const mine = company.notices.filter(({ ownerId, resolved_at }) => ownerId === 'tidewater-mara' && !resolved_at);
  const [first, second, ...others] = mine;
  const show = () => {
    others.push(others.shift()!);
    company.notices = [second!, ...others];
    hub.announce(company, { type: 'notice.changed' });
  };
  const changing = setInterval(show, 100);
  try {
    await expect(page.getByTestId(`notice-${first!.id}`)).toBeHidden();
    await page.getByTestId(`notice-${second!.id}`).click({ timeout: 5000 });
  } finally {
    clearInterval(changing);
  }
});

test('notices lead to their places, and can be read and muted', async ({ openAs }) => {
  const page = await openAs('p-mara', '/notifications');
  const notice = (number: number) => page.getByTestId(`notice-notice-tidewater-mara-${number}`);
  await expect(page.getByText('3 unread')).toBeVisible();
  for (const [number, place] of [
    [1, /\/vitals\/m-bench$/],
    [2, /\/usage$/],
    [5, /\/vitals$/],
  ] as const) {
    await notice(number).click();
    await expect(page).toHaveURL(place);
    await page.goBack();
  }
  await expect(page.getByText('1 unread')).toBeVisible();

  await notice(1).click({ delay: 700 });
  await page.getByTestId('action-clears').click();
  await expect(notice(1)).toContainText('Muted until it clears');
  await notice(1).click({ delay: 700 });
  await page.getByTestId('action-unmute').click();
  await expect(notice(1)).not.toContainText('Muted');

  await page.getByTestId('read-all').click();
  await expect(page.getByText('Nothing new')).toBeVisible();
  await expect(notice(7)).toBeHidden();
  await page.getByTestId('toggle-history').click();
  await expect(notice(7)).toContainText('bench-server was busy for an hour');
});

test('a new company takes its first steps, and a hub that does not answer has not set it up', async ({
  openAs,
  served,
}) => {
  const { company } = placeOf(served);
  const { machines, repositories } = company;
  Object.assign(company, { machines: [], projects: [], repositories: [], threads: [] });
  served.hub.faults.on('GET /me/permissions', { status: 403 });
  const page = await openAs('p-mara', '/getting-started');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(page.getByText('Everything is set up.')).toBeHidden();

  served.hub.faults.clear();
  await page.reload();
  await expect(page.getByTestId('next-step-device').getByTestId('pair-code')).toBeVisible();
  await expect(page.getByText('1 of 5 done')).toBeVisible();
  await page.getByTestId('step-project').click();
  await page.getByTestId('project-name').fill('Moorings');
  await page.getByTestId('create-project').click();
  await expect(page).toHaveURL(/\/project\//);
  await page.goBack();
  await expect(page.getByTestId('step-done-project')).toBeVisible();

  await page.context().route('**/settings/github', (route) => route.fulfill({ body: 'The hub’s own page' }));
  const [web] = await Promise.all([page.context().waitForEvent('page'), page.getByTestId('step-github').click()]);
  await expect(web).toHaveURL(/\/settings\/github$/);
  await web.close();

  Object.assign(company, { machines, repositories });
  await page.reload();
  await expect(page.getByText('4 of 5 done')).toBeVisible();
  await page.getByTestId('step-action-session').click();
  await expect(page).toHaveURL(/\/new-session$/);
});

test('a section that is asked for before the page is drawn to its end is reached', async ({ openAs }) => {
  const page = await openAs('p-mara', '/about');
  // The page follows its section for two seconds. A busy machine needs more to draw it.
  await page.clock.setFixedTime(new Date());
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.goto('/you');
  await page.getByTestId('you-settings-nav-devices').click();
  // A busy machine is slow enough by itself.
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await expect(page.getByTestId('test-devices').or(page.getByTestId('device-m-mara-laptop'))).toBeInViewport();
});
