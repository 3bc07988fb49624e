// The conversation of a session while its agent writes: the reader keeps their place, and little is drawn.
import type { Locator, Page } from '@playwright/test';

import { KIND } from '@/core/session/log/log-event';

import { say } from '../local-hub/turns';
import { holdCall } from './hold';
import { watchRedraws } from './redraws';
import { boxOf, sessionOn } from './session-page';
import { expect, test } from './test';

const LONG = 't-tidewater-7';
const TAIL = 'log-row-conversation-tail-0';

const paragraphs = (name: string, count: number) =>
  Array.from({ length: count }, (_, at) => `${name} ${at + 1} of the tide table.\n\n`);

/** Where something stands, or how high its content is, once that has stayed the same for a while. */
const atRest = (target: Locator, what: 'top' | 'height') =>
  target.evaluate(async (element, asked) => {
    let [last, still] = [NaN, 0];
    while (still < 20) {
      await new Promise(requestAnimationFrame);
      const now = asked === 'top' ? Math.round(element.getBoundingClientRect().top) : element.scrollHeight;
      [last, still] = [now, now === last ? still + 1 : 0];
    }
    return last;
  }, what);
const restingTop = (target: Locator) => atRest(target, 'top');

/** A difference of a few points goes unnoticed by anybody who reads. */
async function expectAt(target: Locator, top: number) {
  await expect.poll(async () => Math.abs((await restingTop(target)) - top)).toBeLessThanOrEqual(4);
}

const listOf = (page: Page) => page.getByTestId('conversation').locator('> * > *').first();

/** How far the end of the conversation lies below the window. */
const beyondWindow = (page: Page) =>
  listOf(page).evaluate(({ scrollHeight, clientHeight, scrollTop }) => scrollHeight - clientHeight - scrollTop);

async function scrollUp(page: Page, points: number) {
  await page.mouse.move(200, 300);
  await page.mouse.wheel(0, -points);
  await restingTop(page.getByTestId('conversation'));
}

/** One of the rows in sight. */
async function rowInSight(page: Page) {
  const id = await page
    .locator('[data-testid^=log-row-]')
    .evaluateAll(
      (rows) =>
        rows.find((row) => row.getBoundingClientRect().top > 60 && row.getBoundingClientRect().top < 600)?.dataset
          .testid,
    );
  return page.getByTestId(id!);
}

test('the reader keeps their place whatever arrives', async ({ openAs, served }) => {
  const session = sessionOn(served, LONG);
  const page = await openAs('p-mara', session.route);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  const line = (text: string) => page.getByText(`${text} of the tide table.`, { exact: true });
  const pill = page.getByTestId('jump-latest');
  await expect(page.getByTestId('live-status')).toBeInViewport();
  await page.waitForLoadState('networkidle');

  await test.step('at the end, the end stays in sight', async () => {
    paragraphs('Line', 60).forEach(session.stream);
    await expect(line('Line 60')).toBeInViewport();
    await expect(page.getByTestId('live-status')).toBeInViewport();
  });

  await test.step('in the tail, while it grows long and when it becomes a row', async () => {
    await scrollUp(page, 800);
    await expect(pill).toHaveText('Latest · working');
    await expect(line('Line 28')).toBeInViewport();
    const top = await restingTop(line('Line 28'));
    paragraphs('Line', 200).slice(60).forEach(session.stream);
    await expectAt(line('Line 28'), top);
    session.log(say(paragraphs('Line', 200).join('')));
    paragraphs('More', 5).forEach(session.stream);
    await expect(page.getByTestId('live-tail').getByText('Line 28 of')).toHaveCount(0);
    await expectAt(line('Line 28'), top);
  });

  await test.step('further up, when rows arrive and under another screen', async () => {
    await scrollUp(page, 1600);
    const row = await rowInSight(page);
    const top = await restingTop(row);
    session.log(...paragraphs('Row', 10).map(say));
    session.change({ title: 'Ten rows later' });
    await expect(page.getByTestId('session-title')).toContainText('Ten rows later');
    await expectAt(row, top);

    await page.getByTestId('changes-key').click();
    await expect(page.getByTestId('session')).toBeHidden();
    paragraphs('Unseen', 10).forEach(session.stream);
    session.log(...paragraphs('Unseen', 10).map(say));
    // The covered screen listens for another half second, which is too short on a busy machine. The phone always hears.
    const heard = page.waitForResponse(
      async (answer) =>
        answer.url().endsWith(`/threads/${LONG}`) && (await answer.text()).includes('Twenty rows later'),
    );
    session.change({ unread: true, title: 'Twenty rows later' });
    await heard;
    await page.waitForTimeout(500);
    expect(session.thread.unread).toBe(true);
    await page.goBack();
    await expect.poll(() => session.thread.unread).toBe(false);
    await expectAt(row, top);
  });

  await test.step('at the top, when older rows are put in front', async () => {
    const older = await holdCall(page, /events\?before/);
    const loading = page.getByTestId('conversation').getByRole('progressbar', { name: 'Loading' });
    await expect(async () => {
      await scrollUp(page, 3000);
      await expect(loading).toBeInViewport({ timeout: 100 });
    }).toPass();
    const row = await rowInSight(page);
    const top = await restingTop(row);
    older.arrive();
    await expect(loading).toBeHidden();
    await expectAt(row, top);
  });

  await test.step('back at the end, where odd events cost a row at most', async () => {
    await pill.click();
    await expect(line('Unseen 10')).toBeInViewport();
    await expect(pill).toBeHidden();
    session.log(
      { kind: 'weather', data: { wind: 7 } },
      { kind: KIND.toolCall, data: { tool: 7, input: 'none' } },
      { kind: KIND.text, data: { text: { deep: [] } } },
      { kind: KIND.background, data: { tasks: [null, 3] } },
      say('After all that.'),
    );
    await expect(page.getByText('After all that.')).toBeInViewport();
  });

  await test.step('after a flood of rows, of which the list lets the older ones go', async () => {
    session.log(...paragraphs('Flood', 450).map(say));
    await expect(line('Flood 450')).toBeInViewport();
    const beforeFlood = page
      .locator('[data-testid^=log-row-]:not([data-testid*=tail])')
      .filter({ hasNotText: 'Flood' });
    await expect(beforeFlood).toHaveCount(0);
    await expect(async () => {
      await scrollUp(page, 40_000);
      await expect(beforeFlood.first()).toBeAttached({ timeout: 100 });
    }).toPass();
  });
  expect(errors).toEqual([]);
});

test('a session that is opened again stands at its end, and its rows make room for each other', async ({
  openAs,
  served,
}) => {
  const session = sessionOn(served, LONG);
  const page = await openAs('p-mara', '/');
  const thought = page.locator('[data-testid^=thought-]').last();
  const rows = page.locator('[data-testid^=log-row-]');
  const gaps = () =>
    rows.evaluateAll((all) => {
      // The list keeps rows that it may need again far above the page, where they touch no other row.
      const boxes = all
        .map((row) => row.getBoundingClientRect())
        .filter(({ top, bottom }) => bottom > 0 && top < innerHeight)
        .sort((one, other) => one.top - other.top);
      return boxes.slice(1).map(({ top }, at) => Math.round(top - boxes[at]!.bottom));
    });
  const expectNoGaps = () => expect.poll(async () => (await gaps()).filter((gap) => gap !== 0)).toEqual([]);
  async function openAndUnfold() {
    await page.getByTestId(`session-${session.thread.id}`).click();
    await expect(page.getByTestId('live-status')).toBeInViewport();
    await expectNoGaps();
    await thought.click();
    await expect(thought).toHaveAccessibleName('Hide the thinking');
    await expectNoGaps();
  }

  await openAndUnfold();
  await page.goBack();
  await openAndUnfold();
});

test('after a message of one’s own the list stands at its end, also when it hears late of where it was', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', sessionOn(served, LONG).route);
  await expect(page.getByTestId('conversation')).toContainText('Working');
  await boxOf(page).fill('Then look at the gauge.');
  // Both inside the page: on a busy machine, a second passes between two steps of a test.
  await listOf(page).evaluate(async (element) => {
    document.querySelector<HTMLElement>('[data-testid=composer-send]')!.click();
    await new Promise((resolve) => setTimeout(resolve, 100));
    element.scrollTop -= 400;
  });
  await expect.poll(() => beyondWindow(page)).toBeLessThan(5);
});

test('whoever goes up as soon as a session opens stays there', async ({ openAs, served }) => {
  const page = await openAs('p-mara', sessionOn(served, LONG).route);
  await expect(page.getByTestId('live-status')).toBeInViewport();
  await scrollUp(page, 800);
  await expect(page.getByTestId('jump-latest')).toBeVisible();
  expect(await beyondWindow(page)).toBeGreaterThan(700);
});

test('“Show more” brings the rest of a long reply below what stands there', async ({ openAs, served }) => {
  const session = sessionOn(served, LONG);
  session.log(
    say(Array.from({ length: 400 }, (_, at) => `- The gauge **${at}** reads \`${at} mm\` at _noon_.\n`).join('')),
  );
  const page = await openAs('p-mara', session.route);
  const key = page.getByText('Show more');
  await expect(key).toBeInViewport();
  const last = page.getByText(/^The gauge \d+ reads/).last();
  const words = await last.textContent();
  const top = await restingTop(last);
  // On a phone a long text takes its time.
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await key.click();
  await expect(page.getByText('The gauge 200 reads')).toBeAttached();
  await expectAt(page.getByText(words!, { exact: true }), top);
});

test('a session that was left at its end stands there again, whatever came and went below it', async ({
  openAs,
  served,
}) => {
  const session = sessionOn(served, LONG);
  const page = await openAs('p-mara', session.route);
  const strip = page.getByTestId('move-strip');
  const beyond = () => beyondWindow(page);
  const moving = { moving_to: 'm-bench' };
  session.change(moving);
  await expect(strip).toBeVisible();
  await expect.poll(beyond).toBeLessThan(1);

  for (const text of ['', 'While you were away.']) {
    // The strip is gone when the person comes back, and there again the next time.
    for (const [change, strips] of [[{ moving_to: undefined }, 0] as const, [moving, 1] as const]) {
      await page.getByTestId('changes-key').click();
      // The browser's own Back leaves the app if it comes before the address of the next screen.
      await expect(page).toHaveURL(/\/changes$/);
      session.change(change);
      if (text) session.log(say(`${text} ${strips}`));
      await page.goBack();
      await expect(strip).toHaveCount(strips);
      if (text) await expect(page.getByText(`${text} ${strips}`)).toBeInViewport();
      await expect.poll(beyond).toBeLessThan(1);
    }
  }
  // The browser takes no wheel just as a screen comes. Whoever turns it soon after that is not taken back to the end.
  await page.waitForTimeout(300);
  await scrollUp(page, 300);
  expect(await beyond()).toBeGreaterThan(200);
});

for (const route of ['/session/t-tidewater-6', '/chat/c-general']) {
  test(`${route} is as high before its rows are drawn as afterwards`, async ({ openAs }) => {
    const page = await openAs('p-mara', route);
    const list = listOf(page);
    await expect(page.locator('[data-testid^=message-]').last()).toBeVisible();
    const guessed = await atRest(list, 'height');
    await expect(async () => {
      await scrollUp(page, 500);
      expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBe(0);
    }).toPass();
    const drawn = await atRest(list, 'height');
    expect(Math.abs(drawn - guessed)).toBeLessThan(0.01 * drawn);
  });
}

test('a word draws the tail, an event its row and a letter the composer', async ({ openAs, served }) => {
  const session = sessionOn(served, LONG);
  const page = await openAs('p-mara', '/archived');
  const redrawn = await watchRedraws(page, /^(log-row-.*|session-(top|stack)|conversation|live-status|composer)$/);
  // The tail has a clock, which is drawn each second, and the list moves its boxes whenever one of them grows.
  const drawn = async () => (await redrawn()).filter((part) => part !== 'live-status' && part !== 'conversation');
  const settled = () => expect.poll(drawn, { intervals: [500], timeout: 15_000 }).toEqual([]);
  await page.goto(session.route);
  await boxOf(page).fill('A');
  session.stream('The tide');
  await expect(page.getByTestId('live-tail')).toContainText('The tide');
  await settled();

  session.stream(' turns');
  await expect(page.getByTestId('live-tail')).toContainText('The tide turns');
  expect(await drawn()).toEqual([TAIL]);

  // The tail's clock may tick at the same moment as a letter, but not at each.
  await expect(async () => {
    await drawn();
    await page.keyboard.type('b');
    await expect(boxOf(page)).toHaveValue(/^Ab+$/);
    expect(await drawn()).toEqual(['composer']);
  }).toPass();

  session.log({ kind: KIND.switched, data: { text: 'Switched to the night model' } });
  await expect(page.getByText('Switched to the night model')).toBeVisible();
  // The tail moves down a place, and the screen's frame hands the rows to the list.
  const parts = (await drawn()).filter((part) => part !== TAIL && part !== 'the rest');
  expect(parts).toEqual([`log-row-${session.thread.last_seq}`]);
});
