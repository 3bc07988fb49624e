import { testPhone } from 'local-hub/testing/phone';

import { meQuery } from '@/core/hub/people/queries';

import { channelArrival, messageArrival } from './arrivals';
import { messagesQuery } from './queries';

const phone = testPhone();

test("another person's new group is not the one whose answer was lost", async () => {
  const { channels } = phone.hub.companies[0]!;
  const arrival = channelArrival(phone.client, { user_ids: ['tidewater-leon', 'tidewater-sade'] });
  const known = await arrival.known();
  const begin = (id: string, ...others: string[]) =>
    channels.push({ ...channels[0]!, id, kind: 'group', name: undefined, member_ids: ['tidewater-mara', ...others] });
  begin('theirs', 'tidewater-yuki', 'tidewater-leon');
  expect(await arrival.find(known)).toBeUndefined();
  begin('mine', 'tidewater-leon', 'tidewater-sade');
  expect(await arrival.find(known)).toMatchObject({ id: 'mine' });
});

test('equal words that the person has written elsewhere meanwhile are not the lost message', async () => {
  const { client, hub } = phone;
  const [company] = hub.companies;
  await client.fetchQuery(meQuery);
  await client.fetchInfiniteQuery(messagesQuery('c-harbour'));
  const mine = company!.messages.findLast(({ author_id }) => author_id === 'tidewater-mara')!;
  const write = (id: string, ago: number) =>
    company!.messages.push({
      ...mine,
      id,
      channel_id: 'c-harbour',
      thread_root_id: undefined,
      body: 'Yes',
      created_at: new Date(Date.now() - ago).toISOString(),
    });
  write('elsewhere', 60_000);
  const arrival = messageArrival(client, 'c-harbour', { body: 'Yes' });
  const known = await arrival.known();
  expect(await arrival.find(known)).toBeUndefined();
  write('here', 0);
  expect(await arrival.find(known)).toMatchObject({ id: 'here' });
});
