// The pages of a session's sheet: its meters and plan, and its ways to another computer, a guest and a conversation.
import type { Page } from '@playwright/test';

import { change } from '../local-hub/session-log';
import { holdCall } from './hold';
import { placeOf, threadOf } from './phone';
import { expect, test } from './test';

const DONE = 't-tidewater-13';
const WORKS = 't-tidewater-8';

async function choose(page: Page, entry: string) {
  await page.getByTestId('session-more').click();
  await page.getByTestId(`menu-${entry}`).click();
}

test('the sheet shows the meters and the plan, takes a computer back, and keeps a typed title', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', `/session/${WORKS}?sheet=plan&fixture=plan`);
  const sheet = page.getByTestId('session-sheet');
  await expect(sheet).toContainText('3 of 7Moving the count into the stored state');
  await expect(sheet.getByLabel('Done: Read how the retries are counted, 4m 0s')).toBeVisible();
  await page.getByTestId('plan-earlier-0').click();
  await expect(sheet.getByLabel('Done: Find what they share, 18m 0s')).toBeVisible();
  await page.getByTestId('sheet-close').click();

  await page.getByTestId('meters').click();
  await expect(sheet).toContainText(/% used.* of 200k tokens.*Plan · Work.*5-hour · 68%.*Use a reset/s);
  await page.getByTestId('sheet-close').click();

  // The session only asks for another computer, which is not listed yet.
  await page.getByTestId('session-more').click();
  await page.getByTestId('device-allowed').getByRole('button', { name: 'Remove' }).click();
  await expect(page.getByTestId('device-allowed')).toBeHidden();
  await page.getByTestId('sheet-close').click();

  await page.getByTestId('session-title').click();
  const title = page.getByTestId('rename-title');
  await expect(title).toBeFocused();
  await expect(page.getByTestId('rename-save')).toBeDisabled();
  await title.fill('Night colours');
  change(placeOf(served), threadOf(served, WORKS), { title: 'The agent’s idea' });
  await expect(page.getByTestId('session-title')).toContainText('The agent’s idea');
  await expect(title).toHaveValue('Night colours');
});

test('a session is handed off after a look at what goes along, and not while it works', async ({ openAs, served }) => {
  const page = await openAs('p-mara', `/session/${WORKS}`);
  const sheet = page.getByTestId('session-sheet');
  const handOff = page.getByTestId('move-device-go');
  await choose(page, 'moveDevice');
  await page.getByTestId('move-device-m-bench').click();
  await expect(sheet).toContainText(/goes on on bench-server.*The agent is at work/s);
  await expect(handOff).toBeDisabled();

  await page.goto(`/session/${DONE}`);
  await choose(page, 'moveDevice');
  await expect(page.getByTestId('move-device-m-mara-desk')).toBeDisabled();
  await page.getByTestId('move-device-m-release').click();
  await expect(sheet).toContainText('The agent on release-win starts with a summary');
  await page.getByTestId('move-device-m-bench').click();
  await expect(sheet).toContainText(/1 commit not pushed.*\.env.*goes on on bench-server/s);

  // When a second look fails, the first one's result must not be shown as its own.
  served.hub.faults.on(`GET /threads/${DONE}/device-move`, { status: 503 });
  await page.getByTestId('move-device-m-release').click();
  await expect(sheet.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(handOff).toBeDisabled();
  served.hub.faults.clear();

  // At this pace the move stays at its first step.
  served.hub.agent.pace = 60_000;
  await page.getByTestId('move-device-m-bench').click();
  await handOff.click();
  await expect(page.getByTestId('move-strip')).toContainText('Moving to bench-server…');
  await expect(sheet).toBeHidden();
  served.hub.agent.stop(threadOf(served, DONE));
});

test('a guest’s link is made once and copied, and a revocation that fails says so', async ({ openAs, served }) => {
  const page = await openAs('p-mara', `/session/${DONE}`);
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const sheet = page.getByTestId('session-sheet');
  await choose(page, 'share');
  await expect(sheet).toContainText('No links yet.');

  const held = await holdCall(page, /\/shares$/);
  await page.getByTestId('share-make-week').dblclick();
  held.arrive();
  await expect(page.getByText('Link copied')).toBeVisible();
  await expect(sheet).toContainText('Works for 7 more days · Not opened yet');
  const links = placeOf(served).company.guestLinks.get(DONE);
  expect(links).toMatchObject([{ url: await page.evaluate(() => navigator.clipboard.readText()) }]);

  const revoke = sheet.getByRole('button', { name: 'Revoke', exact: true });
  served.hub.faults.on('DELETE', { status: 503 });
  await revoke.click();
  await expect(sheet.getByRole('alert')).toContainText('The hub has a bad day.');
  served.hub.faults.clear();
  await revoke.click();
  await expect(sheet).toContainText('Revoked · Not opened yet');
  await expect(revoke).toBeHidden();
});

test('a session shared in a conversation is read there by another person, until that ends', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', `/session/${DONE}`);

  // An answer that comes after the sheet has closed opens nothing, also when the sheet is opened and closed again.
  const late = await holdCall(page, /channels\/.+\/messages$/, 'POST');
  await choose(page, 'toChat');
  await page.getByLabel('Share in Jonas Okafor').click();
  await page.getByTestId('sheet-close').click();
  await expect(page.getByTestId('share-to-chat')).toBeHidden();
  late.arrive();
  await expect(page.getByText('Shared in Jonas Okafor')).toBeVisible();
  await choose(page, 'toChat');
  await page.getByTestId('share-note').fill(' Worth a look. ');
  await page.getByTestId('sheet-close').click();
  await expect(page.getByTestId('share-to-chat')).toBeHidden();

  await choose(page, 'toChat');
  await expect(page.getByTestId('share-note')).toHaveValue(' Worth a look. ');
  served.hub.faults.on('POST /channels', { status: 503 });
  await page.getByLabel('Share in Jonas Okafor').click();
  // The notice may have been scrolled out of sight; the toast that says the same is always seen.
  const failure = await page.getByTestId('share-to-chat').getByRole('alert').innerText();
  await expect(page.locator('[aria-live]:not([role=alert])').filter({ hasText: failure })).toBeInViewport();
  served.hub.faults.clear();
  await page.getByLabel('Share in Jonas Okafor').click();
  await expect(page).toHaveURL('/chat/c-jonas');
  const { company, hub } = placeOf(served);
  expect(company.messages.filter(({ body }) => body === 'Worth a look.')).toHaveLength(1);

  const jonas = await openAs('p-jonas', `/shared/c-jonas/${DONE}`);
  const shared = jonas.getByTestId('shared-session');
  const asked = company.logs.get(DONE)[0]!.data.text as string;
  for (const text of ["Mara Lindqvist's session · Harbour dashboard", 'Read only', asked, 'Edited']) {
    await expect(shared).toContainText(text);
  }
  await expect(shared.getByRole('textbox')).toHaveCount(0);

  const channel = company.channels.find(({ id }) => id === 'c-jonas')!;
  const tell = () => hub.announce(company, { type: 'channel.sessions_changed', data: { id: channel.id } });
  served.hub.faults.on('GET /channels/c-jonas/sessions', { status: 503 });
  tell();
  await expect(shared.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(shared).toContainText(asked);

  served.hub.faults.clear();
  channel.sharedSessions = [];
  tell();
  await expect(jonas.getByTestId('shared-gone')).toBeVisible();
  await expect(shared).not.toContainText(asked);
});
