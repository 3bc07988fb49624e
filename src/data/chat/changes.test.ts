import { waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import {
  useAddChannelMember,
  useCreateChannelWith,
  useCreateGroupChat,
  useCreateMessage,
  useDeleteMessage,
  useLeaveChannel,
  useMarkChannelRead,
  useOpenDirectMessage,
  useReact,
  useRemoveChannelMember,
  useRenameChannel,
  useShareSession,
  useShareSessionTo,
  useUpdateMessage,
} from './changes';
import {
  channelMembersQuery,
  channelsQuery,
  inboxQuery,
  latestMessageQuery,
  messageQuery,
  messagesQuery,
  repliesQuery,
} from './queries';
import { useCreateChannel } from './web-page/changes';

const phone = testPhone();
const { show, change } = testScreen(phone);

const C = 'c-harbour';
const BOARD = 'c-board';
const SESSION = 't-tidewater-1';
const OWN = 'c-jonas-1';
const MESSAGES = [`GET /channels/${C}/messages`, 'GET /messages/c-harbour-3/replies'];
const CHANNELS = ['GET /channels', 'GET /channels'];

// Two lists of conversations are on show: the company's and a project's.
beforeAll(async () => {
  await phone.client.prefetchInfiniteQuery(messagesQuery(C));
  await show(
    channelsQuery(),
    channelsQuery('harbour'),
    channelMembersQuery(BOARD),
    latestMessageQuery(C),
    repliesQuery(C, 'c-harbour-3'),
    messageQuery('c-jonas', OWN),
    inboxQuery(),
  );
});

test.each([
  [
    'POST /messages/c-harbour-1/reactions',
    () => change(() => useReact(C), { messageId: 'c-harbour-1', emoji: '👀', on: true }),
    ['GET /messages/c-harbour-1'],
    false,
  ],
  [
    `DELETE /channels/${C}/sessions/${SESSION}`,
    () => change(() => useShareSession(C), { threadId: SESSION, shared: false }),
    MESSAGES,
    false,
  ],
  [
    `PUT /channels/${C}/sessions/${SESSION}`,
    () => change(() => useShareSession(C), { threadId: SESSION, shared: true }),
    MESSAGES,
    false,
  ],
  [
    `POST /channels/${C}/messages`,
    () => change(useShareSessionTo, { channelId: C, threadId: SESSION, note: ' ' }),
    MESSAGES,
    true,
  ],
  ['POST /groups', () => change(useCreateGroupChat, { user_ids: ['tidewater-tom'] }), CHANNELS, true],
  ['PATCH /channels/c-group', () => change(() => useRenameChannel('c-group'), 'Neap tides'), CHANNELS, true],
  ['POST /channels/c-group/leave', () => change(() => useLeaveChannel({ id: 'c-group' }), undefined), CHANNELS, true],
  [
    'POST /channels/c-harbour/messages',
    () => change(() => useCreateMessage(C), { body: 'Hi', thread_root_id: 'c-harbour-3' }),
    [],
    true,
  ],
  [`PATCH /messages/${OWN}`, () => change(useUpdateMessage, { id: OWN, body: 'Better' }), [], true],
  [`DELETE /messages/${OWN}`, () => change(() => useDeleteMessage('c-jonas'), OWN), [`GET /messages/${OWN}`], false],
  [
    'PUT /channels/c-general/read',
    () => change(useMarkChannelRead, { channelId: 'c-general', messageId: 'c-general-9' }),
    ['GET /channels', 'GET /inbox'],
    true,
  ],
  ['POST /channels', () => change(useCreateChannel, { name: 'tea', private: false }), CHANNELS, true],
  ['POST /dms', () => change(useOpenDirectMessage, ['tidewater-yuki']), CHANNELS, true],
  [
    `PUT /channels/${BOARD}/members/tidewater-tom`,
    () => change(() => useAddChannelMember(BOARD), 'tidewater-tom'),
    [`GET /channels/${BOARD}/members`, ...CHANNELS],
    true,
  ],
  [
    `DELETE /channels/${BOARD}/members/tidewater-tom`,
    () => change(() => useRemoveChannelMember(BOARD), 'tidewater-tom'),
    [`GET /channels/${BOARD}/members`, ...CHANNELS],
    true,
  ],
])('%s', async (request, make, read, waited) => {
  const { asked, ...done } = await make();
  expect(asked).toEqual([request, ...read]);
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
  expect(open.asked).toEqual(['POST /channels', ...CHANNELS]);

  const { asked, error } = await change(useCreateChannelWith, {
    body: { name: 'cake', private: true },
    memberIds: members,
  });
  const { id, member_ids } = phone.hub.companies[0]!.channels.at(-1)!;
  expect(asked).toEqual([
    'POST /channels',
    `PUT /channels/${id}/members/tidewater-tom`,
    `PUT /channels/${id}/members/gone`,
    ...CHANNELS,
  ]);
  expect(error).toMatchObject({ status: 404 });
  expect(member_ids).toEqual(['tidewater-mara', 'tidewater-tom']);
});

test('a session that is posted can be read by those who read the conversation', async () => {
  await change(useShareSessionTo, { channelId: 'c-general', threadId: SESSION, note: ' Look! ' });
  const latest = await phone.client.fetchQuery(latestMessageQuery('c-general'));
  expect(latest).toMatchObject({ body: 'Look!', cards: [{ kind: 'session', id: SESSION, shared_here: true }] });
});

test('a direct conversation with the same people is opened again', async () => {
  const { answer } = await change(useOpenDirectMessage, ['tidewater-jonas']);
  expect(answer?.id).toBe('c-jonas');
});

test('a message carries its files and the cards of what it names', async () => {
  const { answer } = await change(() => useCreateMessage(C), {
    body: '',
    attachment_ids: ['file-quay'],
    refs: [{ kind: 'issue', id: 'issue-harb-15' }],
  });
  expect(answer).toMatchObject({
    files: [{ name: 'quay at 04:12.png' }],
    cards: [{ access: true, project_key: 'HARB', number: 15 }],
  });
});

test('while the newest message is marked read, a list that is from before counts none', async () => {
  const { client } = phone;
  const unread = async () => {
    const channels = await client.fetchQuery({ ...channelsQuery(), staleTime: 0 });
    return channels.find(({ id }) => id === 'c-jonas')?.unread;
  };
  await client.prefetchInfiniteQuery(messagesQuery('c-jonas'));
  expect(await unread()).toBe(1);
  const marked = change(useMarkChannelRead, { channelId: 'c-jonas', messageId: 'c-jonas-6' }, { delay: 300 });
  await waitFor(() => expect(client.isMutating()).toBe(1));
  expect(await unread()).toBe(0);
  await marked;
  expect(await unread()).toBe(0);
});
