/*
 * Runs each change hook against a local hub while several queries are on show, and compares the
 * requests that follow. A row names the request of the change, the reads it must set off, and the
 * `waited` flag that the helper reports. The last two tests look at the hub's answers instead.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import {
  useAddChannelMember,
  useCreateMessage,
  useDeleteMessage,
  useMarkChannelRead,
  useOpenDirectMessage,
  useRemoveChannelMember,
  useUpdateMessage,
} from './changes';
import { useCreateChannel } from './web-page/changes';
import { channelMembersQuery, channelsQuery, inboxQuery, messageQuery, repliesQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

const C = 'c-board';
const MINE = 'c-jonas-1';
/**
 * One read for the company's list and one for the project's.
 */
const CHANNELS = ['GET /channels', 'GET /channels'];

// Two lists of conversations are on show: the company's and a project's.
beforeAll(() =>
  show(
    channelsQuery(),
    channelsQuery('harbour'),
    channelMembersQuery(C),
    repliesQuery('c-harbour', 'c-harbour-3'),
    messageQuery('c-jonas', MINE),
    inboxQuery(),
  ),
);

// The rows share what was put on show once, and their order matters: the message is edited before
// it is deleted, and the member is added before being removed. An empty list of reads means that
// the change must not load anything again.
test.each([
  [
    'POST /channels/c-harbour/messages',
    () => change(() => useCreateMessage('c-harbour'), { body: 'Hi', thread_root_id: 'c-harbour-3' }),
    [],
    true,
  ],
  [`PATCH /messages/${MINE}`, () => change(useUpdateMessage, { id: MINE, body: 'Better' }), [], true],
  [`DELETE /messages/${MINE}`, () => change(() => useDeleteMessage('c-jonas'), MINE), [`GET /messages/${MINE}`], false],
  [
    'PUT /channels/c-general/read',
    () => change(useMarkChannelRead, { channelId: 'c-general', messageId: 'c-general-9' }),
    ['GET /channels', 'GET /inbox'],
    true,
  ],
  ['POST /channels', () => change(useCreateChannel, { name: 'tea', private: false }), CHANNELS, true],
  ['POST /dms', () => change(useOpenDirectMessage, ['tidewater-yuki']), CHANNELS, true],
  [
    `PUT /channels/${C}/members/tidewater-tom`,
    () => change(() => useAddChannelMember(C), 'tidewater-tom'),
    [`GET /channels/${C}/members`, ...CHANNELS],
    true,
  ],
  [
    `DELETE /channels/${C}/members/tidewater-tom`,
    () => change(() => useRemoveChannelMember(C), 'tidewater-tom'),
    [`GET /channels/${C}/members`, ...CHANNELS],
    true,
  ],
])('%s', async (request, make, read, waited) => {
  const { asked, ...done } = await make();
  // Compares the exact order too: the change comes first, then its reads, and one read too many
  // fails as well as one too few.
  expect(asked).toEqual([request, ...read]);
  expect(done).toMatchObject({ waited });
  // `toMatchObject` ignores further fields, so a failed change has to be ruled out separately.
  expect(done).not.toHaveProperty('error');
});

test('a direct conversation with the same people is opened again', async () => {
  const { answer } = await change(useOpenDirectMessage, ['tidewater-jonas']);
  expect(answer?.id).toBe('c-jonas');
});

test('a message carries its files and the cards of what it names', async () => {
  // The body is empty: files and references are enough for a message.
  const { answer } = await change(() => useCreateMessage('c-harbour'), {
    body: '',
    attachment_ids: ['file-quay'],
    refs: [{ kind: 'issue', id: 'issue-harb-15' }],
  });
  expect(answer).toMatchObject({
    files: [{ name: 'quay at 04:12.png' }],
    cards: [{ access: true, project_key: 'HARB', number: 15 }],
  });
});
