import { playStorms } from 'local-hub/testing/storms';

import type { DraftText } from '@/data/mail/records';

import { canSendDraft, endOfWords, hasOwnWords } from './draft-fields';
import { DraftSaver, SAVE_AFTER_MS } from './draft-saver';

const FIELDS = { mailbox: 'box', to: 'ann@x.dev', cc: '', bcc: '', subject: '', body: '' };
const pass = jest.advanceTimersByTimeAsync;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function writing() {
  const patch = jest.fn(async (_: DraftText) => {});
  const saver = new DraftSaver(FIELDS, patch);
  return {
    patch,
    saver,
    saves: () => patch.mock.calls.map(([{ body }]) => body),
    saved: () => saver.store.getState().saved,
  };
}

test('quick letters are saved once, and a save that fails is made up for on leaving', async () => {
  const { patch, saver, saves, saved } = writing();
  patch.mockRejectedValueOnce(new Error('Tunnel'));
  for (const body of ['H', 'Hi']) {
    saver.change({ body });
    await pass(SAVE_AFTER_MS - 1);
  }
  await pass(1);
  expect([saves(), saved()]).toEqual([['Hi'], false]);
  await saver.leave();
  expect([saves(), saved()]).toEqual([['Hi', 'Hi'], true]);
});

test('a half-typed address holds saving and sending back, but loses no text on leaving', async () => {
  const { patch, saver } = writing();
  const post = jest.fn();
  saver.change({ to: 'ann@x.dev, be', body: 'Long' });
  await pass(SAVE_AFTER_MS);
  await saver.send(post);
  expect([patch.mock.calls, post.mock.calls]).toEqual([[], []]);
  await saver.leave();
  expect(patch).toHaveBeenCalledWith(expect.objectContaining({ to: [{ address: 'ann@x.dev' }], body: 'Long' }));
});

test.each([
  ['works', async () => {}, []],
  ['fails', () => Promise.reject(new Error('Tunnel')), ['Hi']],
])('when throwing away %s', async (_, remove, expected) => {
  const { saver, saves } = writing();
  saver.change({ body: 'Hi' });
  await Promise.allSettled([saver.discard(remove), saver.leave()]);
  await pass(SAVE_AFTER_MS);
  expect(saves()).toEqual(expected);
});

test.each([
  [{ to: '', bcc: 'ann@x.dev' }, true, true],
  [{ to: '' }, true, false],
  [{ cc: 'be' }, true, false],
  [{}, false, false],
])('%j from a mailbox that can send (%s) can be sent: %s', (fields, mailboxCanSend, can) => {
  expect(canSendDraft({ ...FIELDS, ...fields }, mailboxCanSend)).toBe(can);
});

test.each([
  ['> Tea?\n>\n > Cake?\n', false],
  ['> Tea?\nYes.\n> Cake?', true],
  ['> Tea?\n> Cake?\n\nBoth.', true],
])('an answer with %j holds own words: %s', (quote, own) => {
  expect(hasOwnWords({ ...FIELDS, body: `\n\nOn Monday, Ada wrote:\n${quote}` }, 'reply')).toBe(own);
});

test.each([
  ['|\n\nOn Monday, Ada wrote:\n> Tea?\n'],
  ['Yes, I |\n\nOn Monday, Ada wrote:\n> Tea?\n'],
  ['\n\nOn Monday, Ada wrote:\n> Tea?\n\nYes, I |'],
  ['\n\nOn Monday, Ada wrote:\n> Tea?\nYes, |\n> Cake?'],
])('whoever goes on with %j writes behind their own words', (shown) => {
  expect(endOfWords(shown.replace('|', ''))).toBe(shown.indexOf('|'));
});

test('however slow or lost the calls are, the hub ends with what the form shows, and mails it once at most', () =>
  playStorms(200, async (random) => {
    let failing = 0.3;
    let onHub = { to: FIELDS.to, body: '' };
    const mailed: (typeof onHub)[] = [];
    const wait = () => new Promise((resolve) => setTimeout(resolve, random() * 2000));
    async function call(effect: () => void) {
      await wait();
      if (random() < failing) throw new Error('Tunnel');
      effect();
      await wait();
    }
    const saver = new DraftSaver(FIELDS, ({ to, body }) => call(() => (onHub = { to: to[0]!.address, body })));
    const shown = () => ({ to: saver.store.getState().fields.to, body: saver.store.getState().fields.body });

    for (let step = 0; step < 20; step++) {
      if (random() < 0.1) saver.send((save) => save().then(() => call(() => mailed.push(onHub)))).catch(() => {});
      else saver.change(random() < 0.3 ? { to: `ann${step}@x.dev` } : { body: `Text ${step}` });
      await pass(random() * 1500);
      if (saver.store.getState().saved) expect(onHub).toEqual(shown());
    }
    failing = 0;
    void saver.leave();
    await jest.runAllTimersAsync();

    expect(onHub).toEqual(shown());
    expect(mailed).toEqual(saver.store.getState().ending ? [shown()] : []);
  }));
