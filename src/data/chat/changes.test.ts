import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import {
  useCreateChannelWith,
  useCreateGroupChat,
  useLeaveChannel,
  useReact,
  useRenameChannel,
  useShareSession,
  useShareSessionTo,
} from './changes';
import { channelsQuery, latestMessageQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

const C = 'c-harbour';
const MINE = 't-tidewater-1';
const MESSAGES = `GET /channels/${C}/messages`;
const CHANNELS = 'GET /channels';

beforeAll(() => show(latestMessageQuery(C), channelsQuery()));

test.each([
  [
    'POST /messages/c-harbour-1/reactions',
    () => change(() => useReact(C), { messageId: 'c-harbour-1', emoji: '👀', on: true }),
    ['GET /messages/c-harbour-1'],
    false,
  ],
  [
    `DELETE /channels/${C}/sessions/${MINE}`,
    () => change(() => useShareSession(C), { threadId: MINE, shared: false }),
    [MESSAGES],
    false,
  ],
  [
    `PUT /channels/${C}/sessions/${MINE}`,
    () => change(() => useShareSession(C), { threadId: MINE, shared: true }),
    [MESSAGES],
    false,
  ],
  [
    `POST /channels/${C}/messages`,
    () => change(useShareSessionTo, { channelId: C, threadId: MINE, note: ' ' }),
    [MESSAGES],
    true,
  ],
  ['POST /groups', () => change(useCreateGroupChat, { user_ids: ['tidewater-tom'] }), [CHANNELS], true],
  ['PATCH /channels/c-group', () => change(() => useRenameChannel('c-group'), 'Neap tides'), [CHANNELS], true],
  ['POST /channels/c-group/leave', () => change(() => useLeaveChannel('c-group'), undefined), [CHANNELS], true],
])('%s', async (request, make, read, waited) => {
  const { asked, ...done } = await make();
  // What is posted is told from what was there, so the conversation may be read first.
  expect(asked.slice(asked.indexOf(request))).toEqual([request, ...read]);
  expect(done).toMatchObject({ waited });
  expect(done).not.toHaveProperty('error');
});

test('a reaction stands until it is taken back', async () => {
  const reaction = { messageId: 'c-general-3', emoji: '🔑' };
  const reactions = () => phone.hub.companies[0]!.messages.find(({ id }) => id === 'c-general-3')?.reactions;
  await change(() => useReact('c-general'), { ...reaction, on: true });
  expect(reactions()).toEqual([{ emoji: '🔑', user_ids: ['tidewater-mara'] }]);
  await change(() => useReact('c-general'), { ...reaction, on: false });
  expect(reactions()).toEqual([]);
});

const members = ['tidewater-tom', 'gone', 'tidewater-yuki'];

test('only a private channel is given members, in turn until one is refused', async () => {
  const open = await change(useCreateChannelWith, { body: { name: 'tea', private: false }, memberIds: members });
  expect(open.asked).toEqual(['POST /channels', CHANNELS]);

  const { asked, error } = await change(useCreateChannelWith, {
    body: { name: 'cake', private: true },
    memberIds: members,
  });
  const { id, member_ids } = phone.hub.companies[0]!.channels.at(-1)!;
  expect(asked).toEqual([
    'POST /channels',
    `PUT /channels/${id}/members/tidewater-tom`,
    `PUT /channels/${id}/members/gone`,
    CHANNELS,
  ]);
  expect(error).toMatchObject({ status: 404 });
  expect(member_ids).toEqual(['tidewater-mara', 'tidewater-tom']);
});

test('a session that is posted can be read by those who read the conversation', async () => {
  await change(useShareSessionTo, { channelId: 'c-general', threadId: MINE, note: ' Look! ' });
  const latest = await phone.client.fetchQuery(latestMessageQuery('c-general'));
  expect(latest).toMatchObject({ body: 'Look!', cards: [{ kind: 'session', id: MINE, shared_here: true }] });
});
