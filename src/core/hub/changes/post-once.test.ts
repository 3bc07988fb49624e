import { QueryClient } from '@tanstack/react-query';

import { ApiError, isWithoutRecord, NO_RECORD } from '@/core/hub/client/api-error';
import { doubtOf, settleDoubts } from './doubts';
import { postOnce } from './post-once';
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

const arrival = (words: string) => ({
  place: 'here',
  known: () => overNetwork(() => there.length),
  find: (known: number) => overNetwork(() => there.slice(known).find((one) => one === words)),
});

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
  settleDoubts();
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
    settleDoubts();
    expect(await doubtOf(failed)?.outcome).toBe(takes === 'answer' ? 'Go on' : undefined);
    there.push('Go on');
    const before = there.length;
    await go('Go on');
    expect(there).toHaveLength(before + 1);
  },
);

/** Starts the app anew. What it remembers is gone; its files are still there. */
function restart(person: string) {
  jest.resetModules();
  /* eslint-disable @typescript-eslint/no-require-imports -- an import would give the modules of the last start */
  require('@/core/hub/shown-place').followShownPlace(client);
  show(person);
  return require('./post-once').postOnce as typeof postOnce;
  /* eslint-enable */
}

test('what was on its way when the app ended is looked for once, before the same words go again', async () => {
  void postOnce(arrival('Go on'), 'Go on', () => new Promise(() => there.push('Go on')));
  await new Promise(setImmediate);
  // Somebody else on the same phone changes nothing about that.
  await restart('ines')(arrival('Hello'), 'Hello', async () => 'Hello');
  const post = jest.fn(async () => 'new');
  const again = restart('mara');
  expect(await again(arrival('Go on'), 'Go on', post)).toBe('Go on');
  expect(post).not.toHaveBeenCalled();
  expect(await again(arrival('Go on'), 'Go on', post)).toBe('new');
});

test('what settles something is asked for anew after a restart', async () => {
  const stop = { ...arrival('stop'), settles: true as const };
  void postOnce(stop, 'stop', () => new Promise(() => there.push('stop')));
  await new Promise(setImmediate);
  expect(await restart('mara')(stop, 'stop', async () => 'stopped again')).toBe('stopped again');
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
  expect(doubtOf(refusal)).toBeUndefined();
  const blind = (status: number) => {
    const known = () => Promise.reject<number>(new ApiError(status, 'blind', 'Nothing to see'));
    return postOnce({ ...arrival('Go on'), known }, 'Go on', async () => 'sent');
  };
  expect(await blind(403)).toBe('sent');
  for (const status of [401, 429, 500]) await expect(blind(status)).rejects.toThrow('Nothing to see');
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
