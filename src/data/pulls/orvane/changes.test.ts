import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import { threadDiffQuery } from '@/core/hub/threads/queries';
import { refCandidatesQuery } from '@/data/chat/queries';

import { useMergeOrvanePull, useOpenOrvanePull, useUpdateOrvanePull } from './changes';
import {
  useLandOrvaneStack,
  useRevertOrvanePull,
  useTurnOffOrvaneAutoMerge,
  useTurnOnOrvaneAutoMerge,
} from './web-page/changes';
import {
  orvanePullChangesQuery,
  orvanePullKeys,
  orvanePullQuery,
  orvanePullsQuery,
  threadOrvanePullsQuery,
} from './queries';

const phone = testPhone();
const { client } = phone;
const { show, change } = testScreen(phone);

const ID = 'orvane-pull-gauge-42';
const SESSION = 't-tidewater-14';
const COPY = [`GET /threads/${SESSION}/diff`, `GET /threads/${SESSION}/orvane-pulls`];
const PULLS = ['GET /orvane-pulls', `GET /orvane-pulls/${ID}`];

beforeAll(() =>
  show(
    orvanePullsQuery('all', 'gauge'),
    orvanePullQuery(ID),
    threadOrvanePullsQuery(SESSION),
    threadDiffQuery(SESSION, 'branch'),
  ),
);

test.each([
  [
    `PATCH /orvane-pulls/${ID}`,
    () => change(() => useUpdateOrvanePull(ID), { state: 'closed' }),
    { state: 'closed', merged_sha: '' },
  ],
  [`PATCH /orvane-pulls/${ID}`, () => change(() => useUpdateOrvanePull(ID), { state: 'open' }), { state: 'open' }],
  [
    `POST /orvane-pulls/${ID}/merge`,
    () => change(() => useMergeOrvanePull(ID), undefined),
    { state: 'merged', merged_sha: expect.stringMatching(/^\w{32}$/) },
  ],
])('%s shows its answer at once', async (request, make, pull) => {
  const { asked, answer, waited } = await make();
  expect(asked[0]).toBe(request);
  expect(asked.slice(1).sort()).toEqual([...PULLS, ...COPY].sort());
  expect(answer).toMatchObject(pull);
  expect(waited).toBe(false);
  expect(client.getQueryData(orvanePullKeys.pull(ID))).toEqual(answer);
});

test('a refused merge changes nothing', async () => {
  const { error } = await change(() => useMergeOrvanePull('orvane-pull-relay-5'), undefined);
  expect(error).toMatchObject({ status: 403 });
});

test('a session opens one, and a second try reads everything again', async () => {
  const draft = { title: 'Tides', body: ' ', base: '' };
  const { answer } = await change(() => useOpenOrvanePull(SESSION, ''), draft);
  expect(answer).toMatchObject({ number: 44, base: 'main', thread_id: SESSION, mine: true });
  expect(client.getQueryData(orvanePullKeys.thread(SESSION))).toContainEqual(answer);
  const { error, asked } = await change(() => useOpenOrvanePull(SESSION, ''), draft);
  expect(error).toMatchObject({ status: 409 });
  expect(asked.slice(1).sort()).toEqual([...PULLS, ...COPY].sort());
});

test('the changes come from the session’s computer', async () => {
  const { diff, truncated } = await client.fetchQuery(orvanePullChangesQuery(ID));
  expect(diff).toMatch(/^diff --git a/);
  expect(truncated).toBe(false);
  await expect(client.fetchQuery(orvanePullChangesQuery('orvane-pull-gauge-43'))).rejects.toMatchObject({
    status: 503,
  });
});

test('a chat message can name one', async () => {
  const cards = await client.fetchQuery(refCandidatesQuery('c-harbour', 'harb!12'));
  expect(cards).toMatchObject([{ kind: 'pull', access: true, state: 'open', project_key: 'HARB', number: 12 }]);
});

test('a project lists its own', async () => {
  const [gauge, company] = await Promise.all(
    ['gauge', undefined].map((project) => client.fetchQuery(orvanePullsQuery('open', project))),
  );
  expect(gauge!.every(({ project_id, state }) => project_id === 'gauge' && state === 'open')).toBe(true);
  expect(company!.length).toBeGreaterThan(gauge!.length);
});

const blank = { title: ' T ', body: ' ', base: ' ' };

test.each([
  [
    'POST /threads/t/orvane-pulls',
    { title: ' T ' },
    () => change(() => useOpenOrvanePull('t', ''), blank),
    ['orvane-pulls', 'thread-copy'],
  ],
  [
    'POST /threads/t/orvane-pulls',
    { title: 'T', body: ' B ', base: 'main', repo: 'web' },
    () => change(() => useOpenOrvanePull('t', 'web'), { title: 'T', body: ' B ', base: ' main ' }),
    ['orvane-pulls', 'thread-copy'],
  ],
  // What no screen does yet.
  ['POST /orvane-pulls/p/revert', undefined, () => change(() => useRevertOrvanePull('p'), undefined), ['orvane-pulls']],
  ['POST /orvane-pulls/p/land-stack', {}, () => change(() => useLandOrvaneStack('p'), {}), ['orvane-pulls']],
  [
    'PUT /orvane-pulls/p/auto-merge',
    {},
    () => change(() => useTurnOnOrvaneAutoMerge('p'), {}),
    ['orvane-pulls', 'thread-copy'],
  ],
  [
    'DELETE /orvane-pulls/p/auto-merge',
    undefined,
    () => change(() => useTurnOffOrvaneAutoMerge('p'), undefined),
    ['orvane-pulls', 'thread-copy'],
  ],
])('%s with the body %j', async (request, body, make, stale) => {
  client.clear();
  client.setQueryData(orvanePullKeys.all, 'held');
  client.setQueryData(orvanePullKeys.thread('t'), []);
  const sent = catchCalls({ id: 'new', thread_id: 't' });
  await make();
  expect(sent).toEqual([{ request, body }]);
  expect([...new Set(staleKeys(client))].sort()).toEqual(stale);
});
