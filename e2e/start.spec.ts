// Nothing moves from under the finger while a screen comes, though its answers come one by one.
import { holdBack } from './hold';
import { placeOf } from './phone';
import { say } from './talk';
import { expect, test } from './test';

/** The reads of what stands above a list, or decides its order. They are answered last. */
const LATE = /\/chief\/chat|\/messages|\/whats-new|\/calendar|\/mailboxes|\/accounts|\/machines|\/notices/;

/** As source text: the runner's compiler would put its own helpers into a function. */
const WATCH = `
  window.moves = [];
  new PerformanceObserver((list) => {
    for (const { sources } of list.getEntries()) {
      for (const { node, previousRect, currentRect } of sources) {
        const by = currentRect.top - previousRect.top;
        const words = node?.textContent;
        if (words && previousRect.height && Math.abs(by) > 2) moves.push(words.slice(0, 40) + ': ' + by);
      }
    }
  }).observe({ type: 'layout-shift', buffered: true });`;

test('what a tab shows stays where it first stood', async ({ openAs, served }) => {
  served.hub.faults.follow((call) => ({ delay: LATE.test(call) ? 150 : 20 }));
  const page = await openAs('p-mara', 'about:blank');
  await page.addInitScript(WATCH);
  for (const tab of ['/', '/chat', '/mail', '/calendar', '/you']) {
    await page.goto(tab, { waitUntil: 'networkidle' });
    expect.soft(await page.evaluate('moves'), tab).toEqual([]);
  }
});

/**
 * For each screen: a row of its list, the reads that are held until the list is there, its tab, a card that stands above the
 * list only when the tab is next opened, and what shows at once all the same.
 */
const SCREENS = [
  [
    '/',
    /^session-t-/,
    /\/projects$|\/whats-new|\/calendar|\/inbox|\/usage\/limits|\/(events|limit-wait)$/,
    'tab-index',
    'whats-new',
    'chip-gauge',
  ],
  ['/chat', /^channel-/, /\/chief\/chat|\/channels\/.*\/messages/, 'tab-chat', 'chief-chats', 'chief-chat-GAUGE'],
  ['/inbox', /^mention-/, /\/usage\/limits|\/(events|limit-wait)$|\/automation-questions|\/digests/],
  ['/work', /^project-/, /\/issues/],
] as const;

for (const [address, row, late, tab, card, comes] of SCREENS) {
  test(`what comes after the list of ${address} moves nothing in it`, async ({ openAs }) => {
    const page = await openAs('p-mara', 'about:blank');
    await page.addInitScript(WATCH);
    let answer = () => {};
    const held = new Promise<void>((resolve) => (answer = resolve));
    const asked = new Set<string>();
    const isLate = ({ pathname }: URL) => pathname.startsWith('/api/') && late.test(pathname);
    await page.route(isLate, async (route) => {
      asked.add(route.request().url());
      await held;
      await route.continue();
    });
    page.on('requestfinished', (request) => asked.delete(request.url()));

    await page.goto(address);
    await page.getByTestId(row).first().waitFor();
    await expect.poll(() => asked.size).toBeGreaterThan(0);
    answer();
    await expect.poll(() => asked.size).toBe(0);
    await page.waitForTimeout(500);
    expect(await page.evaluate('moves')).toEqual([]);

    if (!tab) return;
    await expect(page.getByTestId(comes)).toBeVisible();
    const top = (id: string | RegExp) =>
      page.getByTestId(id).evaluateAll((all) => Math.min(...all.map((one) => one.getBoundingClientRect().top)));
    const isAbove = async () => (await top(card)) < (await top(row));
    expect(await isAbove()).toBe(false);
    await page.getByTestId('tab-mail').click();
    await page.getByTestId(tab).click();
    await expect.poll(isAbove).toBe(true);
  });
}

test('on a slow line, too, the person’s issues stand in Work before the other projects', async ({ openAs, served }) => {
  const page = await openAs('p-mara', 'about:blank');
  await page.addInitScript(WATCH);
  await page.goto('/you', { waitUntil: 'networkidle' });
  served.hub.faults.follow(() => ({ delay: 600 }));
  await page.evaluate('moves = []');
  await page.getByTestId('open-work').click();
  await expect(page.getByTestId('project-parts')).toBeVisible();
  await expect(page.getByTestId('new-issue')).toBeVisible();
  await expect(page.getByTestId(/^issue-/).first()).toBeVisible();
  expect(await page.evaluate('moves')).toEqual([]);
});

test('the company’s chats wait for no project, whose chats come below them', async ({ openAs }) => {
  const page = await openAs('p-mara', 'about:blank');
  await page.addInitScript(WATCH);
  const release = await holdBack(page, 'GET', /project_id=parts/);
  await page.goto('/chat');
  await expect(page.getByTestId('channel-c-jonas')).toBeVisible();
  await expect(page.getByTestId('chief-chat-GAUGE')).toBeVisible();
  await expect(page.getByTestId('channel-c-gauge')).toHaveCount(0);
  release();
  await expect(page.getByTestId('channel-c-parts')).toBeVisible();
  expect(await page.evaluate('moves')).toEqual([]);
});

test('in many projects too, the Chiefs stand above the chats, and these take taps at once', async ({
  openAs,
  served,
}) => {
  const { company } = placeOf(served);
  const [model] = company.projects;
  for (let at = 0; at < 20; at += 1) company.projects.unshift({ ...model!, id: `more-${at}`, key: `MORE${at}` });
  served.hub.faults.follow(() => ({ delay: 50 }));
  const page = await openAs('p-mara', 'about:blank');
  await page.addInitScript(WATCH);
  await page.addInitScript(`
    window.refused = 0;
    (function look() {
      const row = document.querySelector('[data-testid=channel-c-jonas]');
      if (row && getComputedStyle(row).pointerEvents === 'none') refused += 1;
      requestAnimationFrame(look);
    })();`);
  await page.goto('/chat', { waitUntil: 'networkidle' });
  const top = async (id: string) => (await page.getByTestId(id).boundingBox())!.y;
  expect(await top('chief-chat-GAUGE')).toBeLessThan(await top('channel-c-jonas'));
  expect(await page.evaluate('refused')).toBe(0);
  expect(await page.evaluate('moves')).toEqual([]);
});

test('chats with Chiefs that could not be read come when the tab is opened again', async ({ openAs, served }) => {
  served.hub.faults.follow((call) => (call.endsWith('/chief/chat') ? { status: 503 } : undefined));
  const page = await openAs('p-mara', '/chat');
  await expect(page.getByTestId(/^channel-/).first()).toBeVisible();
  await page.getByTestId('tab-mail').click();
  served.hub.faults.clear();
  await page.getByTestId('tab-chat').click();
  await expect(page.getByTestId('chief-chat-GAUGE')).toBeVisible();
});

test('the chats stand in the order that the phone knew last until the hub tells it, but for new messages', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/chat');
  const rows = page.getByTestId(/^channel-/);
  const order = () =>
    rows.evaluateAll((all) => {
      const top = (row: Element) => row.getBoundingClientRect().top;
      return all.sort((a, b) => top(a) - top(b)).map((row) => row.getAttribute('data-testid'));
    });
  const last = page.getByTestId('channel-c-relay');
  await expect(last).toBeVisible();
  const before = await order();
  expect(before[0]).toBe('channel-c-jonas');
  served.hub.faults.follow((call) => (call.endsWith('/messages') ? { status: 503 } : undefined));
  await page.reload();
  await expect(last).toBeVisible();
  expect(await order()).toEqual(before);

  served.hub.faults.clear();
  say(served, 'c-group', 'm-now', 'Are you there?');
  const others = before.filter((row) => row !== 'channel-c-group');
  await expect.poll(order).toEqual(['channel-c-group', ...others]);
});
