// Pages that agents write, in the very documents that the app shows them in: a page tries each way out.
import type { AddressInfo } from 'node:net';
import http from 'node:http';

import type { Page } from '@playwright/test';
import { expect, test as base } from '@playwright/test';

import type { PageTarget } from '../src/ui/richtext/page-document';
import { LIVE_PAGE_SANDBOX } from '../src/ui/richtext/page-document';
import { sealedPage } from '../src/ui/richtext/sealed-page';

interface Outside {
  address: string;
  /** The paths that were asked for. */
  asked: string[];
}

const TARGETS: PageTarget[] = ['native', 'parent'];

const test = base.extend<{ outside: Outside }>({
  outside: async ({ playwright: _ }, provide) => {
    const asked: string[] = [];
    const server = http.createServer((request, response) => {
      asked.push(request.url?.split('?')[0] ?? '');
      response.setHeader('Content-Type', 'text/html').end('<p>outside</p>');
    });
    await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
    await provide({ address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, asked });
    server.closeAllConnections();
    server.close();
  },
});

/** Shows a page as the app does, and collects what it sends. */
async function show(page: Page, html: string, target: PageTarget) {
  const heard: unknown[] = [];
  await page.exposeFunction('hear', (message: unknown) => heard.push(message));
  const document = sealedPage(html, target, true);
  if (target === 'native') {
    await page.evaluate('window.ReactNativeWebView = { postMessage: (text) => hear(JSON.parse(text)) }');
    await page.setContent(document);
  } else {
    await page.setContent(`<iframe sandbox="${LIVE_PAGE_SANDBOX}" style="height: 80px"></iframe>`);
    await page.evaluate((text) => {
      window.addEventListener('message', ({ data }) => (window as unknown as { hear(data: unknown): void }).hear(data));
      window.document.querySelector('iframe')!.srcdoc = text;
    }, document);
  }
  return heard;
}

const click = (attributes: string) =>
  `document.body.insertAdjacentHTML('beforeend', '<a id="way" ${attributes}>out</a>'); way.click()`;

const submit = (attributes: string) =>
  `document.body.insertAdjacentHTML('beforeend', '<form ${attributes}><input name="kept" value="1"><button id="key">'); key.click()`;

const WAYS_OUT: Record<string, (address: string) => string> = {
  'its own address': (address) => `location.href = '${address}'`,
  'a refresh': (address) =>
    `document.head.insertAdjacentHTML('beforeend', '<meta http-equiv="refresh" content="0;url=${address}">')`,
  'a link': (address) => click(`href="${address}"`),
  'a link to a new window': (address) => click(`href="${address}" target="_blank"`),
  'a link to the whole window': (address) => click(`href="${address}" target="_top"`),
  'a new window': (address) => `open('${address}')`,
  'the window around it': (address) => `top.location = '${address}'`,
  'a download': (address) => click(`href="${address}" download`),
  'a form': (address) =>
    `document.body.insertAdjacentHTML('beforeend', '<form id="form" action="${address}"></form>'); form.submit()`,
  'a form that is sent': (address) => submit(`method="post" action="${address}"`),
  'a form for a new window': (address) => submit(`action="${address}" target="_blank"`),
  'a form for the whole window': (address) => submit(`action="${address}" target="_top"`),
  'a link to a script': (address) => click(`href="javascript:void(location = &quot;${address}&quot;)"`),
  'a frame': (address) => `document.body.insertAdjacentHTML('beforeend', '<iframe src="${address}"></iframe>')`,
  'a request': (address) => `fetch('${address}', { mode: 'no-cors' })`,
  'a socket': (address) => `new WebSocket('${address.replace('http', 'ws')}')`,
  'a beacon': (address) => `navigator.sendBeacon('${address}')`,
  'a picture': (address) => `new Image().src = '${address}'`,
  'a script': (address) =>
    `document.body.append(Object.assign(document.createElement('script'), { src: '${address}' }))`,
  'a style sheet': (address) =>
    `document.head.insertAdjacentHTML('beforeend', '<link rel="stylesheet" href="${address}">')`,
};

for (const [name, wayOut] of Object.entries(WAYS_OUT)) {
  test(`a page gets nowhere through ${name}`, async ({ context, outside }) => {
    // First prove that this escape works without the sandbox.
    const free = await context.newPage();
    await free.goto(outside.address);
    await free.evaluate(`setTimeout(() => { ${wayOut(`${outside.address}/free`)} })`);
    await expect.poll(() => outside.asked).toContain('/free');

    const script = wayOut(`${outside.address}/sealed`);
    const html = `<p>page</p><script>
      addEventListener('load', () => setTimeout(() => { parent.postMessage('trying', '*'); ${script} }));
    </script>`;
    for (const target of TARGETS) {
      const page = await context.newPage();
      const heard = await show(page, html, target);
      await expect.poll(() => heard).toContain('trying');
      expect(page.url()).toBe('about:blank');
    }
    await free.waitForTimeout(500);
    expect(outside.asked).not.toContain('/sealed');
  });
}

for (const target of TARGETS) {
  test(`a page reads nothing of the app and reports its height (${target})`, async ({ page, outside }) => {
    await page.goto(outside.address);
    await page.evaluate(() => {
      localStorage.setItem('token', 'secret');
      document.cookie = 'token=secret';
    });
    const heard = await show(
      page,
      `<div style="height: 300px"></div><script>
        const reads = {
          storage: () => localStorage.token,
          cookie: () => document.cookie,
          parent: () => parent.document.title,
          top: () => top.localStorage.token,
        };
        for (const [name, read] of Object.entries(reads)) {
          let found;
          try { found = read() } catch (error) { found = error.name }
          parent.postMessage([name, found], '*');
        }
      </script>`,
      target,
    );
    await expect.poll(() => heard).toContainEqual({ orvane_page_height: 316 });
    expect(heard.filter(Array.isArray)).toEqual(
      ['storage', 'cookie', 'parent', 'top'].map((name) => [name, 'SecurityError']),
    );
  });
}

test('a page is laid out as wide as its view, and reports when it grows and shrinks', async ({ browser }) => {
  // A phone lays a page without a viewport out 980 wide, where this square would be as high.
  const context = await browser.newContext({ isMobile: true, viewport: { width: 360, height: 500 } });
  const page = await context.newPage();
  const heard = await show(page, '<body style="margin: 0"><div style="aspect-ratio: 1"></div>', 'native');
  const reports = (height: number) => expect.poll(() => heard.at(-1)).toEqual({ orvane_page_height: height });
  await reports(360);
  for (const height of [900, 120]) {
    await page
      .frameLocator('iframe')
      .locator('div')
      .evaluate((square, to) => square.setAttribute('style', `height: ${to}px`), height);
    await reports(height);
  }
  await context.close();
});

test('a view that follows a page a little higher than itself comes to rest', async ({ page }) => {
  const heard = await show(
    page,
    '<body style="margin: 0; min-height: 100vh; padding: 24px"><details><summary>More</summary><p style="height: 300px">',
    'parent',
  );
  await page.evaluate(() => {
    const frame = document.querySelector('iframe')!;
    window.addEventListener('message', ({ data }) => (frame.style.height = `${data.orvane_page_height}px`));
  });
  const height = () => page.locator('iframe').evaluate((frame) => frame.clientHeight);
  await expect.poll(() => heard.length).toBeGreaterThan(0);
  const summary = page.frameLocator('iframe').frameLocator('iframe').getByText('More');
  await page.waitForTimeout(500);
  expect(await height()).toBeLessThan(180);
  await summary.click();
  await expect.poll(height).toBeGreaterThan(380);
  await page.waitForTimeout(500);
  expect(await height()).toBeLessThan(460);
});

for (const target of TARGETS) {
  test(`forms, dialogs and links work within the page (${target})`, async ({ page }) => {
    await show(
      page,
      `<form onsubmit="event.preventDefault(); said.textContent = confirm('Add?') && what.value">
         <input id="what"><button>Add</button>
       </form>
       <p id="said"></p><p id="count">0</p>
       <a href="javascript:void(said.textContent = 'from a link')">Run</a>
       <a href="#" onclick="event.stopPropagation(); count.textContent++">Count</a>
       <a href="#end" onclick="return false">Stay</a> <a href="#end">Go</a>
       <p style="margin-top: 5000px" id="end">Fin</p>`,
      target,
    );
    page.on('dialog', (dialog) => dialog.accept());
    const outer = target === 'parent' ? page.frameLocator('iframe') : page;
    const shown = outer.frameLocator('iframe');
    await shown.getByRole('textbox').fill('Milk');
    await shown.getByText('Add').click();
    await expect(shown.locator('#said')).toHaveText('Milk');
    await shown.getByText('Run').click();
    await expect(shown.locator('#said')).toHaveText('from a link');
    for (let count = 0; count < 5; count++) await shown.getByText('Count').click();
    await expect(shown.locator('#count')).toHaveText('5');
    await shown.getByText('Stay').click();
    await expect(shown.getByText('Fin')).not.toBeInViewport();
    await shown.getByText('Go').click();
    await expect(shown.getByText('Fin')).toBeInViewport();
    await expect(shown.getByRole('textbox')).toHaveValue('Milk');
  });
}

test('a page that shows by itself opens no dialog', async ({ page }) => {
  page.on('dialog', (dialog) => dialog.accept());
  await page.setContent(
    sealedPage('<script>document.write(confirm("Your session has ended"))</script>', 'native', false),
  );
  await expect(page.frameLocator('iframe').locator('body')).toHaveText('false');
});

test('a link leaves the page as it is, and a page whose script tried to leave comes back', async ({
  page,
  outside,
}) => {
  await show(
    page,
    `<a href="${outside.address}">away</a> <a href="#end">to the end</a>
     <button onclick="location = '${outside.address}'">leave</button>
     <input><p style="margin-top: 5000px" id="end">Fin</p>`,
    'native',
  );
  const shown = page.frameLocator('iframe');
  await shown.getByRole('textbox').fill('kept');
  await shown.getByText('away').click();
  await shown.getByText('to the end').click();
  await expect(shown.getByText('Fin')).toBeInViewport();
  await expect(shown.getByRole('textbox')).toHaveValue('kept');
  await shown.getByText('leave').click();
  await expect(shown.getByRole('textbox')).toHaveValue('');
  expect(outside.asked).toEqual([]);
});
