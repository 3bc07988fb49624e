// Two people side by side: what one does appears at the other by itself.
import type { Page } from '@playwright/test';

import type { ServedHub } from './phone';
import { openAndRest } from './phone';
import { expect, test } from './test';

/** Makes a call to the hub as the person's app would. */
const ask = (page: Page, method: string, path: string, body?: object) =>
  page.evaluate(
    async ([init, address]) => {
      const { token } = JSON.parse(localStorage.getItem('secure:orvane.signIn') ?? '{}');
      const headers = { Authorization: `orvane_session=${token}`, 'Content-Type': 'application/json' };
      const answer = await fetch(address, { ...init, headers });
      if (!answer.ok) throw new Error(await answer.text());
    },
    [{ method, body: JSON.stringify(body) }, `/api/v1${path}`] as const,
  );

/** How many things wait behind a tab. */
async function waitingAt(page: Page, tab: string) {
  const key = page.getByTestId(`tab-${tab}`);
  await expect(key).toHaveAttribute('aria-label', /\d/);
  return Number(/\d+/.exec((await key.getAttribute('aria-label')) ?? ''));
}

const expectWaiting = (page: Page, tab: string, count: number, timeout?: number) =>
  expect(page.getByTestId(`tab-${tab}`)).toHaveAttribute('aria-label', new RegExp(`, ${count}$`), { timeout });

const idleSession = ({ hub }: ServedHub, company: number) =>
  hub.companies[company]!.threads.find(({ state }) => state === 'idle')!;

test('a message and a question appear at once, and nothing else is read again', async ({ openAs, served }) => {
  const [mara, jonas] = [await openAs('p-mara', 'about:blank'), await openAs('p-jonas')];
  await openAndRest(mara, '/');
  const [unread, waiting] = [await waitingAt(mara, 'chat'), await waitingAt(mara, 'index')];
  const asked = new Set<string>();
  const callOf = (url: string) => new URL(url).pathname.replace('/api/v1', '').replace(/[\da-f-]{36}/, '{id}');
  mara.on('request', (request) => asked.add(callOf(request.url())));

  const channel = served.hub.companies[0]!.channels.find(({ kind, project_id }) => kind === 'open' && !project_id)!;
  const times: number[] = [];
  for (let sent = 1; sent <= 9; sent++) {
    const start = performance.now();
    await ask(jonas, 'POST', `/channels/${channel.id}/messages`, { body: `Buoy ${sent} is out.` });
    await mara.waitForFunction((label) => document.querySelector(`[aria-label="${label}"]`), `Chat, ${unread + sent}`);
    times.push(Math.round(performance.now() - start));
  }
  console.log(`From one phone to the other: ${times.join(', ')} ms`);
  expect([...asked].sort()).toEqual(['/channels', '/messages/{id}']);

  await ask(jonas, 'POST', `/threads/${idleSession(served, 0).id}/messages`, { text: 'Which way?' });
  await expectWaiting(mara, 'index', waiting + 1);
  await expectWaiting(jonas, 'index', waiting + 1);
  expect([...asked].filter((path) => !path.startsWith('/threads')).sort()).toEqual(['/channels', '/messages/{id}']);
});

test('after the hub was away, both catch up by themselves', async ({ openAs, served }) => {
  const pages = [await openAs('p-mara'), await openAs('p-jonas')];
  await Promise.all(pages.map((page) => page.waitForLoadState('networkidle')));
  const waiting = await Promise.all(pages.map((page) => waitingAt(page, 'index')));
  await served.restart(() => (idleSession(served, 0).state = 'waiting'));
  await Promise.all(pages.map((page, at) => expectWaiting(page, 'index', waiting[at]! + 1, 15_000)));
});

test('after a change of company, the new one is followed', async ({ openAs, served }) => {
  const [mara, jonas] = [await openAs('p-mara', '/you'), await openAs('p-jonas')];
  await mara.waitForLoadState('networkidle');
  await mara.getByTestId('company').click();
  const reconnected = mara.waitForEvent('websocket');
  await mara.getByTestId('company-lantern').click();
  await ask(jonas, 'POST', '/companies/lantern/switch');
  await reconnected;
  await expectWaiting(mara, 'index', 1);
  await ask(jonas, 'POST', `/threads/${idleSession(served, 1).id}/messages`, { text: 'Which way?' });
  await expectWaiting(mara, 'index', 2);
});
