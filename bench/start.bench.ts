// From opening the app with a kept sign-in to its first session, and from there on, at a sixth of the processor.
// ORVANE_YARDSTICK names the browser build of another commit to measure beside it. It must name the session's header as
// this one does (`cookie-header.web.ts`).
import type { Browser, Page } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { signedInPage } from '../e2e/phone';
import { serveHub } from '../local-hub/server';
import { inBrowser, slowDown } from './browser';
import { median } from './measure';

const STARTS = 5;
/** A phone runs compiled code. A browser has compiled the app by its third visit. */
const FIRST_VISITS = 2;
const ANSWER_MS = 150;
/** A browser compiles what runs often. People take most ways again and again, and so does this. */
const TRIPS = 15;
const SESSION = 't-tidewater-1';

/** As source text: the runner's compiler would put its own helpers into a function. */
const WATCH_START = `
  window.shift = 0;
  new PerformanceObserver((list) => list.getEntries().forEach(({ value }) => (shift += value)))
    .observe({ type: 'layout-shift', buffered: true });
  new MutationObserver(() => {
    if (document.querySelector('[data-testid^="session-t-"]')) window.firstRow ??= performance.now();
  }).observe(document, { childList: true, subtree: true });`;

async function start(page: Page) {
  await page.goto('/');
  await page.waitForFunction('window.firstRow');
  await page.waitForTimeout(4000);
  return page.evaluate<{ ms: number; shift: number }>('({ ms: firstRow, shift })');
}

async function readyToStart(browser: Browser, served: ServedHub) {
  const page = await signedInPage(browser, served);
  await page.addInitScript(WATCH_START);
  await slowDown(page);
  for (let visit = 0; visit < FIRST_VISITS; visit++) await start(page);
  return page;
}

/** From a tap to the first frame that shows `comes`, timed inside the page. */
async function step(page: Page, tap: string, comes: string) {
  await page.waitForTimeout(1500);
  return page.evaluate<number>(`(async () => {
    const seen = (id) => [...document.querySelectorAll('[data-testid^="' + id + '"]')].find((one) =>
      one.checkVisibility({ visibilityProperty: true, opacityProperty: true }) && !one.closest('[aria-hidden=true]'));
    const key = seen('${tap}');
    const start = performance.now();
    key.click();
    do await new Promise(requestAnimationFrame); while (!seen('${comes}'));
    return performance.now() - start;
  })()`);
}

async function measure(browser: Browser, served: ServedHub) {
  const app = process.env.ORVANE_YARDSTICK;
  const yardstick = app ? { ...served, ...(await serveHub(served.hub, { app })) } : undefined;
  const starts = { start: served, ...(yardstick && { 'start, yardstick': yardstick }) };
  const taken: Record<string, { ms: number; shift?: number }[]> = {};
  const note = (name: string, figures: { ms: number; shift?: number }) => (taken[name] ??= []).push(figures);
  served.hub.faults.follow(() => ({ delay: ANSWER_MS }));
  const pages: [string, Page][] = [];
  for (const [name, hub] of Object.entries(starts)) pages.push([name, await readyToStart(browser, hub)]);
  for (let round = 0; round < STARTS; round++) {
    for (const [name, page] of pages) note(name, await start(page));
  }
  for (const [, page] of pages) await page.context().close();
  served.hub.faults.clear();
  await yardstick?.stop();

  const page = await signedInPage(browser, served);
  await page.goto('/');
  await page.getByTestId(`session-${SESSION}`).waitFor();
  await slowDown(page);
  // The first trip opens each screen for the first time. It does not count for the median.
  for (let trip = 0; trip < TRIPS; trip++) {
    note('into a session again', { ms: await step(page, `session-${SESSION}`, 'message-') });
    note('back', { ms: await step(page, 'back', 'session-search') });
    note('to the chat tab', { ms: await step(page, 'tab-chat', 'chat-search') });
    note('to the sessions tab', { ms: await step(page, 'tab-index', 'session-search') });
  }

  const rows = Object.entries(taken).map(([name, all]) => {
    const shifts = all.flatMap(({ shift }) => shift ?? []);
    const time = `${Math.round(median(all.map(({ ms }) => ms)))} ms`;
    return [name, { median: time, ...(shifts.length > 0 && { 'layout shift': median(shifts).toFixed(3) }) }];
  });
  return Object.fromEntries(rows);
}

export default { name: 'The start, and the way from screen to screen', run: () => inBrowser(measure) };
