import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { channelsQuery, inboxQuery, messageSearchQuery, messagesQuery } from './queries';

const { client, hub } = testPhone();

afterEach(() => hub.faults.clear());

test('a conversation is read page by page, and after a gap only as far as it is not known', async () => {
  const all = hub.companies[0]!.messages.filter(({ channel_id }) => channel_id === 'c-levels').map(({ id }) => id);
  expect(all).toHaveLength(136);
  const observer = new InfiniteQueryObserver(client, messagesQuery('c-levels'));
  let result = await observer.fetchNextPage();
  while (result.hasNextPage) result = await observer.fetchNextPage();
  const pages = result.data!.pages.map((page) => page.map(({ id }) => id));
  expect(pages.map(({ length }) => length)).toEqual([50, 50, 36]);
  expect(pages.reverse().flat()).toEqual(all);

  const newest = hub.companies[0]!.messages.findLast(({ channel_id }) => channel_id === 'c-levels')!;
  hub.companies[0]!.messages.push({ ...newest, id: 'missed' });
  let asked = 0;
  hub.faults.follow(() => void (asked += 1));
  const { data } = await observer.refetch();
  const ids = data!.pages.toReversed().flatMap((page) => page.map(({ id }) => id));
  expect(ids).toEqual([...all, 'missed']);
  // The newest page, and the one in which the conversation begins.
  expect(asked).toBe(2);
  observer.destroy();
});

test('the inbox keeps its content on show while read mentions are added, but not for another project', async () => {
  const observer = new QueryObserver(client, inboxQuery());
  const leave = observer.subscribe(() => {});
  await observer.refetch();
  const [newest] = observer.getCurrentResult().data!.mentions;
  expect(newest).toMatchObject({ channel: { name: 'general' }, message: { author_id: 'tidewater-sade' } });

  observer.setOptions(inboxQuery(undefined, true));
  expect(observer.getCurrentResult()).toMatchObject({ isPlaceholderData: true, data: { mentions: [newest, {}] } });
  await observer.refetch();
  expect(observer.getCurrentResult().data).toHaveProperty('read_mentions');

  observer.setOptions(inboxQuery('harbour', true));
  expect(observer.getCurrentResult().data).toBeUndefined();
  await observer.refetch();
  expect(observer.getCurrentResult().data!.mentions).toHaveLength(1);
  leave();
});

test('messages are found by their text and by the agent that wrote them', async () => {
  const found = await client.fetchQuery(messageSearchQuery('batch'));
  const byScout = await client.fetchQuery(messageSearchQuery('batch', 'agent-scout'));
  expect(found.length).toBeGreaterThan(byScout.length);
  expect(byScout).toMatchObject([{ author_agent: { name: 'Scout' } }]);
});

test('a project has conversations of its own', async () => {
  const [company, project] = await Promise.all([
    client.fetchQuery(channelsQuery()),
    client.fetchQuery(channelsQuery('harbour')),
  ]);
  expect(project.map(({ name }) => name)).toEqual(['harbour', 'alarm-duty']);
  expect(company.find(({ id }) => id === 'c-jonas')).toMatchObject({ kind: 'dm', unread: 1 });
  expect(company.some(({ project_id }) => project_id)).toBe(false);
});
