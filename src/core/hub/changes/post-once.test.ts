import { QueryClient } from '@tanstack/react-query';

import { ApiError, isWithoutRecord, NO_RECORD, UNDER_WAY } from '@/core/hub/client/api-error';
import { lasting } from './arrival';
import { postOnce } from './post-once';
import type * as Posts from './posts';
import { askForAll, postOf } from './posts';
import { followShownPlace } from '@/core/hub/shown-place';

const mockFiles = new Map<string, string>();
jest.mock('@/platform/documents', () => ({
  readDocument: (name: string) => mockFiles.get(name) ?? null,
  writeDocument: (name: string, text: string) => void mockFiles.set(name, text),
}));

const client = new QueryClient();
const show = (person_id: string) => void client.setQueryData(['me'], { person_id, workspace: { id: 'tidewater' } });

/** A place on the hub with the words that came there. */
let there: string[];
/** What each call meets. */
let trouble: ApiError | null;
let posts: number;

const lost = () => new ApiError(0, 'network', 'Lost');
const overNetwork = async <Answer>(answer: () => Answer) => {
  if (trouble) throw trouble;
  return answer();
};

const make = (_client: QueryClient, words: string) => ({
  address: 'here',
  known: () => overNetwork(() => there.length),
  find: (known: number) => overNetwork(() => there.slice(known).find((one) => one === words)),
});
const lastingWords = lasting('words', make);
const arrival = (words: string) => lastingWords(client, words);

/** Sends words. `takes`: what the network takes away, from then on. */
const go = (words: string, takes?: 'answer' | 'request') =>
  postOnce(arrival(words), words, async () => {
    posts += 1;
    if (takes !== 'request') there.push(words);
    if (takes) trouble = lost();
    return overNetwork(() => words);
  });

beforeAll(() => void followShownPlace(client));
beforeEach(() => {
  show('mara');
  there = [];
  trouble = null;
  posts = 0;
});

afterEach(async () => {
  trouble = null;
  askForAll();
  await new Promise(setImmediate);
});

test.each([
  ['answer', 1],
  ['request', 2],
] as const)(
  'after a lost %s and a time in which the hub tells nothing, it has the words once',
  async (takes, tries) => {
    await expect(go('Go on', takes)).rejects.toThrow('Lost');
    for (const status of [0, 401, 429, 500]) {
      trouble = new ApiError(status, 'trouble', 'Not now');
      await expect(go('Go on')).rejects.toThrow('Not now');
    }
    expect(posts).toBe(1);
    trouble = null;
    expect(await go('Go on')).toBe('Go on');
    expect([posts, there]).toEqual([tries, ['Go on']]);
  },
);

test.each(['answer', 'request'] as const)(
  'once the hub has told what became of a lost %s, the same words are new words',
  async (takes) => {
    const failed = await go('Go on', takes).catch((error: unknown) => error);
    trouble = null;
    askForAll();
    expect(await postOf(failed)?.outcome).toBe(takes === 'answer' ? 'Go on' : undefined);
    there.push('Go on');
    const before = there.length;
    await go('Go on');
    expect(there).toHaveLength(before + 1);
  },
);

/** Starts the app anew. What it remembers is gone; its files are still there. Gives what it takes up from the last run. */
function restart(person: string) {
  jest.resetModules();
  /* eslint-disable @typescript-eslint/no-require-imports -- an import would give the modules of the last start */
  require('@/core/hub/shown-place').followShownPlace(client);
  show(person);
  const { takeUpLeftPosts } = require('./posts') as typeof Posts;
  return takeUpLeftPosts(client, () => require('./arrival').lasting('words', make));
  /* eslint-enable */
}

test('what was on its way when the app ended is asked for by whoever sent it', async () => {
  jest.useFakeTimers();
  let arrive = () => {};
  void postOnce(arrival('Go on'), 'Go on', () => new Promise(() => (arrive = () => there.push('Go on'))));
  void postOnce(arrival('Lost'), 'Lost', () => new Promise(() => {}));
  // What only settles something is forgotten.
  void postOnce({ ...arrival('stop'), recipe: undefined }, 'stop', () => new Promise(() => {}));
  await jest.advanceTimersByTimeAsync(0);
  expect(restart('ines')).toEqual([]);
  const posts = restart('mara');
  expect(posts.map(({ record }) => record.words)).toEqual(['"Go on"', '"Lost"']);

  // The call may still be on its way, so its absence tells nothing yet.
  const asked = Promise.all(posts.map((post) => post.ask()));
  await jest.advanceTimersByTimeAsync(5000);
  arrive();
  await jest.advanceTimersByTimeAsync(6000);
  expect(await asked).toEqual(['Go on', undefined]);
  expect(restart('mara')).toEqual([]);
  jest.useRealTimers();
});

test('what a gateway has given up waiting for is looked for until the hub is done with it', async () => {
  jest.useFakeTimers();
  const told = postOnce(arrival('Fork'), 'Fork', () => Promise.reject(new ApiError(504, UNDER_WAY, 'Too slow')));
  await jest.advanceTimersByTimeAsync(60_000);
  there.push('Fork');
  await jest.advanceTimersByTimeAsync(5000);
  expect(await told).toBe('Fork');
  jest.useRealTimers();
});

test('it is looked for once at a time, though each read of the app asks for it', async () => {
  jest.useFakeTimers();
  const find = jest.fn(async () => void setTimeout(askForAll));
  find.mockRejectedValueOnce(lost());
  const told = postOnce({ ...arrival('Fork'), find }, 'Fork', () =>
    Promise.reject(new ApiError(504, UNDER_WAY, 'Slow')),
  );
  await expect(told).rejects.toThrow('Slow');
  askForAll();
  await jest.advanceTimersByTimeAsync(200_000);
  expect(find.mock.calls.length).toBeLessThan(150);
  jest.useRealTimers();
});

test.each([
  ['the hub', ['Go on'], 'Go on'],
  ['a sign-in page in its place', [], 'failed'],
])('an empty success of %s counts only when the words are there', async (_, come, outcome) => {
  const post = async () => {
    there.push(...come);
    throw new ApiError(200, NO_RECORD, 'Empty');
  };
  const told = postOnce(arrival('Go on'), 'Go on', post);
  expect(await told.catch((error: unknown) => (isWithoutRecord(error) ? 'done' : 'failed'))).toBe(outcome);
});

test('a refusal leaves no doubt, and what the person may not see goes all the same, unlike what cannot be read', async () => {
  const refuse = () => Promise.reject(new ApiError(403, 'no', 'No'));
  const refusal = await postOnce(arrival('Go on'), 'Go on', refuse).catch((error: unknown) => error);
  expect(postOf(refusal)).toBeUndefined();
  const blind = (status: number, code = 'blind') => {
    const known = () => Promise.reject<number>(new ApiError(status, code, 'Nothing to see'));
    return postOnce({ ...arrival('Go on'), known }, 'Go on', async () => 'sent');
  };
  expect(await blind(403)).toBe('sent');
  for (const status of [401, 429, 500]) await expect(blind(status)).rejects.toThrow('Nothing to see');
  // A gateway has refused that.
  await expect(blind(403, 'unknown')).rejects.toThrow('Nothing to see');
});

test('what another account sees there tells nothing of a lost answer', async () => {
  const find = jest.fn(arrival('Go on').find).mockImplementationOnce(async () => show('ines'));
  const post = async () => {
    there.push('Go on');
    throw lost();
  };
  await expect(postOnce({ ...arrival('Go on'), find }, 'Go on', post)).rejects.toThrow('Lost');
  show('mara');
  expect(await go('Go on')).toBe('Go on');
  expect(there).toEqual(['Go on']);
});
