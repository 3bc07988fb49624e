// What agents do must not slow the person down. How evenly the list scrolls is measured by `npm run bench`.
import type { Page } from '@playwright/test';

import { change } from '../local-hub/session-log';
import { keepWriting } from './busy-agent';
import { FRAME_MS, traceFrames, within } from './frames';
import { placeOf, threadOf } from './phone';
import { watchRedraws } from './redraws';
import { tap } from './taps';
import { expect, test } from './test';

test.use({ sessions: 500 });

/** Opens the sessions tab and waits until it has nothing more to draw. */
async function openAtRest(page: Page) {
  const redrawn = await watchRedraws(page, /^(sessions$|needs-you$|swipe-row-|tab-)/);
  await page.goto('/');
  await page.waitForLoadState('networkidle');
  await expect(page.getByTestId('sessions')).toContainText('Asks you');
  expect(await redrawn()).toEqual(expect.arrayContaining(['sessions', 'tab-index']));
  // A poll looks at once at first, when late answers may still be on their way.
  await page.waitForTimeout(1000);
  await expect.poll(redrawn, { intervals: [1000], timeout: 15_000 }).toEqual([]);
  return redrawn;
}

test('of 500 sessions, a change of one draws one row', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/vault');
  const redrawn = await openAtRest(page);
  const row = page.locator('[data-testid^=swipe-row-]').nth(2);
  const rowId = (await row.getAttribute('data-testid'))!;

  change(placeOf(served), threadOf(served, rowId.replace('swipe-row-', '')), { title: 'Another name' });
  await expect(row).toContainText('Another name');
  await page.waitForTimeout(500);
  expect((await redrawn()).filter((part) => /^(swipe-row|tab)-/.test(part))).toEqual([rowId]);
});

test('the list is not drawn again for a look at another tab or at a session', async ({ openAs, served }) => {
  threadOf(served, 't-tidewater-1').unread = false;
  const page = await openAs('p-mara', '/vault');
  // Otherwise the answers grow old, and are read again on the way back.
  await page.clock.setFixedTime(new Date());
  const redrawn = await openAtRest(page);
  async function lookAt(there: string, back: string) {
    await tap(page, there);
    await page.waitForTimeout(1000);
    await tap(page, back);
    await page.waitForTimeout(1000);
    return redrawn();
  }
  // What came late at the start has waited for the first return.
  await lookAt('tab-chat', 'tab-index');
  expect(await lookAt('tab-chat', 'tab-index')).not.toContain('needs-you');
  expect(await lookAt('session-t-tidewater-1', 'back')).not.toContain('needs-you');
});

test('an agent that streams draws nothing here, and typing stays even', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/vault');
  let heard = 0;
  page.on('websocket', (socket) => socket.on('framereceived', () => (heard += 1)));
  const redrawn = await openAtRest(page);

  const stop = keepWriting(served, 't-tidewater-8');
  try {
    await expect.poll(() => heard).toBeGreaterThan(100);
    expect(await redrawn()).toEqual([]);

    const search = page.getByTestId('session-search');
    const words = 'readings freeze at high tide';
    const frames = await traceFrames(page, () => search.pressSequentially(words, { delay: 40 }));
    await expect(search).toHaveValue(words);
    // In the processor's time, which other work on the machine hardly changes.
    expect(within(frames.work, 0.9)).toBeLessThan(FRAME_MS);
  } finally {
    stop();
  }
});

test.describe('with few sessions', () => {
  test.use({ sessions: 0 });

  test('what pulses rests while another screen is in front', async ({ openAs }) => {
    const page = await openAs('p-mara', '/');
    const moving = () => page.evaluate(() => document.getAnimations().length);
    await expect(page.getByTestId('needs-you')).toBeVisible();
    await expect.poll(moving).toBeGreaterThan(0);
    await page.getByTestId('tab-you').click();
    await expect.poll(moving).toBe(0);
    await page.getByTestId('tab-index').click();
    await expect.poll(moving).toBeGreaterThan(0);
  });
});
