// Watching and driving a simulator, against the local hub's pretend device.
import type { Page } from '@playwright/test';

import { rollScreen, screenOf, setHolder, viewsOf } from '../local-hub/live-devices/device-views';
import type { ServedHub } from './phone';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { answer } from './taps';
import { expect, test } from './test';

const PANEL = '/session/t-tidewater-8/device';

function deviceOf(served: ServedHub, id: string) {
  const { company } = placeOf(served);
  const device = company.testDevices.find((one) => one.id === id)!;
  return { company, device, inputs: screenOf(device).inputs };
}

/** Waits until the page shows the very picture that the device has now. */
async function expectPicture(page: Page, served: ServedHub, id: string) {
  const picture = page.getByTestId('device-picture').locator('img').last();
  const now = () =>
    `data:image/jpeg;base64,${Buffer.from(screenOf(deviceOf(served, id).device).jpeg()).toString('base64')}`;
  await expect.poll(async () => (await picture.getAttribute('src')) === now()).toBe(true);
}

/** Rests the pointer on a point of the picture as the person sees it. */
async function pointAt(page: Page, across: number, down: number) {
  await page.getByTestId('device-screen').hover();
  const { x, y, width, height } = (await page.getByTestId('device-picture').boundingBox())!;
  await page.mouse.move(x + across * width, y + down * height);
}

test('starts a device, touches it in each turn, types, presses its keys and takes a screenshot', async ({
  openAs,
  served,
}) => {
  const { inputs } = deviceOf(served, 'sim-ipad');
  const page = await openAs('p-mara', PANEL);
  await expect(page.getByTestId('device-picker')).toContainText('Pixel 9');
  await expect(page.getByTestId('device-picker')).not.toContainText('Mara’s iPhone');
  await page.getByTestId('device-sim-ipad').click();
  await page.getByTestId('device-start').click();
  await expectPicture(page, served, 'sim-ipad');

  for (const [x, y] of [
    [0.2, 0.3],
    [0.3, 0.8],
    [0.8, 0.7],
    [0.7, 0.2],
  ] as const) {
    await pointAt(page, 0.2, 0.3);
    await page.mouse.down();
    await page.mouse.up();
    await page.getByTestId('device-rotate').click();
    const place = { x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) };
    await expect
      .poll(() => inputs)
      .toMatchObject([{ phase: 'down', ...place }, { phase: 'up', ...place }, { name: 'rotate' }]);
    inputs.length = 0;
    await expectPicture(page, served, 'sim-ipad');
  }

  await page.getByTestId('device-keyboard').click();
  await page.getByTestId('device-type').fill('ebb');
  await page.getByTestId('device-type').press('Enter');
  await expect(page.getByTestId('device-type')).toHaveValue('');
  await page.getByTestId('device-type-delete').click();
  await page.getByTestId('device-type-close').click();
  await page.getByTestId('device-home').click();
  await page.getByTestId('device-more').click();
  await page.getByTestId('action-lock').click();
  await expect.poll(() => inputs).toMatchObject([{ text: 'ebb' }, { text: '\b' }, { name: 'home' }, { name: 'lock' }]);

  await page.getByTestId('device-shot').click();
  await page.getByTestId('action-session').click();
  await expect(page.getByText("Added to the session's message")).toBeVisible();
  await page.getByTestId('back').click();
  await expect(page.getByTestId(/^(?!.*remove).*iPad-Air-on-the-bridge-of-the-ferry-[\d-]+\.png$/)).toBeVisible();
});

test('takes a device over from whoever holds it now, and only watches one that is shared so', async ({
  openAs,
  served,
}) => {
  const { company, device, inputs } = deviceOf(served, 'emu-9');
  company.deviceShares.find(({ id }) => id === 'share-tablet')!.control = false;
  const page = await openAs('p-mara', PANEL);
  const note = page.getByTestId('device-holder');
  await page.getByTestId('device-emu-9').click();
  const box = page.getByTestId('device-type');
  await page.getByTestId('device-keyboard').click();
  await box.fill('ebb');
  await box.press('Enter');
  await expect(note).toContainText('Jonas Okafor is using Pixel 9. You can watch.');
  await expect(box).toHaveValue('ebb');

  setHolder(company, device, 'tidewater-tom');
  await expect(note).toContainText('Tom Achterberg');
  await page.getByTestId('device-take-over').click();
  await expect(page.getByRole('alertdialog')).toContainText('Tom Achterberg is using Pixel 9 now.');
  await answer(page, 'Take over');
  await expect(note).toBeHidden();
  await box.press('Enter');
  await expect.poll(() => inputs).toMatchObject([{ text: 'ebb' }]);
  await expect(box).toHaveValue('');

  await page.getByTestId('device-pick').click();
  await page.getByTestId('computer-m-jonas|emu-tablet').click();
  await expect(page.getByTestId('device-pick')).toContainText('Old tablet');
  await expectPicture(page, served, 'emu-tablet');
  await expect(note).toContainText('Shared with you to watch');
  await expect(page.getByTestId('device-home')).toBeHidden();
  await expect.poll(() => viewsOf(company).size).toBe(1);
});

test('a computer that goes away does not leave the finger on another one’s device', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', PANEL);
  await page.getByTestId('device-emu-9').click();
  await expectPicture(page, served, 'emu-9');

  const laptop = company.machines.find(({ id }) => id === 'm-mara-laptop')!;
  laptop.online = false;
  served.hub.announce(company, { type: 'machine.updated', data: { id: laptop.id } });
  await expect(page.getByText('Mara’s MacBook Pro is offline')).toBeVisible();
  await page.getByTestId('device-elsewhere').click();
  await expect(page.getByTestId('device-pick')).toContainText('Old tablet');
});

test('the picture goes on after another screen and a dropped socket, draws only itself, and ends cleanly', async ({
  openAs,
  served,
}) => {
  const { company, device, inputs } = deviceOf(served, 'sim-17');
  const page = await openAs('p-mara', '/about');
  const redrawn = await watchRedraws(page, /^(device-picture|machine-devices)$/);
  await page.goto('/you');
  await page.getByTestId('device-m-mara-laptop').click();
  await page.getByTestId('device-sim-17').click();
  await expectPicture(page, served, 'sim-17');
  const watched = () => [...viewsOf(company)].map((view) => view.watched?.id);
  async function expectNextPicture() {
    rollScreen(company, device);
    await expectPicture(page, served, 'sim-17');
  }

  await page.getByTestId('devices-offer-share').click();
  await expect.poll(watched).toEqual([undefined]);
  await page.getByTestId('test-devices').getByTestId('back').click();
  await expect.poll(watched).toEqual(['sim-17']);
  await expectNextPicture();

  await expect.poll(redrawn, { intervals: [1000] }).toEqual([]);
  for (let count = 0; count < 30; count++) await expectNextPicture();
  expect((await redrawn()).filter((part) => part !== 'the rest')).toEqual(['device-picture']);

  const [dropped] = viewsOf(company);
  served.hub.dropSockets();
  await expect.poll(() => [viewsOf(company).has(dropped!), watched()]).toEqual([false, ['sim-17']]);
  await expectNextPicture();

  await pointAt(page, 0.5, 0.5);
  await page.mouse.down();
  await expect.poll(() => inputs).toMatchObject([{ phase: 'down' }]);
  await page.goBack();
  await expect.poll(watched).toEqual([]);
  expect(inputs).toMatchObject([{ phase: 'down' }, { phase: 'up' }]);
});
