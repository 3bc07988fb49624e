// The first tab as its people use it: what stands where, swipes and the menu, search and the archive.
import type { Page } from '@playwright/test';

import { change, log } from '../local-hub/session-log';
import { say } from '../local-hub/turns';
import { placeOf, threadOf } from './phone';
import { expect, test } from './test';

// A window as high as the whole list, which draws only what is near its window.
test.use({ viewport: { width: 390, height: 5000 } });

const ASKS = 't-tidewater-1';
const WORKS = 't-tidewater-8';
const DONE = 't-tidewater-13';
const SNOOZED = 't-tidewater-31';
const ARCHIVED = 't-tidewater-38';

/** The heading under which a session stands. */
const sectionOf = (page: Page, id: string) =>
  page.evaluate((testId) => {
    const all = [...document.querySelectorAll(`[data-testid=sessions] :is([role=heading], [data-testid=${testId}])`)];
    // The list uses its rows again, so the document has them in any order.
    all.sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top);
    const place = all.findIndex((one) => one.getAttribute('data-testid') === testId);
    return place < 0 ? 'nowhere' : all[place - 1]?.textContent?.replace(/\s+\d+$/, '');
  }, `session-${id}`);

const expectUnder = (page: Page, id: string, section: string) => expect.poll(() => sectionOf(page, id)).toBe(section);

/** The sessions from top to bottom. */
const sessionsOn = (page: Page) =>
  page.evaluate(() => {
    const rows = [...document.querySelectorAll('[data-testid=sessions] [data-testid^=swipe-row-]')];
    rows.sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top);
    return rows.map((row) => row.getAttribute('data-testid'));
  });

/** On a busy machine a pull takes so long that it would count as a long press. Its timer waits until the finger lifts. */
function takeNoLongPress() {
  const { setTimeout } = window;
  const patient = (run: () => void, ms = 0) => setTimeout(run, ms >= 300 ? 60_000 : ms);
  Object.assign(window, { setTimeout: patient });
  window.addEventListener('pointerup', () => Object.assign(window, { setTimeout }), { once: true, capture: true });
}

/** Pulls a row to the right by this many points. */
async function swipe(page: Page, id: string, by: number) {
  const row = page.getByTestId(`swipe-row-${id}`);
  await row.hover();
  const { x, y, width, height } = (await row.boundingBox())!;
  const from = x + width / 2 - by / 2;
  const tools = await page.context().newCDPSession(page);
  const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', share: number) =>
    tools.send('Input.dispatchMouseEvent', {
      type,
      button: 'left',
      clickCount: 1,
      x: from + share * by,
      y: y + height / 2,
    });
  await page.evaluate(takeNoLongPress);
  await mouse('mousePressed', 0);
  for (const share of [0.1, 0.2, 0.5, 1]) await mouse('mouseMoved', share);
  await mouse('mouseReleased', 1);
}

async function bySwipe(page: Page, id: string, key: string, by = -220) {
  await swipe(page, id, by);
  await page.getByTestId(`swipe-${key}`).click();
}

async function openMenu(page: Page, id: string) {
  await page.getByTestId(`session-${id}`).hover();
  await page.mouse.down();
  await expect(page.getByTestId('session-sheet')).toBeVisible();
  await page.mouse.up();
}

async function byMenu(page: Page, id: string, action: string) {
  await openMenu(page, id);
  await page.getByTestId(`action-${action}`).click();
}

test('sessions stand in their sections, and those that need the person say why', async ({ openAs }) => {
  const page = await openAs('p-mara');
  const list = page.getByTestId('sessions');
  for (const reason of ['Asks you', 'Wants permission', 'Needs a secret', 'Stopped with an error', 'Plan limit']) {
    await expect(list).toContainText(reason);
  }
  await expect(page.getByText('7 need you · 6 working')).toBeVisible();
  await expectUnder(page, ASKS, 'Needs you');
  await expectUnder(page, WORKS, 'Working');
  await expectUnder(page, 't-tidewater-7', 'Pinned');
  await expectUnder(page, DONE, 'Recent');
  await expectUnder(page, 't-tidewater-34', 'Settled');
  await expectUnder(page, SNOOZED, 'nowhere');

  await page.getByTestId('chip-gauge').click();
  await expectUnder(page, 't-tidewater-7', 'Pinned');
  await expectUnder(page, DONE, 'nowhere');
  await expect(page.getByTestId('your-day')).toBeHidden();
  await page.getByTestId('new-session').click();
  await expect(page).toHaveURL('/new-session?project=gauge');
});

test('neither a menu nor a question puts away a session that has begun to work meanwhile', async ({
  openAs,
  served,
}) => {
  const place = placeOf(served);
  place.company.preferences['tidewater-mara']!.preferences.confirm_archive = true;
  const page = await openAs('p-mara');
  await openMenu(page, DONE);
  for (const key of ['action-archive', 'archive-confirm']) {
    await expect(page.getByTestId(key)).toBeEnabled();
    change(place, threadOf(served, DONE), { state: 'working' });
    await expect(page.getByTestId(key)).toBeDisabled();
    change(place, threadOf(served, DONE), { state: 'idle' });
    if (key === 'action-archive') await page.getByTestId(key).click();
  }
});

test('a question moves its session to those that need the person while they look', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  await expectUnder(page, DONE, 'Recent');
  served.hub.agent.answer(placeOf(served), threadOf(served, DONE), 'Which way?');

  await expectUnder(page, DONE, 'Needs you');
  const row = page.getByTestId(`session-${DONE}`);
  await expect(row).toContainText('Asks you Which way shall I go?');
  await row.click();
  await expect(page).toHaveURL(`/session/${DONE}`);
});

test('a list that cannot be read says why, and comes when the hub is well again', async ({ openAs, served }) => {
  served.hub.faults.on('GET /threads', { status: 500 });
  const page = await openAs('p-mara');
  const failure = page.getByText('The hub has a bad day.');
  await expect(failure).toBeVisible();
  served.hub.faults.clear();
  served.hub.dropSockets();
  await expectUnder(page, DONE, 'Recent');
  await expect(failure).toBeHidden();
});

test('a session is back when its snooze ends, though the hub’s answer is the same', async ({ openAs, served }) => {
  const thread = threadOf(served, DONE);
  const page = await openAs('p-mara', 'about:blank');
  await page.clock.install();
  await page.goto('/');
  await expectUnder(page, DONE, 'Recent');
  // The hub's clock stands still: it does not wake the session itself.
  const stopped = new Date();
  Object.assign(served.hub, { now: () => stopped });
  change(placeOf(served), thread, { snoozed_until: new Date(Date.now() + 3_600_000).toISOString() });
  await expectUnder(page, DONE, 'nowhere');
  await page.clock.fastForward('01:00:00');
  await expectUnder(page, DONE, 'Recent');
});

interface Action {
  name: string;
  id: string;
  from: string;
  to: string;
  toast: string;
  act(page: Page, id: string): Promise<void>;
  /** How to take the change back. The default is "Undo" in the toast. */
  back?(page: Page, id: string): Promise<void>;
}

const anHour = (page: Page) => page.getByTestId('snooze-60').click();
const done = { id: DONE, from: 'Recent' };

const ACTIONS: Action[] = [
  {
    name: 'pin by swipe',
    ...done,
    to: 'Pinned',
    toast: 'Pinned',
    act: (page, id) => bySwipe(page, id, 'pin'),
    back: (page, id) => byMenu(page, id, 'unpin'),
  },
  {
    name: 'pin by menu',
    ...done,
    to: 'Pinned',
    toast: 'Pinned',
    act: (page, id) => byMenu(page, id, 'pin'),
    back: (page, id) => bySwipe(page, id, 'unpin'),
  },
  { name: 'settle by swipe', ...done, to: 'Settled', toast: 'Settled', act: (page, id) => bySwipe(page, id, 'settle') },
  { name: 'settle by menu', ...done, to: 'Settled', toast: 'Settled', act: (page, id) => byMenu(page, id, 'settle') },
  { name: 'archive', ...done, to: 'nowhere', toast: 'Archived', act: (page, id) => byMenu(page, id, 'archive') },
  {
    name: 'snooze by swipe',
    id: WORKS,
    from: 'Working',
    to: 'nowhere',
    toast: 'Snoozed: 1 hour',
    act: (page, id) => bySwipe(page, id, 'snooze').then(() => anHour(page)),
  },
  {
    name: 'snooze by menu',
    id: ASKS,
    from: 'Needs you',
    to: 'nowhere',
    toast: 'Snoozed: 1 hour',
    act: (page, id) => byMenu(page, id, 'snooze').then(() => anHour(page)),
  },
];

const toast = (page: Page, words: string) => page.locator('[aria-live]').filter({ hasText: words });

for (const { name, id, from, to, toast: words, act, back } of ACTIONS) {
  test(`${name}: done, taken back, and undone by itself when the hub is away`, async ({ openAs, served }) => {
    const page = await openAs('p-mara');
    await expectUnder(page, id, from);
    await page.waitForLoadState('networkidle');
    const sessions = await sessionsOn(page);
    await act(page, id);
    await expect(toast(page, words)).toBeVisible();
    await expectUnder(page, id, to);
    // The list shows it before the hub has it.
    const heard = page.waitForResponse((response) => response.request().method() === 'PATCH');
    await (back ? back(page, id) : page.getByTestId('toast-action').click());
    await expectUnder(page, id, from);
    expect(await sessionsOn(page)).toEqual(sessions);
    await heard;
    await expect(page.getByTestId('session-sheet')).toBeHidden();

    let fail = () => {};
    const failed = new Promise<void>((resolve) => (fail = resolve));
    await page.route('**/api/**', (route) => failed.then(() => route.abort()));
    const before = { ...threadOf(served, id) };
    await act(page, id);
    await expectUnder(page, id, to);
    fail();
    await expect(toast(page, 'Could not reach the server. Try again.')).toBeVisible();
    await expectUnder(page, id, from);
    expect(await sessionsOn(page)).toEqual(sessions);
    expect(threadOf(served, id)).toEqual(before);
  });
}

test('a pull closes the row that was open, and one to the right marks a session read', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  const row = page.getByTestId(`session-${DONE}`);
  await expect(row).toHaveAccessibleName(/, Done, unread$/);
  await page.waitForLoadState('networkidle');
  await swipe(page, WORKS, -220);
  const keysOfOther = page.getByTestId(`swipe-row-${WORKS}`).getByTestId(/^swipe-/);
  await expect(keysOfOther).not.toHaveCount(0);
  // Its turn ends, and no other key comes to lie in the place of this one.
  change(placeOf(served), threadOf(served, WORKS), { state: 'idle' });
  await expect(page.getByTestId(`session-${WORKS}`)).toHaveAccessibleName(/, Done/);
  await expect(page.getByTestId('swipe-snooze')).toBeVisible();
  await swipe(page, DONE, 200);
  await expect(keysOfOther).toHaveCount(0);
  await page.getByTestId('swipe-read').click();
  await expect(row).toHaveAccessibleName(/, Done$/);
  await expect(page).toHaveURL('/');
});

test.describe('in a long list', () => {
  test.use({ sessions: 200, viewport: { width: 390, height: 844 } });

  test('a row that was pulled aside is closed when it shows another session', async ({ openAs }) => {
    const page = await openAs('p-mara');
    const list = page.getByTestId('sessions');
    await expect(page.getByTestId('your-day')).toBeAttached();
    await page.waitForLoadState('networkidle');
    await list.evaluate((box) => void (box.scrollTop = 1500));
    await swipe(page, WORKS, -220);
    await expect(page.getByTestId('swipe-pin')).toBeVisible();
    await expect(async () => {
      await list.evaluate((box) => void (box.scrollTop += 500));
      expect(await page.getByTestId(`swipe-row-${WORKS}`).count()).toBe(0);
    }).toPass({ intervals: [100] });
    await expect(page.getByTestId('swipe-pin')).toHaveCount(0);
  });
});

test('a row that comes to lie under a finger takes no tap at first', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  await page.waitForLoadState('networkidle');
  for (const [id, state] of [
    ['t-tidewater-4', 'working'],
    [WORKS, 'idle'],
  ] as const) {
    const row = page.getByTestId(`session-${id}`);
    await row.scrollIntoViewIfNeeded();
    const { x, y } = (await row.boundingBox())!;
    const nextUnderFinger = page.evaluate(
      ([left, top, before]) =>
        new Promise((resolve) => {
          const look = () => {
            const now = document
              .elementFromPoint(left, top)
              ?.closest('[data-testid^=session-]')
              ?.getAttribute('data-testid');
            if (now === before) requestAnimationFrame(look);
            else resolve(now ?? 'none');
          };
          look();
        }),
      [x + 99, y + 9, `session-${id}`] as const,
    );
    change(placeOf(served), threadOf(served, id), { state });
    expect(await nextUnderFinger).toBe('none');
  }
});

test('who wants to be asked before archiving is asked', async ({ openAs, served }) => {
  served.hub.companies[0]!.preferences['tidewater-mara']!.preferences.confirm_archive = true;
  const page = await openAs('p-mara');
  await page.waitForLoadState('networkidle');
  await byMenu(page, DONE, 'archive');
  await expect(page.getByText('Archive this session?')).toBeVisible();
  expect(threadOf(served, DONE).state).toBe('idle');
  await page.getByTestId('archive-confirm').click();
  await expect.poll(() => threadOf(served, DONE).state).toBe('archived');
});

test('the archive gives a session back, also one that is snoozed', async ({ openAs }) => {
  const page = await openAs('p-mara');
  await page.getByTestId('open-archived').click();
  await expect(page.getByText('3 sessions')).toBeVisible();
  await page.getByTestId(`bring-back-${ARCHIVED}`).click();
  await expect(toast(page, 'Brought back')).toBeVisible();
  await expect(page.getByText('2 sessions')).toBeVisible();
  await bySwipe(page, 't-tidewater-39', 'unarchive', 200);
  await expect(page.getByText('1 session', { exact: true })).toBeVisible();
  await page.getByTestId(`bring-back-${SNOOZED}`).click();
  await expect(toast(page, 'Back in the list')).toBeVisible();
  await page.getByTestId('back').click();
  await expectUnder(page, ARCHIVED, 'Recent');
  await expectUnder(page, SNOOZED, 'Recent');
});

test('a search takes the place of the list, and leads to the message', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  const search = page.getByTestId('session-search');
  await search.fill('no such words ');
  await expect(page.getByText('No session says “no such words” in its name, branch or messages.')).toBeVisible();
  await expect(page.getByTestId('needs-you')).toBeHidden();
  await page.getByTestId('session-search-clear').click();
  await expect(page.getByTestId('needs-you')).toBeVisible();

  const thread = threadOf(served, DONE);
  log(placeOf(served), thread, say('The narwhal is back.'));
  const at = thread.last_seq;
  // Two pages of the log lie between it and the newest words.
  for (let line = 0; line < 300; line++) log(placeOf(served), thread, say(`Line ${line}`));
  await search.fill('narwhal');
  const found = page.getByTestId(`found-${DONE}`);
  await expect(found).toContainText('Agent · now');
  await found.click();
  await expect(page).toHaveURL(`/session/${DONE}?at=${at}`);
  await expect(page.getByTestId('conversation').getByText('The narwhal is back.')).toBeInViewport();
});

test('release notes go when they are dismissed, unless the hub did not hear of it', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  const card = page.getByTestId('whats-new');
  served.hub.faults.on('POST /whats-new/seen', { delay: 1500, status: 500 });
  await page.getByTestId('whats-new-dismiss').click();
  await expect(card).toBeHidden();
  await expect(card).toBeVisible();

  served.hub.faults.clear();
  await Promise.all([page.waitForResponse('**/whats-new/seen'), page.getByTestId('whats-new-dismiss').click()]);
  await page.reload();
  await expect(page.getByTestId('your-day')).toContainText('Waiting on you');
  await expect(card).toBeHidden();
});
