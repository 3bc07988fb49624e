/*
 * Checks the queries for messages, replies, the inbox, search and conversations against a local
 * hub. Most of it is about gaps: messages are added to the hub without a word to the client,
 * others are also passed to `showMessage` as if heard live, and then a refetch must bring both
 * together. The number of requests matters as much as the content, since a long conversation
 * should not be read again as a whole.
 */
import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import {
  channelsQuery,
  forgetOlderPages,
  inboxQuery,
  messageSearchQuery,
  messagesQuery,
  repliesQuery,
  showMessage,
} from './queries';
import type { ChatMessage } from './records';

const { client, hub } = testPhone();

afterEach(() => hub.faults.clear());

test('a conversation is read page by page, and after a gap only its newest messages and those in sight', async () => {
  const company = hub.companies[0]!;
  const all = company.messages.filter(({ channel_id }) => channel_id === 'c-levels').map(({ id }) => id);
  expect(all).toHaveLength(136);
  // The query gets a function, not a list, so assigning a new list here takes effect at the next
  // refetch.
  let inSight: string[] = [];
  const observer = new InfiniteQueryObserver(
    client,
    messagesQuery('c-levels', () => inSight),
  );
  let result = await observer.fetchNextPage();
  while (result.hasNextPage) result = await observer.fetchNextPage();
  const pages = result.data!.pages.map((page) => page.map(({ id }) => id));
  // Pages run from newest to oldest, while the messages within a page run forwards. The 136
  // messages give two full pages and the 36 oldest, and the pages must be reversed to read in
  // order.
  expect(pages.map(({ length }) => length)).toEqual([50, 50, 36]);
  expect(pages.reverse().flat()).toEqual(all);

  let asked = 0;
  hub.faults.follow(() => void (asked += 1));
  // Number 60 of 136 lies outside the newest page of 50, so its changed body arrives only if an
  // older page is read again.
  const seen = company.messages.find(({ id }) => id === all[60])!;
  // Adds messages that the client does not hear of and changes `seen`. Gives the number of
  // requests and whether that change arrived; the list itself must be whole each time.
  async function afterGap(...missed: string[]) {
    asked = 0;
    all.push(...missed);
    company.messages.push(...missed.map((id) => ({ ...seen, id })));
    seen.body = missed[0]!;
    const { data } = await observer.refetch();
    const messages = data!.pages.toReversed().flat();
    expect(messages.map(({ id }) => id)).toEqual(all);
    return [asked, messages[60]!.body === missed[0]];
  }
  // One request closes the gap, and the older page keeps its former body. With `seen` in sight, a
  // second request fetches it.
  expect(await afterGap('missed-1')).toEqual([1, false]);
  inSight = [seen.id];
  expect(await afterGap('missed-2')).toEqual([2, true]);
  // More than fit on a page.
  expect(await afterGap(...Array.from({ length: 60 }, (_, at) => `many-${at}`))).toEqual([3, true]);

  // A whole night.
  expect(await afterGap(...Array.from({ length: 500 }, (_, at) => `night-${at}`))).toEqual([12, true]);

  // Somebody who reads the beginning of the last one.
  inSight = all.slice(-1);
  // The message in sight was the newest before these sixty, so the two pages that cover the gap
  // hold it as well. The old `seen` is left alone.
  expect(await afterGap(...Array.from({ length: 60 }, (_, at) => `morning-${at}`))).toEqual([2, false]);

  // Somebody who reads what was heard after a gap.
  await client.invalidateQueries({ refetchType: 'none' });
  // `unheard` reaches only the hub, which leaves a hole before sixty messages that the client does
  // know. With `newest` added it is the 62nd from the end, so the second page closes the hole.
  for (const id of ['unheard', ...Array.from({ length: 60 }, (_, at) => `heard-${at}`)]) {
    const message = { ...seen, id };
    company.messages.push(message);
    all.push(id);
    if (id !== 'unheard') showMessage(client, message as object as ChatMessage);
  }
  inSight = ['heard-1'];
  expect(await afterGap('newest')).toEqual([2, false]);

  // Whoever follows the end needs no more than the newest, though one of them was heard live before.
  company.messages.push(...Array.from({ length: 600 }, (_, at) => ({ ...seen, id: `last-${at}` })));
  showMessage(client, company.messages.at(-1) as object as ChatMessage);
  inSight = [];
  asked = 0;
  const { data } = await observer.refetch();
  // The older pages are gone from the cache: only the newest 50 remain, not a list with a hole in
  // it. `afterGap` can't be used here, as it expects the whole conversation.
  expect([asked, data!.pages.flat().map(({ id }) => id)]).toEqual([1, company.messages.slice(-50).map(({ id }) => id)]);
  observer.destroy();
});

test('a conversation knows its first message, also when that is heard of last, and however many follow', async () => {
  const { messages } = hub.companies[0]!;
  const observer = new InfiniteQueryObserver(client, messagesQuery('c-relay'));
  const leave = observer.subscribe(() => {});
  await observer.refetch();
  // More than one page of 50, each a minute after the one before.
  const all = Array.from({ length: 55 }, (_, at) => {
    const created_at = new Date(Date.UTC(2027, 0, 1, 9, at)).toISOString();
    return { ...messages[0]!, id: `relay-${at}`, channel_id: 'c-relay', created_at };
  });
  const hear = (...heard: object[]) => heard.forEach((message) => showMessage(client, message as ChatMessage));
  function expectAll(count: number) {
    const { data, hasNextPage } = observer.getCurrentResult();
    expect([data?.pages.flat().map(({ id }) => id), hasNextPage]).toEqual([
      all.slice(0, count).map(({ id }) => id),
      false,
    ]);
  }
  // The second message is heard before the first, so the list has to be put in order by time.
  hear(all[1]!, all[0]!, ...all.slice(2, 51));
  expectAll(51);
  // The hub holds them only from here on. The last four were never heard live and must come with
  // the refetch, while the beginning stays known.
  messages.push(...all);
  await observer.refetch();
  expectAll(55);
  leave();

  const replies = repliesQuery('c-relay', 'relay-0');
  await client.fetchQuery(replies);
  const [first, second] = all.map((one) => ({ ...one, thread_root_id: 'relay-0' }));
  hear(second!, first!);
  expect(client.getQueryData(replies.queryKey)).toMatchObject([{ id: 'relay-0' }, { id: 'relay-1' }]);
});

test('what was missed in a closed conversation is there when it opens, however many messages were heard since', async () => {
  const { messages } = hub.companies[0]!;
  const general = messagesQuery('c-general');
  // Fetched without an observer: the conversation is in the cache, but nobody has it open.
  await client.fetchInfiniteQuery(general);
  function write(id: string) {
    // The growing list gives each message a later minute; `Date.UTC` carries minutes above 59 over
    // into hours.
    const created_at = new Date(Date.UTC(2027, 0, 1, 9, messages.length)).toISOString();
    const message = { ...messages[0]!, id, channel_id: 'c-general', created_at };
    messages.push(message);
    return message as object as ChatMessage;
  }
  await client.invalidateQueries({ refetchType: 'none' });
  write('missed');
  for (let at = 0; at < 60; at++) {
    // Dropping older pages halfway must not make the client forget that something was missed
    // before.
    if (at === 10) forgetOlderPages(client, 'c-general');
    showMessage(client, write(`heard-${at}`));
  }
  expect(client.getQueryData(general.queryKey)!.pages[0]!.at(-1)!.id).toBe('heard-59');

  const observer = new InfiniteQueryObserver(client, general);
  const leave = observer.subscribe(() => {});
  // Opening a stale conversation may already have started a read; this joins it instead of
  // starting over.
  await observer.refetch({ cancelRefetch: false });
  // Sixty messages follow `missed`, so it lies beyond the newest page of 50.
  const { data } = await observer.fetchNextPage();
  const shown = data!.pages.toReversed().flat();
  // Replies in threads do not belong to the conversation's own list.
  const all = messages.filter(({ channel_id, thread_root_id }) => channel_id === 'c-general' && !thread_root_id);
  expect(shown.map(({ id }) => id)).toEqual(all.map(({ id }) => id));
  leave();
});

test('the inbox keeps its content on show while read mentions are added, but not for another project', async () => {
  const observer = new QueryObserver(client, inboxQuery());
  const leave = observer.subscribe(() => {});
  await observer.refetch();
  const [newest] = observer.getCurrentResult().data!.mentions;
  expect(newest).toMatchObject({ channel: { name: 'general' }, message: { author_id: 'tidewater-sade' } });

  observer.setOptions(inboxQuery(undefined, true));
  // `{}` stands for a second mention, whatever it holds; the length of the list is still compared.
  expect(observer.getCurrentResult()).toMatchObject({ isPlaceholderData: true, data: { mentions: [newest, {}] } });
  await observer.refetch();
  expect(observer.getCurrentResult().data).toHaveProperty('read_mentions');

  observer.setOptions(inboxQuery('harbour', true));
  // Another project must start empty, or the company's mentions would appear under its name.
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
  // Conversations of projects are left out of the company's list.
  expect(company.some(({ project_id }) => project_id)).toBe(false);
});
