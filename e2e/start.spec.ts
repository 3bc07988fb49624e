// Nothing moves from under the finger while a tab comes, though its answers come one by one.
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
        if (previousRect.height && currentRect.height && Math.abs(by) > 2) moves.push((node?.textContent ?? '').slice(0, 40) + ': ' + by);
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
