// What the app asks of the hub in a busy company: 49 projects, 500 sessions, ten agents at work, and 150 ms for an answer.
import type { Browser, Page } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage, threadOf } from '../e2e/phone';
import { say } from '../e2e/talk';
import { change, log } from '../local-hub/session-log';
import { say as reply } from '../local-hub/turns';
import { inBrowser, openSettled } from './browser';

const PROJECTS = 49;
const AT_WORK = [8, 9, 10, 13, 15, 17, 19, 21, 23, 25].map((n) => `t-tidewater-${n}`);
const HALF_WAY_MS = 75;

function addProjects(served: ServedHub) {
  const { company } = placeOf(served);
  const { projects, channels } = company;
  const [project, channel] = [projects[0]!, channels.find(({ kind }) => kind === 'open')!];
  for (let n = projects.length; n < PROJECTS; n++) {
    projects.push({ ...project, id: `more-${n}`, key: `M${n}`, name: `Project ${n}` });
    channels.push({ ...channel, id: `c-more-${n}`, name: `more-${n}`, project_id: `more-${n}` });
  }
}

/** Each agent writes every four seconds, and its record changes every ten. Gives the function that stops them. */
function setToWork(served: ServedHub) {
  const place = placeOf(served);
  const timers = AT_WORK.flatMap((id, n) => [
    setInterval(() => log(place, threadOf(served, id), reply('One more step is done.')), 3800 + 40 * n),
    setInterval(() => change(place, threadOf(served, id), { unread: false }), 9500 + 100 * n),
  ]);
  return () => timers.forEach(clearInterval);
}

/** As a browser tells a page that it is hidden or shown again. */
const setInFront = (page: Page, inFront: boolean) =>
  page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
    Object.defineProperty(document, 'visibilityState', { value: hidden ? 'hidden' : 'visible', configurable: true });
    document.dispatchEvent(new Event('visibilitychange', { bubbles: true }));
  }, !inFront);

async function traffic(browser: Browser, served: ServedHub) {
  addProjects(served);
  const stopWork = setToWork(served);
  served.hub.faults.on('', { delay: HALF_WAY_MS, late: HALF_WAY_MS });
  const page = await signedInPage(browser, served);
  const table: Record<string, object> = {};

  /** Counts what is asked from `act` on. `first` is what the time of the first answer is taken of. */
  async function count(name: string, seconds: number, act: () => unknown, first = 'GET ') {
    const asked: string[] = [];
    let answered: number | undefined;
    let bytes = 0;
    const start = Date.now();
    const callOf = (request: { method(): string; url(): string }) =>
      request.url().includes('/api/v1/') ? `${request.method()} ${request.url().split('/api/v1')[1]}` : '';
    const onRequest = (request: Parameters<typeof callOf>[0]) => void (callOf(request) && asked.push(callOf(request)));
    const onResponse = async (response: Awaited<ReturnType<Page['waitForResponse']>>) => {
      const call = callOf(response.request());
      if (!call) return;
      if (call.startsWith(first)) answered ??= Date.now() - start;
      bytes += (await response.body().catch(() => '')).length;
    };
    page.on('request', onRequest).on('response', onResponse);
    await act();
    await page.waitForTimeout(seconds * 1000);
    page.off('request', onRequest).off('response', onResponse);
    const ofSessions = asked.filter((call) => / \/threads/.test(call)).length;
    table[name] = {
      requests: asked.length,
      'of sessions': ofSessions,
      others: asked.length - ofSessions,
      kB: Math.round(bytes / 1000),
      'first answer': answered === undefined ? '' : `${answered} ms`,
    };
  }

  await count('start', 6, () => page.goto('/'));
  await count('20 s on the sessions tab', 20, () => {});
  await count("somebody else's message", 4, () => say(served, 'c-general', 'hello', 'Hello all'));
  await setInFront(page, false);
  await page.waitForTimeout(30_000);
  await count('back after 30 s', 5, () => setInFront(page, true));
  await page.getByText('Calendar', { exact: true }).first().click();
  await page.waitForTimeout(3000);
  await count('20 s on another tab', 20, () => {});

  await openSettled(page, '/chat/c-jonas');
  await page.waitForTimeout(3000);
  const write = async () => {
    await page.getByTestId('chat-composer-input').fill('On my way');
    await page.getByTestId('chat-composer-send').click();
  };
  await count("one's own message", 4, write, 'POST /channels/c-jonas/messages');
  stopWork();
  return table;
}

export default { name: 'Requests in a busy company', run: () => inBrowser(traffic, { sessions: 500 }) };
