// What gives way when the window has little room, above a keyboard or with large texts.
import type { Phone } from './phone';
import { expect, test } from './test';

const WINDOWS = [
  { width: 360, height: 640, fontScale: 1 },
  { width: 360, height: 640, fontScale: 1.3 },
  { width: 360, height: 740, fontScale: 1.3 },
];

/** Whether its foot can be seen above the keyboard. */
async function expectAboveKeyboard(phone: Phone, name: string) {
  const { y, height } = await phone.place(name);
  expect(y + height).toBeLessThanOrEqual(phone.display.height - phone.display.keyboard);
}

for (const { width, height, fontScale } of WINDOWS) {
  test.describe(`${width} x ${height}, texts x ${fontScale}`, () => {
    test.use({ display: { window: { width, height }, fontScale } });

    test('a tap on the header of a session never meets what stands below its conversation', async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.open('/session/t-tidewater-8');
      await phone.see('device-ask');
      await phone.type('composer-input', '/');
      await phone.see('composer-suggestions');
      await expectAboveKeyboard(phone, 'composer-send');
      await phone.press('session-more');
      await phone.see('Agent, branch, device, tokens');
    });

    test('suggestions leave the box of a new session in sight', async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.open('/new-session?project=harbour');
      await phone.type('new-session-input', 'one\ntwo\nthree\nfour\n#');
      await phone.see('new-session-suggestions');
      await expectAboveKeyboard(phone, 'new-session-input');
    });

    test('a start that is refused says so in sight', async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.open('/new-session?project=harbour');
      await phone.type('new-session-input', 'one\ntwo\nthree\nfour\nfive\nsix\nseven');
      phone.hub.hub.faults.on('POST /threads', { status: 409 });
      await phone.press('new-session-send');
      await phone.see('The hub has a bad day.');
    });

    test('names and references leave the box of a chat in sight', async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.open('/chat/c-harbour');
      await phone.type('chat-composer-input', 'one\ntwo\nthree\nfour\nfive\n@');
      await phone.see('mention-list');
      await expectAboveKeyboard(phone, 'chat-composer-send');
    });
  });
}

test.describe('with texts x 2', () => {
  test.use({ display: { window: { width: 360, height: 640 }, fontScale: 2 } });

  test('a start that is refused says so to somebody who has scrolled away from its notice', async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.open('/new-session?project=harbour');
    await phone.type('new-session-input', 'one\ntwo\nthree\nfour\nfive\nsix\nseven');
    phone.hub.hub.faults.on('POST /threads', { status: 409, delay: 2000 });
    const sent = phone.press('new-session-send');
    await phone.scroll('new-session-input', -1000);
    await sent;
    await phone.see('Not started: The hub has a bad day.');
  });
});

test.describe('with a keyboard that floats', () => {
  test.use({ display: { keyboard: 0 } });

  test("what sends a text stays above the system's keys", async ({ phone }) => {
    await phone.signIn('p-mara');
    for (const [address, name] of [
      ['/issue/harbour/issue-harb-15', 'comment'],
      ['/chat/c-harbour', 'chat-composer'],
    ]) {
      await phone.open(address!);
      await phone.type(`${name}-input`, 'Seen it too.');
      const { y, height } = await phone.place(`${name}-send`);
      expect(y + height).toBeLessThanOrEqual(phone.display.height - phone.display.systemBar);
    }
  });
});
