/*
 * Sends live messages through readChanged against a sample hub and checks two things: what each
 * one costs in calls and stale keys, and what the cached lists hold afterwards. The setup fills
 * the cache first, because a record can only be placed in lists that have been read. Then each
 * test changes the hub's data and announces the change through hear, directly or by way of write.
 * Client, hub and the list of calls are shared by all tests, so messages written in one are still
 * there in the next.
 */
import { testPhone } from 'local-hub/testing/phone';

import { meQuery } from '@/core/hub/people/queries';
import { threadsQuery } from '@/core/hub/threads/queries';
import { channelsQuery, latestMessageQuery, messagesQuery, repliesQuery } from '@/data/chat/queries';
import { threadAgentsQuery } from '@/data/sessions/agents/queries';

import { readChanged } from './changed-records';

const { client, hub } = testPhone();
const company = hub.companies[0]!;
const C = 'c-harbour';

/**
 * The follower set up below holds on to this very array, so it is emptied in place and never
 * replaced.
 */
const asked: string[] = [];
/**
 * The first page holds the newest messages, and the newest of them stands last.
 */
const newest = () => client.getQueryData(messagesQuery(C).queryKey)?.pages[0]?.at(-1);

/** What the live message costs, and what it makes stale beside. */
async function hear(type: string, data: { id: string; channel_id?: string }) {
  asked.length = 0;
  // What comes back is only named as stale. Nothing here reads it again, so the calls recorded are
  // those of readChanged itself.
  const stale = await readChanged(client, { type, data });
  return [...asked, ...stale.map((key) => key.join('/'))];
}

/** What changes again right after it was read waits a little. */
const rest = () => new Promise((resolve) => setTimeout(resolve, 250));

/**
 * The record is on the hub before the message is announced, since readChanged fetches it by its
 * id.
 */
function write(id: string, author: string, more = {}) {
  const like = company.messages.find(({ channel_id }) => channel_id === C)!;
  const message = { ...like, id, author_id: `tidewater-${author}`, created_at: new Date().toISOString(), ...more };
  // The extras are spread a second time because the empty mention list before them would otherwise
  // wipe out mentions that a test passes in.
  company.messages.push({ ...message, body: id, mention_ids: [], ...more });
  return hear('message.created', { id, channel_id: C });
}

beforeAll(async () => {
  for (const query of [meQuery, threadsQuery(), channelsQuery(), channelsQuery('harbour')]) {
    await client.fetchQuery(query as typeof meQuery);
  }
  await client.fetchInfiniteQuery(messagesQuery(C));
  await client.fetchQuery(latestMessageQuery(C));
  hub.faults.follow((call) => void asked.push(call));
});

test('a chat message is read alone, and after it only the list that counts it', async () => {
  expect(await write('from-jonas', 'jonas')).toEqual(['GET /messages/from-jonas', 'channels/list/harbour']);
  expect(newest()?.id).toBe('from-jonas');
  expect(client.getQueryData(latestMessageQuery(C).queryKey)?.id).toBe('from-jonas');

  // What is still counted here has been read on the device on which she writes.
  expect(await write('from-elsewhere', 'mara')).toEqual(['GET /messages/from-elsewhere', 'channels/list/harbour']);
  // With the channel read up to now on the hub and its list read again, nothing is counted as
  // unread, so her own message makes no list stale.
  company.channels.find(({ id }) => id === C)!.readUntil['tidewater-mara'] = new Date().toISOString();
  await client.refetchQueries({ queryKey: channelsQuery('harbour').queryKey, type: 'all' });
  expect(await write('my-own', 'mara')).toEqual(['GET /messages/my-own']);

  expect(await write('to-me', 'jonas', { mention_ids: ['tidewater-mara'] })).toContain('inbox');

  await rest();
  company.messages.find(({ id }) => id === 'from-jonas')!.body = 'Better';
  await hear('message.updated', { id: 'from-jonas', channel_id: C });
  // Four messages were written in this test, and "from-jonas" was the first, so it is fourth from
  // the end.
  expect(client.getQueryData(messagesQuery(C).queryKey)?.pages[0]?.at(-4)?.body).toBe('Better');
});

test('messages whose answers overtake each other, or an older read, stand in their order', async () => {
  // The list is asked for first, then "first", then "second", and the answers come the other way
  // round: at once, after 60 ms and after 90 ms.
  hub.faults.follow((call) => ({ delay: call.endsWith('first') ? 60 : call.endsWith('/messages') ? 90 : 0 }));
  const reading = client.refetchQueries({ queryKey: messagesQuery(C).queryKey, type: 'all' });
  await Promise.all([write('first', 'jonas'), write('second', 'jonas')]);
  await reading;
  expect(
    client
      .getQueryData(messagesQuery(C).queryKey)
      ?.pages[0]?.slice(-2)
      .map(({ id }) => id),
  ).toEqual(['first', 'second']);
  // The recorder takes its place again, because the session test compares calls.
  hub.faults.follow((call) => void asked.push(call));
});

test('a reply joins its thread, and its root counts it', async () => {
  const root = newest()!;
  await client.fetchQuery(repliesQuery(C, root.id));
  await write('reply', 'jonas', { thread_root_id: root.id });
  expect(client.getQueryData(repliesQuery(C, root.id).queryKey)).toMatchObject([{ id: 'reply' }]);
  // readMessage does not wait for its read of the root, so the new count may arrive after write
  // has finished.
  await rest();
  expect(newest()).toMatchObject({ id: root.id, reply_count: 1 });
});

test('a session is read alone, and the lists only when it is new there, or no longer', async () => {
  const listed = () => client.getQueryData(threadsQuery().queryKey)?.find(({ id }) => id === thread.id);
  const thread = company.threads.find(({ state }) => state === 'idle')!;
  thread.title = 'Renamed';
  expect(await hear('thread.updated', thread)).toEqual([`GET /threads/${thread.id}`]);
  expect(listed()?.title).toBe('Renamed');

  thread.state = 'archived';
  await rest();
  // The session can still be read but is no longer listed, and that mismatch is what makes
  // readSession name the lists.
  expect(await hear('thread.updated', thread)).toEqual([`GET /threads/${thread.id}`, 'threads/list']);
  expect(listed()).toBeUndefined();

  // It may be an agent of another one.
  await client.fetchQuery(threadAgentsQuery(company.threads[0]!.id));
  await rest();
  expect(await hear('thread.updated', thread)).toContain(`threads/one/${company.threads[0]!.id}/agents`);
});
