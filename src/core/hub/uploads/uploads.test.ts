/*
 * Checks the page's uploads and the picks that wait for a session's next message, with the hub's
 * answers read back. The upload comes first because a pick's picture goes the same way. A pick
 * then passes from the pending store through a failed and a repeated send, and leaves the store
 * only after the send that succeeds.
 */
import { testPhone } from 'local-hub/testing/phone';

import { elementFrom } from '@/core/session/pending/page-picks';
import { showAccount } from '@/platform/shown-account';

import { attachmentUrl, uploadRequest } from './attachments';
import { uploadAttachment } from './web-page/attachments';
import { addPick, pickPictureUrl, readPicks, sendWithPicks, wirePick } from './web-page/picked-elements';

const { hub, session } = testPhone();
const picture = new Blob(['a picture'], { type: 'image/png' });
/**
 * The blank note and the 'same' frame are here to be left out: the note trims to an empty text,
 * and `wireElement` keeps a frame only when it is 'cross-origin'.
 */
const pick = {
  kind: 'elements' as const,
  url: '/a',
  title: '',
  viewport: { width: 0, height: 0 },
  note: ' ',
  elements: [elementFrom({ tag: 'p', frame: 'same' })],
  marks: [],
};

test('a file goes to the hub as it is, in the name of the shown account', async () => {
  showAccount('p-mara');
  const file = await uploadAttachment(picture, 'one & two.png');
  expect(file).toMatchObject({ name: 'one & two.png', content_type: 'image/png', size: picture.size });
  const stored = await hub.fetch(
    new Request(`https://hub.test${attachmentUrl(file.id)}`, {
      headers: { Cookie: `orvane_session=${session.token}` },
    }),
  );
  expect(await stored.text()).toBe('a picture');
  // An empty name is still posted, as `name=`, so this refusal comes from the answer to the call.
  await expect(uploadAttachment(picture, '')).rejects.toMatchObject({ status: 400, code: 'bad_upload' });
  expect(uploadRequest({ hub: '', token: null }, 'a', '').headers).toEqual({
    'Content-Type': 'application/octet-stream',
    'X-Orvane-Upload': '1',
  });
});

test('picked elements go with a message, each picture uploaded once', async () => {
  jest.spyOn(URL, 'createObjectURL').mockReturnValue('blob:1');
  jest.spyOn(URL, 'revokeObjectURL').mockReturnValue();
  const send = jest.fn(async (_picks: unknown, _pictures: string[]) => 'sent');
  await sendWithPicks('s', send);
  const first = addPick('s', pick, picture);
  addPick('s', pick);
  expect(pickPictureUrl(first.id)).toBeTruthy();

  // This send fails after the picture has been uploaded. The picks stay in the store and the
  // picture keeps its attachment id for the next try.
  send.mockRejectedValueOnce(new Error('offline'));
  await expect(sendWithPicks('s', send)).rejects.toThrow('offline');
  expect(await sendWithPicks('s', send)).toBe('sent');
  // Three calls: without picks, failed, sent. Equal arguments in the last two mean the retry named
  // the same attachment id.
  const [[, none], failed, [picks, pictures]] = send.mock.calls as [[[], []], unknown, [object[], string[]]];
  expect(none).toEqual([]);
  expect(failed).toEqual([picks, pictures]);
  expect(picks).toEqual([{ ...wirePick(pick), screenshot: pictures[0] }, wirePick(pick)]);
  expect([readPicks('s'), pickPictureUrl(first.id)]).toEqual([[], undefined]);
});

test('a pick travels without what is empty', () => {
  const wire = wirePick(pick);
  expect(Object.keys(wire)).toEqual(['kind', 'url', 'title', 'viewport', 'elements', 'marks']);
  expect(wire.elements[0]).not.toHaveProperty('source');
  expect(wire.elements[0]).not.toHaveProperty('frame');
});
