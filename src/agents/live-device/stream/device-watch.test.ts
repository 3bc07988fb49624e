/*
 * Drives whole device watches against a local hub and checks both ends: the state a view would
 * render, and the views that the hub holds for the company. `watching` opens a watch and leaves
 * its closer in the shared `close`, which runs after each test. Then the hub must hold no view, so
 * a leaked socket fails the test that left it. The last cases check the Base64 encoder alone.
 */
import { rollScreen, setHolder, viewsOf } from 'local-hub/live-devices/device-views';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import type { AppStateStatus } from 'react-native';
import { AppState } from 'react-native';

import { base64OfBytes } from '@/lib/base64-of-bytes';

import { createDeviceWatch, viewOf } from './device-watch';
import { machineDevicesPath, sessionDevicesPath } from './protocol';

const { hub } = testPhone();
const company = hub.companies[0]!;
const device = (id: string) => company.testDevices.find((one) => one.id === id)!;

/**
 * Not reset between tests. After a test that does without `watching`, the former closer simply
 * runs once more.
 */
let close = () => {};

/**
 * `view` and `picture` are functions so that each call reads the state of that moment. Open one
 * watch per test: a second would replace `close` and leave the first connected.
 */
async function watching(id: string, path = sessionDevicesPath('t-tidewater-8')) {
  const watch = createDeviceWatch(id);
  close = watch.open(path, () => {});
  await pass(400);
  return { watch, view: () => viewOf(watch.state.getState()), picture: () => watch.pictures.frame.getState()?.uri };
}

// These two stay real, so that work queued on them still runs while the faked clock stands still.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] }));
afterEach(async () => {
  close();
  await pass(400);
  expect(viewsOf(company).size).toBe(0);
  jest.useRealTimers();
});

test('the pictures go on after a device at rest has sent the same one again', async () => {
  const { watch, picture } = await watching('sim-17');
  const first = picture();
  watch.pictures.drawn();
  watch.setOnScreen(false);
  watch.setOnScreen(true);
  await pass(50);
  // An unchanged picture brings no `drawn`, so `show` has to acknowledge it by itself. Otherwise
  // the hub would hold back the rolled screen below.
  expect(picture()).toBe(first);

  rollScreen(company, device('sim-17'));
  await pass(50);
  expect(picture()).not.toBe(first);
});

test('after a long time in the background it trusts no old socket, and streams to nobody while it is covered', async () => {
  // The spy has to be there before the watch opens, since `turn` calls the listeners it has
  // recorded.
  const listen = jest.spyOn(AppState, 'addEventListener');
  const turn = (state: AppStateStatus) => listen.mock.calls.forEach(([, listener]) => listener(state));
  const { watch } = await watching('sim-17');
  const [first] = viewsOf(company);
  watch.setOnScreen(false);
  turn('background');
  await pass(60_000);
  turn('active');
  await pass(400);
  const [second, ...others] = viewsOf(company);
  // The new socket first asks for the remembered device, then pauses it because the view is still
  // covered. Hence a different view that watches nothing, and no old one beside it.
  expect([second === first, second?.watched, others]).toEqual([false, undefined, []]);
  watch.setOnScreen(true);
  await pass(50);
  expect(second?.watched?.id).toBe('sim-17');
});

test('a late picture of the former device never stands for the one that was picked', async () => {
  const { watch, picture } = await watching('sim-17');
  const former = picture();
  watch.pictures.drawn();
  const shown: (string | undefined)[] = [];
  // `pick` clears `size`, so nothing is noted until the new device's format arrives. By then the
  // handler must have dropped any late picture.
  watch.state.subscribe(({ size }) => size && shown.push(picture()));
  watch.pick('emu-9');
  await pass(50);
  expect(shown).toEqual([undefined]);
  expect([former, undefined]).not.toContain(picture());
});

test('the one in the way is who holds the device now, and only they can be taken over from', async () => {
  const { watch, view } = await watching('emu-9');
  let box = '';
  // Refusals return the newest words first: "before the answer", then "All that was sent ".
  // Putting each in front restores the typed order.
  watch.state.subscribe(({ refused }, before) => refused !== before.refused && (box = refused?.text + box));
  watch.words('All that was sent ');
  watch.words('before the answer');
  await pass(50);
  expect(box).toBe('All that was sent before the answer');
  const jonas = view().busy!;
  expect(jonas.name).toBe('Jonas Okafor');

  setHolder(company, device('emu-9'), 'tidewater-tom');
  await pass(50);
  expect(view()).toMatchObject({ busy: undefined, holder: { holder: { name: 'Tom Achterberg' }, mine: false } });

  // Tom holds the device now, so a consent that named Jonas sends nothing and leaves the token
  // unspent for the next call.
  watch.takeOver(jonas);
  await pass(50);
  expect(view().holder?.mine).toBe(false);
  watch.takeOver(view().holder!.holder!);
  await pass(50);
  expect(view().holder?.mine).toBe(true);
});

test('a problem ends the wait for a screenshot, and the latest stays for six seconds', async () => {
  const { watch, view } = await watching('');
  watch.shot();
  await pass(4000);
  expect(view()).toMatchObject({ shooting: false, problem: 'There is no such device.' });
  watch.shot();
  // 9900 ms after the first problem, but less than 6000 after the second, which has to restart the
  // timer.
  await pass(5900);
  expect(view().problem).not.toBe('');
  await pass(200);
  expect(view().problem).toBe('');
});

test('a screenshot is not waited for when its socket has gone', async () => {
  const { watch, view } = await watching('sim-17');
  watch.shot();
  expect(view().shooting).toBe(true);
  // 1011 is not a final code, so the watch goes on trying, and the lost socket ends the wait.
  for (const { socket } of viewsOf(company)) socket.close(1011, '');
  await pass(20);
  watch.shot();
  expect(view()).toMatchObject({ status: 'reconnecting', shooting: false });
});

test.each([
  ['m-jonas', 'emu-watch', 'This session is not here any more.'],
  ['m-ines', 'sim-tank', 'The computer is offline.'],
])('%s does not show %s', async (machine, id, reason) => {
  // The empty thread is left out of the query.
  const { view } = await watching(id, machineDevicesPath(machine, '', id));
  expect(view()).toMatchObject({ listed: false, reason });
});

test('a view that is left while it connects leaves no socket open', async () => {
  createDeviceWatch('sim-17').open(sessionDevicesPath('t-tidewater-8'), () => {})();
  await pass(400);
  expect(viewsOf(company).size).toBe(0);
});

test.each([0, 1, 12_288, 12_289, 40_000])('%i bytes in Base64', (length) => {
  // Values wrap at 256: place 37 gives 259, stored as 3.
  const bytes = Uint8Array.from({ length }, (_, place) => place * 7);
  expect(base64OfBytes(bytes)).toBe(Buffer.from(bytes).toString('base64'));
});
