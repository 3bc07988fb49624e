/*
 * Runs the draft functions and the sends on a single box, with callbacks in place of the hub, and
 * checks what is left in the box afterwards. Sends are started without waiting, so that a test can
 * change the draft before they end. The drawer outlives each test, which is why the box is emptied
 * before every one. Where an answer gets lost, a `find` mock plays the later question whether the
 * words had arrived.
 */
import { postOnce } from '@/core/hub/changes/post-once';
import { ApiError } from '@/core/hub/client/api-error';
import { createQueryClient } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';

import type { DraftFile } from './draft';
import { clearDraft, draftOf, fillDraft, seedDraft, setDraft } from './drafts';
import { pickedAttachments } from '@/common/attachments/picked-attachments';
import { sendAhead, sendDraft, TEXT_ONLY } from './send-draft';

const KEY = 'session:1';
const uploaded = (id: string): DraftFile => ({ key: id, id, name: id, type: 'text/plain', uri: id });

/** Where a mutation would say that its words come from. */
const from = (text: string) => ({ key: KEY, sent: { text, attachments: [] } });

// `seedDraft` waits until the store knows an owner. Without a person and a workspace here, the
// first words would not be there when the test looks.
beforeAll(
  () => void createQueryClient().setQueryData(queryKeys.me, { person_id: 'mara', workspace: { id: 'tidewater' } }),
);
// With text and files gone the whole entry is dropped, its `seed` too, unless it still has
// something in `leaving`.
beforeEach(() => clearDraft(KEY));

// First words go in only if the text equals the older seed, or is empty without one, and no file
// is attached. So 'old' over 'old' gives way, while a lone blank already counts as written.
test.each([
  ['nothing', {}, 'seed'],
  ['a blank', { text: ' ' }, ' '],
  ['only a file', { attachments: [uploaded('a')] }, ''],
  ['older first words', { text: 'old', seed: 'old' }, 'seed'],
  ['first words that were changed', { text: 'old, and mine', seed: 'old' }, 'old, and mine'],
])('first words for a draft with %s', (_name, draft, text) => {
  setDraft(KEY, draft);
  seedDraft(KEY, 's\u{e0061}eed');
  expect(draftOf(KEY).text).toBe(text);
});

test.each([
  ['left alone', 'Fix the tests ', ''],
  ['continued', 'Fix the tests and the docs', 'and the docs'],
  ['rewritten', 'Fix all tests', 'Fix all tests'],
])('a send takes out only what went: the text was %s meanwhile', async (_name, meanwhile, left) => {
  setDraft(KEY, { text: 'Fix the tests ', attachments: [uploaded('a')] });
  const send = jest.fn(async () => {});
  const sent = sendDraft(KEY, send);
  // Nothing has been awaited since the send began, so this change lands while it is on its way.
  setDraft(KEY, { text: meanwhile, attachments: [uploaded('a'), uploaded('b')] });

  expect(await sendDraft(KEY, send)).toBe('busy');
  expect(await sent).toBe('sent');
  expect(send.mock.calls).toEqual([[{ text: 'Fix the tests', attachments: ['a'] }]]);
  // File a went and b was added later, so only b stays. Text that no longer begins with what was
  // sent stays whole.
  expect(draftOf(KEY)).toEqual({ text: left, attachments: [uploaded('b')] });
});

test.each([
  ['letter by letter', ['a', 'an', 'and']],
  ['with a word that the keyboard completes', ['a', 'an', 'and ']],
  ['by pasting', ['https://example.org']],
])('the next message, begun %s while the last one is sent, stays alone', async (_how, steps) => {
  fillDraft(KEY, 'Fix the tests');
  const sent = sendDraft(KEY, async () => {});
  // The new letters follow the sent text without a space: 'Fix the testsand' must leave 'and', not
  // count as a longer last word.
  for (const typed of steps) fillDraft(KEY, `Fix the tests${typed}`);
  await sent;
  expect(draftOf(KEY).text).toBe(steps.at(-1));
});

test('a failed send keeps everything, and one of the words alone keeps the files', async () => {
  const draft = { text: 'Why?', attachments: [uploaded('a')] };
  setDraft(KEY, draft);
  expect(await sendDraft(KEY, () => Promise.reject(new Error('offline')))).toBe('failed');
  expect(draftOf(KEY)).toEqual(draft);
  expect(await sendDraft(KEY, async () => TEXT_ONLY)).toBe('sent');
  expect(draftOf(KEY)).toEqual({ ...draft, text: '' });
});

test('an emptied draft is dropped', () => {
  fillDraft(KEY, 'a');
  fillDraft(KEY, '');
  // `toBe` holds because both keys are missing and fall back on the same `EMPTY_DRAFT`.
  expect(draftOf(KEY)).toBe(draftOf('never used'));
});

// A given name wins over the address, even '.log' over '7.png'. An ending taken from the address
// is lower-cased and loses its query, while a given name keeps its case.
test.each([
  [{ uri: 'content://7', type: 'image/jpeg' }, 'photo.jpg', 'image/jpeg'],
  [{ uri: 'content://7', type: 'video/mp4' }, 'video.mp4', 'video/mp4'],
  [{ uri: 'file:///x.BIN?y' }, 'file.bin', 'application/octet-stream'],
  [{ uri: 'file:///a.b/7.PNG' }, 'photo.png', 'image/png'],
  [{ uri: 'file:///7.png', name: '.log' }, 'log', 'application/octet-stream'],
  [{ uri: 'file:///7', name: 'boot [1].LOG' }, 'boot 1.LOG', 'text/plain'],
])('the picked file %j is "%s"', (picked, name, type) => {
  expect(pickedAttachments([picked], [], () => 'k')).toEqual([{ key: 'k', name, type, uri: picked.uri, progress: 0 }]);
});

test.each([
  ['two taps send once', 'Hello there', ['Hello there'], ''],
  ['what is typed stays', 'Hello there, Ada', [], 'Hello there, Ada'],
])('while the hub is asked about the last send %s', async (_name, meanwhile, sends, left) => {
  let tell = (_answer: undefined) => {};
  const find = jest
    .fn()
    .mockRejectedValueOnce(new Error('Tunnel'))
    .mockReturnValue(new Promise((resolve) => (tell = resolve)));
  const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
  setDraft(KEY, { text: 'Hello' });
  await sendAhead(KEY, () => postOnce({ address: 'talk', known: () => 0, find }, 'Hello', lost, from('Hello'))).catch(
    () => {},
  );

  setDraft(KEY, { text: 'Hello there' });
  const sent: string[] = [];
  // Both taps wait for the same unanswered question, so the text can still change before either
  // sends.
  const taps = [1, 2].map(() => sendAhead(KEY, async () => sent.push('Hello there')));
  if (meanwhile !== 'Hello there') setDraft(KEY, { text: meanwhile });
  tell(undefined);
  await Promise.all(taps);
  expect([sent, draftOf(KEY).text]).toEqual([sends, left]);
});

test('words that failed twice and had arrived leave their box once', async () => {
  const find = jest.fn().mockRejectedValue(new Error('Tunnel'));
  const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
  const press = () => sendDraft(KEY, () => postOnce({ address: 'here', known: () => 0, find }, 'no', lost, from('no')));
  fillDraft(KEY, 'no');
  expect([await press(), await press()]).toEqual(['failed', 'failed']);
  fillDraft(KEY, 'no no, wait');
  find.mockResolvedValue('no');
  expect(await press()).toBe('failed');
  // 'no' was tried twice but is taken out once: 'no no, wait' keeps its second 'no'.
  expect(draftOf(KEY).text).toBe('no, wait');
});
