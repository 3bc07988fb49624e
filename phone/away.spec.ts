// The app in the background, and ended there by Android.
import fs from 'node:fs';

import type { ServedHub } from '../e2e/phone';
import { sessionOn } from '../e2e/session-page';
import { fillConversation, say } from '../e2e/talk';
import { threadIn } from '../local-hub/areas/sessions';
import { change } from '../local-hub/session-log';
import { say as reply } from '../local-hub/turns';

import { LENT } from './app/disk';
import { expect, test } from './test';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

test.beforeEach(({ phone }) => phone.signIn('p-mara'));

test('messages that wait on the phone outlive the app, also those from when its disk was full', async ({ phone }) => {
  const itsDeviceIsOff = '/session/t-tidewater-28';
  await phone.open(itsDeviceIsOff);
  phone.fillDisk();
  await phone.type('composer-input', 'Plot the last tide');
  await phone.press('composer-send');
  phone.fillDisk(false);
  await phone.type('composer-input', 'Then ship it');
  await phone.press('composer-send');
  phone.stop();
  await phone.open(itsDeviceIsOff);
  await phone.see('Plot the last tide');
  await phone.see('Then ship it');
});

test('words that were never sent outlive an app that Android ends in the background', async ({ phone }) => {
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'At high tide');
  await phone.leave();
  phone.stop();
  await phone.open('/chat/c-harbour');
  await expect.poll(() => phone.written('chat-composer-input')).toContain('At high tide');
});

test("sends a photo that was chosen in the system's picker", async ({ phone }) => {
  const buffer = fs.readFileSync('assets/icon.png');
  await phone.open('/chat/c-harbour');
  await phone.press('chat-composer-attach');
  await phone.press('Photos');
  await phone.pick({ name: 'quay.png', mimeType: 'image/png', buffer });
  await phone.press('chat-composer-send');
  await phone.see('View quay.png');
  const [company] = phone.hub.hub.companies;
  expect(company!.attachments.at(-1)!.content()).toEqual(buffer);
});

test('chosen files go out whole, also from a cloud that streams them or when the phone is full', async ({ phone }) => {
  const [company] = phone.hub.hub.companies;
  const file = { name: 'tides.csv', mimeType: 'text/csv', buffer: Buffer.from('12:40,3.1') };
  await phone.open('/chat/c-harbour');
  for (const isFull of [false, true]) {
    phone.fillDisk(isFull);
    await phone.press('chat-composer-attach');
    await phone.press('Files');
    await phone.pick(file, { ...file, isStreamed: true });
  }
  await phone.press('chat-composer-send');
  await phone.see('tides-4.csv');
  for (const { content } of company!.attachments.slice(-4)) expect(content()).toEqual(file.buffer);
});

test('the files that are left stay in sight when those at the end are removed', async ({ phone }) => {
  const names = Array.from({ length: 8 }, (_, n) => `tides-${n}.csv`);
  await phone.open('/chat/c-harbour');
  await phone.press('chat-composer-attach');
  await phone.press('Files');
  await phone.pick(...names.map((name) => ({ name, mimeType: 'text/csv', buffer: Buffer.from('12:40,3.1') })));
  await phone.scroll('tides-0.csv', 1000);
  for (const name of names.splice(3).reverse()) await phone.press(`Remove ${name}`);
  for (const name of names) expect(phone.shows(name)).toBe(true);
});

test('a chosen file can be sent again when its owner lends it no more', async ({ phone }) => {
  await phone.open('/chat/c-harbour');
  phone.hub.hub.faults.on('POST /attachments', { status: 502 });
  await phone.press('chat-composer-attach');
  await phone.press('Files');
  await phone.pick({ name: 'tides.csv', mimeType: 'text/csv', buffer: Buffer.from('12:40,3.1') });
  await phone.leave();
  phone.stop();
  fs.rmSync(phone.device.disk.at(LENT), { recursive: true });
  phone.hub.hub.faults.clear();
  await phone.open('/chat/c-harbour');
  await phone.press('chat-composer-files-tides.csv');
  await phone.press('chat-composer-send');
  await phone.see('tides.csv');
});

test('a photo that was taken while Android had ended the app stands in its box, and no older one', async ({
  phone,
}) => {
  const buffer = fs.readFileSync('assets/icon.png');
  const photo = { name: 'quay.jpg', mimeType: 'image/jpeg', buffer };
  const file = 'chat-composer-files-photo.jpeg';
  await phone.open('/chat/c-harbour');
  await phone.press('chat-composer-attach');
  await phone.press('Photos');
  await phone.pick(photo);
  await phone.press('chat-composer-send');
  for (const taken of [[], [photo]]) {
    await phone.press('chat-composer-attach');
    await phone.press('Camera');
    phone.stop();
    await phone.pick(...taken);
    await phone.open('/chat/c-harbour');
    expect(phone.shows(file)).toBe(taken.length > 0);
  }
  await phone.press('chat-composer-send');
  await phone.see('View photo.jpeg');
});

test('an app that Android has ended asks for nothing more', async ({ phone }) => {
  const { faults } = phone.hub.hub;
  faults.on('', { late: 300 });
  void phone.open('/session/t-tidewater-9');
  await pause(500);
  phone.stop();
  await pause(100);
  const calls: string[] = [];
  faults.follow((call) => void calls.push(call));
  await pause(700);
  expect(calls).toEqual([]);
});

test('in another time zone it begins anew, once nothing comes with the person', async ({ phone }) => {
  const home = process.env.TZ;
  const { device } = phone;
  await phone.open('/chat/c-harbour');
  const tap = () => phone.tapPush({ kind: 'session', thread_id: 't-tidewater-1' });
  const roads = [
    // The app hears of some taps only when it is in front already, and of links before.
    () => phone.leave().then(() => Promise.all([phone.comeBack(), tap()])),
    () => phone.leave().then(() => phone.open('/chat/c-harbour')),
    // Whoever types at once would lose the first letters, which are in no file yet.
    () => phone.leave().then(() => Promise.all([phone.comeBack(), phone.app.keyboard.show()])),
    async () => {
      await phone.press('chat-composer-attach');
      await phone.press('Photos');
      await phone.pick();
    },
  ];
  try {
    process.env.TZ = 'Pacific/Apia';
    for (const goAndReturn of roads) {
      await goAndReturn();
      await pause(1000);
      expect(device.restarts).toBe(0);
    }
    await phone.leave();
    await phone.comeBack();
    await expect.poll(() => device.restarts).toBe(1);
  } finally {
    if (home === undefined) delete process.env.TZ;
    else process.env.TZ = home;
  }
});

test('learns what it has missed in the background', async ({ phone }) => {
  const { hub } = phone.hub;
  await phone.open('/session/t-tidewater-1');
  await phone.leave();
  hub.dropSockets();
  hub.companies[0]!.threads.find(({ id }) => id === 't-tidewater-1')!.title = 'Renamed meanwhile';
  await phone.comeBack();
  await phone.see('Renamed meanwhile');
});

test('whoever leaves right after sending finds the box below the answer', async ({ phone }) => {
  const session = sessionOn(phone.hub as ServedHub, 't-tidewater-13');
  await phone.open(session.route);
  const before = await phone.place('composer-input');
  await phone.type('composer-input', 'Go on');
  // By then React knows that the box stands above the keyboard.
  await pause(2000);
  await phone.press('composer-send');
  await phone.leave();
  await pause(2500);
  await phone.comeBack();
  await pause(700);
  session.stream('All done.');
  await phone.see('All done.');
  expect((await phone.place('composer-input')).y).toBe(before.y);
});

test('an open chat goes on showing its newest message when its 50th is among several', async ({ phone }) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 44);
  await phone.open('/chat/c-relay');
  await phone.rest();
  served.hub.dropSockets();
  for (let at = 1; at <= 8; at++) say(served, 'c-relay', `missed-${at}`, `Missed ${at}`);
  await phone.see('Missed 8');
  say(served, 'c-relay', 'live', 'Heard live');
  await phone.see('Heard live');
});

test('the replies to a message stay open when more was missed in its chat than fits on a page', async ({ phone }) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 60);
  await phone.open('/chat/c-relay');
  await phone.open('/chat/c-relay?thread=old-59');
  await phone.see('thread-composer-input');
  await phone.leave();
  served.hub.dropSockets();
  for (let at = 1; at <= 300; at++) say(served, 'c-relay', `missed-${at}`, `Missed ${at}`);
  const asked: string[] = [];
  served.hub.faults.follow((call) => {
    asked.push(call);
    return call.endsWith('/messages/old-59') ? { status: 502 } : undefined;
  });
  await phone.comeBack();
  await expect.poll(() => asked).toContain('GET /messages/old-59');
  await phone.rest();
  await phone.press('thread-close');
  await phone.see('Missed 300');
});

test('a session that was found keeps its rows while somebody writes in it and its log is read anew', async ({
  phone,
}) => {
  const served = phone.hub as ServedHub;
  const session = sessionOn(served, 't-tidewater-7');
  await phone.type('session-search', 'modem');
  await phone.press('found-t-tidewater-7');
  await phone.see('Dropping the old modem driver would free 6 kB.');
  await phone.press('composer-input');
  served.hub.dropSockets();
  for (let at = 1; at <= 2500; at++) session.log(reply(`Missed ${at}`));
  for (; !phone.words().join().includes('Missed'); await pause(20)) expect(phone.shows('Loading')).toBe(false);
});

test('whoever reads older messages after a failure gets the newest as well', async ({ phone }) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 260);
  await phone.open('/chat/c-relay');
  await phone.scroll('log-row-old-258', -700);
  await phone.leave();
  served.hub.dropSockets();
  say(served, 'c-relay', 'missed', 'Missed');
  served.hub.faults.follow((call) => (call.endsWith('/c-relay/messages') ? { status: 502 } : undefined));
  await phone.comeBack();
  await phone.see('Try again');
  served.hub.faults.clear();
  await phone.scroll('log-row-old-250', -9000);
  await phone.press('jump-newest');
  await phone.see('Missed');
});

test('texts grow with the setting of the phone, around what is half-written', async ({ phone }) => {
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'At high tide');
  const before = await phone.place('Jonas Okafor');
  await phone.setFontScale(1.5);
  const after = await phone.place('Jonas Okafor');
  expect(after.height).toBeGreaterThan(before.height * 1.2);
  expect(await phone.written('chat-composer-input')).toBe('At high tide|');
});

test('a session has one notification, until somebody looks at it', async ({ phone }) => {
  const { hub } = phone.hub;
  const place = { hub, company: hub.companies[0]! };
  const { notifications } = phone.device;
  const thread = threadIn(place.company, 't-tidewater-7');
  await phone.rest();
  for (const state of ['working', 'idle', 'working', 'failed'] as const) {
    change(place, thread, { state });
    await phone.rest();
  }
  expect([...notifications.values()]).toMatchObject([{ body: 'Stopped with an error.' }]);
  await phone.open(`/session/${thread.id}`);
  expect(notifications.size).toBe(0);
});

test('whoever puts the question about notifications away is asked once more, and not at each start', async ({
  phone,
}) => {
  const { notify } = phone.device;
  phone.isTestBuild = false;
  notify.answers = ['back', 'back'];
  for (const asked of [1, 2, 2]) {
    phone.stop();
    await phone.comeBack();
    expect(notify).toMatchObject({ granted: false, asked });
  }
});

test('a push opens its session only once', async ({ phone }) => {
  phone.stop();
  await phone.tapPush({ kind: 'session', thread_id: 't-tidewater-1' });
  await phone.see('Keep the old behaviour');
  phone.stop();
  await phone.comeBack();
  expect(phone.shows('tab-you')).toBe(true);
});
