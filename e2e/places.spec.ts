// What names a place opens it, and Back leads to where one came from.
import type { Locator } from '@playwright/test';

import { holdBack } from './hold';
import { placeOf } from './phone';
import { say } from './talk';
import { back, openFromOutside, shown, tap, words } from './taps';
import { expect, test } from './test';

// Lists draw only what is near their window.
test.use({ viewport: { width: 390, height: 2400 } });

/** The place must show `text`, which comes from the hub. With a wrong id it would not. */
async function visit(link: Locator, address: string | RegExp, text: string | RegExp) {
  const page = link.page();
  const from = page.url();
  await link.click();
  await expect(page).toHaveURL(address);
  await expect(words(page, text).first()).toBeVisible();
  await back(page);
  await expect(page).toHaveURL(from);
}

const HUB_PAGES = [
  ['/sessions/t-tidewater-13', '/session/t-tidewater-13', 'Tide chart of Vigo jumps'],
  ['/chat/c-jonas', '/chat/c-jonas', 'It is always the modem.'],
  ['/agents/agent-keeper', '/agents/agent-keeper', 'Lighthouse Keeper'],
  ['/p/harb', '/project/harbour', 'Alarm when the water rises fast'],
  ['/p/HARB/issues/14', '/issue/harbour/14', 'Alarm when the water rises fast'],
  ['/p/HARB/milestones/ms-spring', '/milestone/harbour/ms-spring', 'Spring tides'],
  ['/p/HARB/pulls', '/project/harbour/pulls', 'Let the tide chart move with the water'],
  ['/p/HARB/designs/design-sign-in', '/design/design-sign-in', 'Sign-in for harbour masters'],
  // The Chief's chat is a session, which takes the place of the screen that looked for it.
  ['/p/GAUGE/chief', /\/session\/t-[\w-]+\?chief=gauge$/, 'Scout'],
  ['/settings/account', '/account', 'mara@tidewater.example'],
] as const;

test('links to the hub’s own pages open the screens that show the same', async ({ openAs, served }) => {
  say(served, 'c-relay', 'links', HUB_PAGES.map(([path]) => `- [${path}](${served.address}${path})`).join('\n'));
  const page = await openAs('p-mara', '/chat/c-relay');
  for (const [path, address, text] of HUB_PAGES) {
    await visit(page.getByRole('link', { name: path, exact: true }), address, text);
  }
});

test('the home, the inbox, an issue, the calendar and a session’s cards lead to what they name', async ({
  openAs,
  served,
}) => {
  // What is due today leaves the agenda at midnight.
  const { issueDays } = placeOf(served).company;
  issueDays['issue-harb-15'] = issueDays['issue-harb-18']!;
  const page = await openAs('p-mara');
  await visit(shown(page, 'day-usage'), '/usage', 'Mara’s MacBook Pro');

  await tap(page, 'day-waiting');
  await visit(shown(page, 'session-t-tidewater-3'), '/session/t-tidewater-3', 'Go ahead with this plan?');
  await visit(shown(page, /^mention-c-general/), '/chat/c-general', 'Who has the key to the wet lab?');
  await back(page);

  await tap(page, 'tab-calendar');
  await shown(page, /^calendar-item-HARB-15/).click();
  await tap(page, 'calendar-link-issue-harb-15');
  await expect(page).toHaveURL('/issue/harbour/issue-harb-15');
  await visit(shown(page, /^wake-asking-/), '/agents/agent-keeper', 'Lighthouse Keeper');
  await visit(page.getByRole('link', { name: 'Open its session' }), '/session/t-tidewater-23', /^MAN · /);
  await back(page);
  await expect(page).toHaveURL('/calendar');

  await tap(page, 'tab-index', 'session-t-tidewater-13');
  await shown(page, 'composer-input').fill('Use a helper, delegate the note, then merge');
  await tap(page, 'composer-send');
  await visit(shown(page, /^helper-/).last(), /\/agents\?agent=helper/, 'Who uses README.md, and how?');
  await visit(shown(page, /^started-/), /\/agents\?agent=session/, 'Write the release note for this change.');
  await visit(page.getByRole('link', { name: /#231$/ }), /\/pull\/.*231\?kind=github$/, 'Ready to merge');
  await back(page);
  await expect(page).toHaveURL('/');
});

test('a tapped notification leaves a half-written form as it is, and a saved one ends when the person is back', async ({
  openAs,
}) => {
  const page = await openAs('p-mara', '/calendar');
  await tap(page, 'calendar-new-event');
  const title = shown(page, 'event-title');
  await title.fill('Tea with the harbour master');
  await openFromOutside(page, '/session/t-tidewater-13');
  await back(page);
  await expect(title).toHaveValue('Tea with the harbour master');

  const answer = await holdBack(page, 'POST', '**/calendar/events');
  await tap(page, 'event-save');
  await openFromOutside(page, '/session/t-tidewater-3');
  await Promise.all([page.waitForResponse('**/calendar/events'), answer()]);
  await expect(page).toHaveURL('/session/t-tidewater-3');
  await back(page);
  await expect(page).toHaveURL('/calendar');
});
