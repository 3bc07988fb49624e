import type { AddressInfo } from 'node:net';
import http from 'node:http';

import type { Page } from '@playwright/test';

import { mailDocument, measureScript, readMeasure } from '../src/mail/thread/mail-document';
import type { ServedHub } from './phone';
import { holdBack } from './hold';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { answer } from './taps';
import { expect, test } from './test';

const choose = async (page: Page, action: string) => {
  await page.getByTestId('mail-more').click();
  await page.getByTestId(`action-${action}`).click();
};

async function goTo(page: Page, place: string) {
  await page.getByTestId('mail-places-open').click();
  await page.getByTestId(`mail-place-${place}`).click();
}

/** Puts this HTML into a mail of the sample data. */
const setHtml = (served: ServedHub, id: string, html: string) =>
  Object.assign(
    placeOf(served).company.mails.find((mail) => mail.id === id)!,
    { html, remote_images: true, unread: true },
  );

test('conversations are found, starred, put away and taken back', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/mail');
  const visit = page.getByTestId('mail-thread-mail-2');
  await page.getByTestId('mail-search').fill('typ approval');
  await expect(page.getByText('No conversation matches “typ approval”.')).toBeVisible();
  // While the hub is looking for new words, nothing is said about the result yet.
  const release = await holdBack(page, 'GET', /mail\/threads\?/);
  await page.getByTestId('mail-search').fill('type approval');
  await expect(page.getByLabel('Loading')).toBeVisible();
  await expect(page.getByText(/^No conversation matches/)).toBeHidden();
  release();
  await expect(page.getByTestId(/^mail-thread-/).filter({ visible: true })).toHaveCount(1);
  await page.getByTestId('mail-star-mail-2').click();
  await expect(page.getByTestId('mail-star-mail-2')).toHaveAccessibleName('Remove the star');

  await visit.click({ delay: 700 });
  await page.getByTestId('action-archive').click();
  await expect(page.getByText('No conversation matches “type approval”.')).toBeVisible();
  await page.getByTestId('toast-action').click();
  await expect(visit).toHaveAccessibleName(/^Unread/);

  await visit.click();
  await expect(page.getByTestId('mail-text-mail-2-1')).toContainText('Please plan two full days.');
  await page.getByTestId('mail-trash').dblclick();
  await expect(page).toHaveURL(/\/mail$/);
  await goTo(page, 'view:trash');
  await expect(visit).toHaveAccessibleName(/^Dr\. Annegret Wolff/);

  await visit.click();
  await expect(page.getByTestId('mail-delete')).toBeVisible();
  await choose(page, 'move');
  await page.getByTestId('pick-box-mara-travel').click();
  await goTo(page, 'folder:box-mara:box-mara-travel');
  await visit.click();
  await choose(page, 'unread');
  await expect(visit).toHaveAccessibleName(/^Unread/);

  // A refusal is told although the screen has closed, and the row comes back.
  await visit.click();
  await expect(page.getByTestId('mail-reply')).toBeVisible();
  served.hub.faults.on('POST /mail/threads', { status: 409, delay: 300 });
  await page.getByTestId('mail-archive').click();
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  await expect(visit).toBeVisible();
});

test('a conversation shows its pictures, files and quotes, and becomes an issue and a chat message', async ({
  openAs,
  served,
}) => {
  placeOf(served).company.mails.find(({ id }) => id === 'mail-1-3')!.text += '\n\nAnd below the quote.';
  const page = await openAs('p-mara', '/mail/mail-1');
  const picture = page.getByTestId('mail-html-mail-1-5-view').contentFrame().getByAltText('The quay under water');
  await expect(picture).toHaveJSProperty('naturalWidth', 960);
  await page.getByTestId('mail-file-IMG_2291.png').click();
  const file = page.waitForEvent('popup');
  await page.getByTestId('picture-share').click();
  expect((await file).url()).toMatch(/^blob:/);
  await page.getByTestId('picture-close').click();

  await page.getByTestId('mail-message-mail-1-3').getByRole('button').click();
  const text = page.getByTestId('mail-text-mail-1-3');
  await expect(text).toContainText('And below the quote.');
  await expect(text).not.toContainText('We are changing that now.');
  await text.getByLabel('Show quoted text').click();
  await expect(text).toContainText('We are changing that now.');

  await choose(page, 'issue');
  await expect(page.getByTestId('mail-issue-title')).toHaveValue('Alarm came four minutes after the water');
  await page.getByTestId('mail-issue-project-GAUGE').click();
  await page.getByTestId('mail-issue-make').dblclick();
  await expect(page.getByText(/^GAUGE-\d+ opened from the mail$/)).toHaveCount(1);

  await choose(page, 'share');
  await page.getByTestId('mail-share-note').fill('For the pilots');
  await page.getByTestId('mail-share-to-c-jonas').click();
  await expect(page.getByTestId('conversation')).toContainText('For the pilots');
});

test('a picture that could not be fetched is asked for once each time that its mail is opened, until it is there', async ({
  openAs,
  served,
}) => {
  const { mails } = placeOf(served).company;
  const { html } = mails.find(({ id }) => id === 'mail-1-5')!;
  Object.assign(
    mails.find(({ id }) => id === 'mail-1-4')!,
    { html, unread: false },
  );
  let asked = 0;
  served.hub.faults.follow((call) => {
    if (call.includes('/mail/attachments')) asked += 1;
    return call.includes('/mail/attachments') && asked < 3 ? { status: 502 } : undefined;
  });
  const page = await openAs('p-mara', '/mail');
  const thread = page.getByTestId('mail-thread-mail-1');
  const picture = page.getByTestId('mail-html-mail-1-5-view').contentFrame().getByAltText('The quay under water');
  for (const [times, width] of [
    [1, 0],
    [2, 0],
    [3, 960],
    [3, 960],
  ]) {
    await thread.click();
    await expect(picture).toHaveJSProperty('naturalWidth', width);
    await page.getByTestId('mail-message-mail-1-4').getByRole('button').click();
    await expect(page.getByTestId('mail-html-mail-1-4-view')).toBeVisible();
    await page.waitForTimeout(500);
    expect(asked).toBe(times);
    await page.goBack();
  }
});

test('photos for which a mail has no room stand as files under its words', async ({ openAs, served }) => {
  const { mailFiles } = placeOf(served).company;
  const photos = [1, 2, 3].map((at) => ({
    ...mailFiles[0]!,
    id: crypto.randomUUID(),
    name: `Photo ${at}`,
    content: () => Buffer.alloc(4_000_000),
  }));
  mailFiles.push(...photos);
  const sources = photos.map(({ id }) => `<img src="/api/v1/mail/attachments/${id}?inline=1">`).join('');
  const mail = setHtml(served, 'mail-2-1', `<p>From the quay</p>${sources}`);
  mail.attachments = photos.map(({ id, name, size }) => ({ id, name, size, inline: true }));
  const page = await openAs('p-mara', '/mail/mail-2');
  await expect(page.getByTestId('mail-html-mail-2-1-view').contentFrame().getByText('From the quay')).toBeVisible();
  await expect(page.getByTestId(/^mail-file-/)).toHaveText([/^Photo 3/]);
});

test('an answer outlasts leaving and failed saves, and is sent, taken back and sent again', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', 'about:blank');
  const redrawn = await watchRedraws(page, /^mail-(body|to|subject|send|from)$/);
  const draft = () => placeOf(served).company.drafts.find(({ kind }) => kind === 'reply');
  const body = page.getByTestId('mail-body');
  await page.goto('/mail');
  await page.getByTestId('mail-thread-mail-2').click();
  await page.getByTestId('mail-reply').click();
  await expect(body).toBeFocused();
  await page.keyboard.type('Two days');
  await expect(body).toHaveValue(/^Two days\n\nOn .* wrote:/);
  await expect(page.getByText('Saved in drafts')).toBeVisible();

  // Other mails arrive meanwhile.
  const { hub, company } = placeOf(served);
  hub.announce(company, { type: 'mail.changed', data: { id: 'box-mara' } });
  await page.waitForResponse(/mail\/mailboxes/);

  // With the saves failing, nothing changes around the field after the first letter.
  served.hub.faults.on('PATCH', { status: 503 });
  await page.keyboard.type(' it');
  await redrawn();
  await page.keyboard.type(' is.');
  expect((await redrawn()).filter((part) => part.startsWith('mail-'))).toEqual(['mail-body']);

  // Even the last save fails: the words wait on the phone.
  const back = () => page.getByTestId('back').last().click();
  await back();
  await expect(page.getByText('The hub has a bad day.')).toBeVisible();
  served.hub.faults.on('PATCH', { delay: 400 });
  await back();
  await goTo(page, 'drafts');
  const reopen = () => page.getByTestId(`mail-draft-${draft()?.id}`).click();
  await reopen();
  await expect(body).toBeFocused();
  await page.keyboard.type(' Bye.');
  await expect(body).toHaveValue(/^Two days it is\. Bye\.\n\nOn .* wrote:/);

  await page.getByTestId('mail-copies').click();
  await page.getByTestId('mail-cc').fill('leon@tidewater.example, jon');
  await expect(page.getByText('Not an address: jon')).toBeVisible();
  await expect(page.getByTestId('mail-send')).toBeDisabled();
  await body.fill('Three days.');
  await back();
  await reopen();
  await expect(body).toHaveValue('Three days.');
  const copies = page.getByTestId('mail-cc');
  await expect(copies).toHaveValue('leon@tidewater.example, jon');
  await copies.fill('leon@tidewater.example');

  await page.getByTestId('mail-send').dblclick();
  await page.getByTestId('toast-action').click();
  await expect(body).toHaveValue('Three days.');
  await body.fill('Four days.');
  await page.getByTestId('mail-send').click();
  await expect(page).toHaveURL(/\/mail$/);
  expect(draft()).toMatchObject({ state: 'sending', body: 'Four days.' });

  // In a lift: the hub has the mail, and the phone hears nothing more until later.
  await page.getByTestId('toast-action').click();
  await expect(body).toHaveValue('Four days.');
  served.hub.faults.follow((call) => ({
    lose: call.endsWith('/send') ? 'answer' : call.startsWith('PATCH') ? undefined : 'request',
  }));
  await page.getByTestId('mail-send').click();
  await expect(page.getByText('Could not reach the server. Try again.')).toBeVisible();
  served.hub.faults.clear();
  await expect(page).toHaveURL(/\/mail$/);
});

test('a forward brings its files, and a new message is thrown away', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', '/mail/mail-5');
  await page.getByTestId('mail-forward').click();
  await expect(page.getByTestId('mail-subject')).toHaveValue(/^Fwd: Booking/);
  await expect(page.getByText(/^Tide table/).last()).toBeVisible();
  await expect(page.getByTestId('mail-send')).toBeDisabled();

  await page.goto('/mail');
  await page.getByTestId('mail-compose').dblclick();
  await page.getByTestId('mail-from').click();
  await page.getByTestId('pick-box-support').click();
  await expect.poll(() => company.drafts.map(({ mailbox_id }) => mailbox_id)).toContain('box-support');
  await page.getByTestId('mail-subject').fill('Never mind');
  await page.getByTestId('mail-discard').click();
  await answer(page, 'Throw away');
  await expect(page).toHaveURL(/\/mail$/);
  const left = () => company.drafts.map(({ id }) => id).slice(1);
  expect(left()).toEqual(['draft-audit', 'draft-failed', 'draft-empty']);

  // Whoever has gone on meanwhile finds no form over their mail, and the draft among the others.
  const release = await holdBack(page, 'POST', /mail\/drafts$/);
  await page.getByTestId('mail-compose').click();
  await page.getByTestId('tab-calendar').click();
  await expect(page).toHaveURL(/\/calendar$/);
  const made = page.waitForResponse((response) => response.request().method() === 'POST');
  release();
  const { id } = await (await made).json();
  await page.getByTestId('tab-mail').click();
  await expect(page.getByTestId('mail-compose')).toBeVisible();
  await expect(page).toHaveURL(/\/mail$/);
  await goTo(page, 'drafts');
  const draft = page.getByTestId(`mail-draft-${id}`);
  await draft.click();
  await expect(page.getByTestId('mail-body')).toBeVisible();
  await page.goBack();
  await expect(draft).toBeVisible();
});

for (const [late, isBack] of [
  ['while they write', false],
  ['once they are back', true],
] as const) {
  test(`a new draft that somebody has found in the list stays theirs when its answer comes ${late}`, async ({
    openAs,
    served,
  }) => {
    const { hub } = served;
    const { company } = placeOf(served);
    const page = await openAs('p-mara', '/mail');
    hub.faults.on('POST /mail/drafts', { late: 5000 });
    const answered = page.waitForResponse(
      (response) => response.url().endsWith('/mail/drafts') && response.request().method() === 'POST',
    );
    await page.getByTestId('mail-compose').click();
    await goTo(page, 'drafts');
    const [made] = company.drafts;
    hub.announce(company, { type: 'mail.changed', data: { id: made!.mailbox_id } }, () => true);
    await page.getByTestId(`mail-draft-${made!.id}`).click();
    const subject = page.getByTestId('mail-subject');
    await subject.fill('Written meanwhile');
    await expect(page.getByText('Saved in drafts')).toBeVisible();
    if (isBack) await page.goBack();
    await answered;
    await expect(subject).toHaveValue('Written meanwhile');
    await page.goBack();
    await page.waitForTimeout(500);
    expect(company.drafts).toContainEqual(expect.objectContaining({ id: made!.id, subject: 'Written meanwhile' }));
  });
}

test('a hostile mail runs nothing and reaches nobody, and on request only loads its pictures', async ({
  openAs,
  served,
}) => {
  const asked = new Set<string>();
  let connections = 0;
  const outside = http.createServer((request, response) => response.end(void asked.add(request.url ?? '')));
  outside.on('connection', () => (connections += 1));
  await new Promise<void>((listening) => outside.listen(0, '127.0.0.1', listening));
  const at = `http://127.0.0.1:${(outside.address() as AddressInfo).port}`;
  setHtml(
    served,
    'mail-2-1',
    `<p id="verdict">Nothing ran.</p><script>verdict.remove(); fetch('${at}/script')</script>
    <img src="${at}/picture" onerror="verdict.remove()"><svg onload="verdict.remove()" height="1"></svg>
    <META http-equiv="refresh" content="0;url=${at}/refresh"><link/rel="preconnect" href="${at}">
    <link rel="stylesheet" href="${at}/sheet"><style>@import '${at}/import'; @font-face { font-family: x; src: url(${at}/font) } p { font-family: x }</style>
    <iframe src="${at}/frame"></iframe><object data="${at}/object"></object><embed src="${at}/embed"><video src="${at}/video" height="1"></video>
    <form action="${at}/form"><button>Claim it</button></form>
    <a href="javascript:verdict.remove()">Run</a> <a href="tel:+15550100">Call</a> <a href="${served.address}/api/v1/meta" target="_top">Read on</a>`,
  );
  try {
    const page = await openAs('p-mara', '/mail/mail-2');
    const mail = page.getByTestId('mail-html-mail-2-1-view').contentFrame();
    await expect(page.getByTestId('mail-html-mail-2-1')).not.toHaveCSS('height', '120px');
    const opened = page.context().waitForEvent('page');
    for (const words of ['Claim it', 'Run', 'Call', 'Read on']) await mail.getByText(words, { exact: true }).click();
    await expect(await opened).toHaveURL(/meta$/);
    await expect(mail.getByText('Nothing ran.')).toBeVisible();
    expect(connections).toBe(0);

    await page.getByTestId('mail-show-pictures').click();
    await expect.poll(() => [...asked]).toContain('/picture');
    await expect(mail.getByText('Nothing ran.')).toBeVisible();
    expect([...asked]).toEqual(['/picture']);
  } finally {
    outside.closeAllConnections();
    outside.close();
  }
});

test('the mails of a long conversation are drawn as they come into sight', async ({ openAs, served }) => {
  const { mails } = placeOf(served).company;
  const last = setHtml(served, 'mail-2-1', '<p>Newsletter</p>');
  mails.push(...Array.from({ length: 40 }, (_, at) => ({ ...last, id: `mail-2-${at + 2}` })));
  const page = await openAs('p-mara', '/mail/mail-2');
  await expect(page.getByTestId('mail-html-mail-2-1-view')).toBeVisible();
  await expect(page.locator('iframe')).not.toHaveCount(41);
  expect(await page.locator('iframe').count()).toBeLessThan(12);
  await page.getByTestId('mail-reply').scrollIntoViewIfNeeded();
  await expect(page.getByTestId('mail-html-mail-2-41-view')).toBeVisible();
});

test('a long conversation opens at what is new in it, also when it is opened again', async ({ openAs, served }) => {
  const { hub, company } = placeOf(served);
  const { mails } = company;
  const last = setHtml(served, 'mail-2-1', '<p>Newsletter</p>');
  last.unread = false;
  mails.push(...Array.from({ length: 60 }, (_, at) => ({ ...last, id: `mail-2-${at + 2}`, unread: at > 50 })));
  const page = await openAs('p-mara', '/mail');
  await page.getByTestId('mail-thread-mail-2').click();
  await expect(page.getByTestId('mail-message-mail-2-53')).toBeInViewport();
  await expect(page.getByTestId('mail-html-mail-2-53-view')).toBeInViewport();

  await page.goBack();
  await expect(page.getByTestId('mail-thread-mail-2')).not.toHaveAccessibleName(/^Unread/);
  mails.push({ ...last, id: 'mail-2-62', unread: true });
  hub.announce(company, { type: 'mail.changed', data: { id: 'box-mara' } });
  await page.getByTestId('mail-thread-mail-2').click();
  await expect(page.getByTestId('mail-html-mail-2-62-view')).toBeInViewport();
});

test('a mail is seen whole and comes to rest, however it is built', async ({ openAs, served }) => {
  const mails = [
    '<div style="display: grid; align-items: end; min-height: 100vh; height: 100cqb">As high as the window <b>End</b></div>',
    '<p>Words beside it</p><table width="900"><tr><td height="300">Wide</td><td align="right" valign="bottom"><b>End</b></td></tr></table>',
    '<p>Closed too often</p></div><div style="height: 300px"></div><b>End</b>',
    '<div style="float: left; padding-top: 300px"><b>End</b></div>',
    `<style>body { display: flex; width: 600px; min-height: 100vh; margin: 40px auto; padding: 0 }</style>
    <body bgcolor="#0b3954" text="#ffffff"><div style="width: 480px; padding-top: 300px">In the middle <b>End</b></div>`,
  ];
  mails.forEach((html, at) => setHtml(served, `mail-1-${at + 1}`, html));
  const page = await openAs('p-mara', '/mail/mail-1');

  for (const at of mails.keys()) {
    // The mails are drawn as they come into sight.
    await page.getByTestId(`mail-message-mail-1-${at + 1}`).scrollIntoViewIfNeeded();
    const view = page.getByTestId(`mail-html-mail-1-${at + 1}-view`);
    await expect(view).not.toHaveCSS('height', '120px');
    const { right, bottom, width, height } = await view
      .contentFrame()
      .getByText('End', { exact: true })
      .evaluate((end) => {
        const { right, bottom } = end.getBoundingClientRect();
        return { right, bottom, width: innerWidth, height: innerHeight };
      });
    expect(right).toBeLessThan(width);
    expect(bottom).toBeLessThan(height);
    expect(height - bottom).toBeLessThan(130);
  }
  await expect(page.getByTestId('mail-html-mail-1-1')).toHaveCSS('height', '386px');
  const words = page.getByTestId('mail-html-mail-1-2-view').contentFrame().getByText('Words beside it');
  expect((await words.boundingBox())?.height).toBeGreaterThan(20);
  const coloured = page.getByTestId('mail-html-mail-1-5-view').contentFrame().locator('body');
  await expect(coloured).toHaveCSS('background-color', 'rgb(11, 57, 84)');
  await expect(coloured).toHaveCSS('color', 'rgb(255, 255, 255)');
});

test('a mail made for a wide screen is as readable as others, and its pictures keep their shape', async ({
  openAs,
  served,
}) => {
  const square = `src="data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='600' height='600'/>"`;
  setHtml(
    served,
    'mail-2-1',
    `<body style="width: 100% !important">
    <table width="600"><tr><td>Pressure sensor with a cable, certificate of calibration and mounting kit</td>
    <td style="word-break: break-word"><b>€1,299.00</b></td></tr></table>
    <table><tr><td><img alt="Face" width="90" height="90" ${square}></td>
    <td>Head of Type Approvals, Brightwater Seals Ltd, Harbour Road 14, Edinburgh</td></tr></table>
    <table><tr><td><img alt="Logo" style="max-width: 120px; max-height: 60px" ${square}></td>
    <td>Head of Type Approvals, Brightwater Seals Ltd, Harbour Road 14, Edinburgh</td></tr></table>
    <table><tr><td><img alt="Stamp" style="max-width: 200px" ${square}></td>
    <td>Head of Type Approvals, Brightwater Seals Ltd, Harbour Road 14, Edinburgh</td></tr></table>
    <table><tr>${`<td><img style="max-width: 150px" ${square}></td>`.repeat(3)}</tr>
    <tr><td colspan="3"><b>Under three pictures</b></td></tr></table>
    <table width="600"><tr><td><table width="280"><tr><td>The left one</td></tr></table></td>
    <td><table width="280"><tr><td><b>The right one</b></td></tr></table></td></tr></table>
    <table cellpadding="0" cellspacing="0"><tr><td><img alt="Banner" width="600" style="max-width: 600px !important" ${square}></td></tr>
    <tr><td><img width="600" style="display: block" src="https://pictures.example/hidden.png"></td></tr>
    <tr><td><b>Under a banner</b></td></tr></table>
    <table width="600"><tr><td><img alt="Before" width="300" style="max-width: 300px" ${square}></td>
    <td><img alt="After" width="300" style="max-width: 300px" ${square.replaceAll('600', '2400')}></td></tr></table>
    <div style="white-space: pre"><b>Received:</b> ${'from a server with a long name '.repeat(20)}</div>
    <img alt="Icon" height="20" ${square}>
    <img alt="Rule" width="600" height="1" ${square}>
    <img alt="Screen" width="878" height="500" style="width: 9.1458in; height: 5.2083in" ${square}>`,
  );
  const page = await openAs('p-mara', '/mail/mail-2');
  await expect(page.getByTestId('mail-html-mail-2-1')).not.toHaveCSS('height', '120px');
  const mail = page.getByTestId('mail-html-mail-2-1-view').contentFrame();
  const shapes = await mail.locator('img[alt]').evaluateAll((pictures) =>
    pictures.map((picture) => {
      const { width, height } = picture.getBoundingClientRect();
      return [
        picture.getAttribute('alt'),
        width > innerWidth - 34 ? 'wide' : Math.round(width),
        Math.min(Math.round(width / height), 99),
      ];
    }),
  );
  expect(shapes).toEqual([
    ['Face', 90, 1],
    ['Logo', 60, 1],
    ['Stamp', 200, 1],
    ['Banner', 'wide', 1],
    ['Before', 158, 1],
    ['After', 158, 1],
    ['Icon', 20, 1],
    ['Rule', 'wide', 99],
    ['Screen', 'wide', 2],
  ]);
  for (const words of ['€1,299.00', 'Under three pictures', 'The right one', 'Under a banner', 'Received:']) {
    const { height, right } = await mail.getByText(words, { exact: true }).evaluate((part) => {
      const { height, right } = part.getBoundingClientRect();
      return { height, right: innerWidth - right };
    });
    expect(height, words).toBeGreaterThan(15);
    expect(height, words).toBeLessThan(25);
    expect(right, words).toBeGreaterThan(0);
  }
});

test('a mail has its height before its pictures come, and asks for them in secret', async ({ page }) => {
  const heights: (number | undefined)[] = [];
  const asked: string[] = [];
  await page.exposeFunction('tell', (data: string) => heights.push(readMeasure(data)));
  await page.addInitScript('window.ReactNativeWebView = { postMessage: tell }');
  await page.addInitScript(measureScript(360));
  const html = '<p>Words</p><img src="http://pictures.example/late.png" width="300" height="200">';
  await page.route('**/*', (route) => {
    const url = route.request().url();
    if (url.endsWith('/mail'))
      return route.fulfill({ contentType: 'text/html', body: mailDocument(html, { images: true }) });
    asked.push(url);
  });
  await page.goto('http://mail.example/mail', { waitUntil: 'commit' });
  await expect.poll(() => heights.at(-1)).toBeGreaterThan(230);
  await expect.poll(() => asked).toEqual(['https://pictures.example/late.png']);
});

test('a mail whose height depends on its view comes to rest, and is seen whole', async ({ openAs, served }) => {
  setHtml(
    served,
    'mail-2-1',
    '<style>p { height: 200px } @media (max-height: 300px) { p { height: 500px } }</style><p>Up and down</p>',
  );
  const page = await openAs('p-mara', '/mail/mail-2');
  const view = page.getByTestId('mail-html-mail-2-1');
  await expect(view).not.toHaveCSS('height', '120px');
  await expect(async () => {
    const heights = new Set<number | undefined>();
    for (let look = 0; look < 20; look += 1) heights.add((await view.boundingBox())?.height);
    expect(heights.size).toBe(1);
  }).toPass({ timeout: 10_000 });
  await expect(view).toHaveCSS('height', '558px');
});
