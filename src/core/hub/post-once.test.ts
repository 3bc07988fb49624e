import { ApiError, isWithoutRecord, NO_RECORD } from './client/api-error';
import { doubtOf, lateAnswer, postOnce, settleDoubts } from './post-once';

const mockFiles = new Map<string, string>();
jest.mock('@/platform/documents', () => ({
  readDocument: (name: string) => mockFiles.get(name) ?? null,
  writeDocument: (name: string, text: string) => void mockFiles.set(name, text),
}));
let mockPlace = 'Mara';
jest.mock('./shown-place', () => ({ shownPlace: () => mockPlace }));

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

beforeEach(() => {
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

test('what was on its way when the app ended is looked for once, before the same words go again', async () => {
  void postOnce(arrival('Go on'), 'Go on', () => new Promise(() => there.push('Go on')));
  await new Promise(setImmediate);
  jest.resetModules();
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would give the module of the last start
  const afterRestart = require('./post-once') as { postOnce: typeof postOnce };
  const post = jest.fn(async () => 'new');
  expect(await afterRestart.postOnce(arrival('Go on'), 'Go on', post)).toBe('Go on');
  expect(post).not.toHaveBeenCalled();
  expect(await afterRestart.postOnce(arrival('Go on'), 'Go on', post)).toBe('new');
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
  const find = jest.fn(arrival('Go on').find).mockImplementationOnce(async () => void (mockPlace = 'Ines'));
  const post = async () => {
    there.push('Go on');
    throw lost();
  };
  await expect(postOnce({ ...arrival('Go on'), find }, 'Go on', post)).rejects.toThrow('Lost');
  mockPlace = 'Mara';
  expect(await go('Go on')).toBe('Go on');
  expect(there).toEqual(['Go on']);
});

test('what has reached the hub for another account is looked for, and the same words are new words', async () => {
  const post = async () => {
    there.push('Go on');
    throw new ApiError(200, 'elsewhere', 'The account changed');
  };
  const error = await postOnce(arrival('Go on'), 'Go on', post).catch((reason: unknown) => reason);
  await go('Go on');
  expect([await lateAnswer(error), there]).toEqual(['Go on', ['Go on', 'Go on']]);
});
