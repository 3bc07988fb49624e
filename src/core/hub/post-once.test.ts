import { ApiError } from './client/api-error';
import { postOnce } from './post-once';

const there: string[] = [];
let network = true;
const overNetwork = <Answer>(answer: () => Answer) =>
  network ? Promise.resolve(answer()) : Promise.reject(new ApiError(0, 'network', 'Lost'));

const arrival = (since?: string) => ({
  place: 'here',
  since,
  find: () => overNetwork(() => there.find((words) => words === 'Go on')),
});
const post = jest.fn((arrives: boolean) => {
  if (arrives) there.push('Go on');
  return overNetwork(() => 'Go on');
});
const go = (arrives: boolean) => postOnce(arrival('now'), 'Go on', () => post(arrives));

beforeEach(() => {
  there.length = 0;
  post.mockClear();
});

test.each([
  [true, 1],
  [false, 2],
])('after a time without a network, what had arrived (%s) is not posted again', async (arrived, posts) => {
  network = false;
  await expect(go(arrived)).rejects.toThrow('Lost');
  await expect(go(arrived)).rejects.toThrow('Lost');
  expect(post).toHaveBeenCalledTimes(1);
  network = true;
  expect(await go(true)).toBe('Go on');
  expect(post).toHaveBeenCalledTimes(posts);
});

test('nothing is looked for after a refusal, nor where old and new cannot be told apart', async () => {
  there.push('Go on');
  const refused = () => Promise.reject(new ApiError(403, 'no', 'No'));
  await expect(postOnce(arrival('now'), 'Go on', refused)).rejects.toThrow('No');
  const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
  await expect(postOnce(arrival(), 'Go on', lost)).rejects.toThrow('Lost');
});

test('what is lost comes back in the order in which it went, and no check waits for another', async () => {
  const back: string[] = [];
  const checks: (() => void)[] = [];
  const lose = (place: string) =>
    postOnce(
      { place, since: 'now', find: () => new Promise((resolve) => checks.push(() => resolve(undefined))) },
      'Go on',
      () => Promise.reject(new ApiError(0, 'network', 'Lost')),
    ).catch(() => back.push(place));
  const all = Promise.all([lose('first'), lose('second')]);
  await new Promise(setImmediate);
  expect(checks).toHaveLength(2);
  checks.reverse().forEach((end) => end());
  await all;
  expect(back).toEqual(['first', 'second']);
});
