import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import { meQuery } from '@/core/hub/people/queries';
import { threadQuery } from '@/core/hub/threads/queries';

import { useActOnPull, useAnswerPullAction } from './changes';
import {
  useCheckGitHubAccess,
  useLinkThreadPull,
  useSetProjectPullRules,
  useUnlinkThreadPull,
  useWatchThreadPull,
} from './web-page/changes';
import {
  companyPullsQuery,
  pullAbilitiesQuery,
  pullActionsQuery,
  pullFilesQuery,
  pullQuery,
  threadPullsQuery,
} from './queries';
import { githubAccessQuery, projectPullRulesQuery } from './web-page/queries';
import type { PullAction, PullActionBody } from './records';
import { testAbilities } from './test-pull';

const phone = testPhone();
const { client } = phone;
const { show, change } = testScreen(phone);

const ID = 'pull-harbour-web-231';
const PATH = `/pull-requests/${ID}`;
const READ = [`GET ${PATH}`, `GET ${PATH}/abilities`, `GET ${PATH}/actions`];

beforeAll(() => show(meQuery, pullQuery(ID), pullFilesQuery(ID), pullAbilitiesQuery(ID), pullActionsQuery(ID)));

const detail = () => client.getQueryData(pullQuery(ID).queryKey)!;

test.each<[PullActionBody, object]>([
  [{ action: 'comment', body: 'Does it float?' }, {}],
  [
    { action: 'review', event: 'request_changes', body: 'No.' },
    { ready: false, needs_my_review: false },
  ],
  [
    { action: 'review', event: 'approve' },
    { ready: true, reviews: { approvals: 2, changes_requested: [] } },
  ],
  [{ action: 'close' }, { pull_request: { state: 'closed' } }],
  [{ action: 'reopen' }, { pull_request: { state: 'open' } }],
  [{ action: 'merge', method: 'squash', delete_branch: true }, { pull_request: { merged: true } }],
])('%j changes what is shown, and no file', async (body, row) => {
  const { asked, answer, waited } = await change(() => useActOnPull(ID), body);
  expect(asked).toEqual([`POST ${PATH}/actions`, ...READ]);
  expect(answer).toMatchObject({ action: body.action, status: 'ok', user_name: 'Mara Lindqvist' });
  expect(waited).toBe(false);
  expect(detail().item).toMatchObject(row);
  expect(client.getQueryData(pullActionsQuery(ID).queryKey)?.at(-1)).toEqual(answer);
});

test.each<[what: string, there: Partial<PullAction>, arrived: boolean]>([
  ['it', {}, true],
  ['a comment of a colleague', { user_name: 'Jonas Okafor' }, false],
  ['a review', { action: 'review', details: { event: 'comment' } }, false],
  ['that GitHub refused it', { status: 'error' }, false],
  ['that GitHub has not answered', { status: 'running' }, false],
])('a comment whose answer is lost, while the hub has %s', async (_what, there, arrived) => {
  const { actions } = phone.hub.companies[0]!.githubPulls.find(({ pull_request }) => pull_request.id === ID)!;
  const own = { ...actions.at(-1)!, id: crypto.randomUUID(), action: 'comment', status: 'ok', details: {} };
  const action = { ...own, ...there };
  actions.push(action);
  const { answer } = await change(() => useActOnPull(ID), { action: 'comment', body: 'Ahoy' }, { lose: 'request' });
  expect(answer?.id).toBe(arrived ? action.id : undefined);
  action.status = 'ok';
});

test('a commit that is pushed shows with its files, and the old ones stay until then', async () => {
  const pull = phone.hub.companies[0]!.githubPulls.find(({ pull_request }) => pull_request.id === ID)!;
  Object.assign(pull, { head_sha: 'pushed', files: [{ ...pull.files[0]!, filename: 'pushed.ts' }] });
  const seen = new Set<string>();
  const stop = client.getQueryCache().subscribe(() => {
    const files = client.getQueryData(pullFilesQuery(ID).queryKey);
    seen.add(`${detail().item.head_sha === 'pushed'} ${files?.some(({ filename }) => filename === 'pushed.ts')}`);
  });
  await client.fetchQuery({ ...pullQuery(ID), staleTime: 0 });
  stop();
  expect([...seen]).toEqual(['false false', 'false true', 'true true']);
});

test('a refused action is read as well', async () => {
  const { error, asked } = await change(() => useActOnPull(ID), { action: 'update_branch', sha: 'old' });
  expect(error).toMatchObject({ status: 422, message: 'There is a newer commit. Look at it first.' });
  expect(asked.slice(1)).toEqual(READ);
});

test.each([
  ['pull-action-merge', true, { status: 'error', error: 'Somebody asked for changes.' }],
  ['pull-action-approve', false, { status: 'declined', error: '' }],
])('the answer to an agent that asks for %s: %s', async (actionId, allow, outcome) => {
  const session = 't-tidewater-23';
  await show(threadQuery(session));
  const { asked, answer } = await change(() => useAnswerPullAction(session), { actionId, allow });
  expect(asked).toEqual([`POST /pull-request-actions/${actionId}/answer`, ...READ]);
  expect(answer).toMatchObject(outcome);
});

test('the lists of the company and of a session', async () => {
  const [open, closed, all] = await Promise.all(
    (['open', 'closed', 'all'] as const).map((state) => client.fetchQuery(companyPullsQuery(state))),
  );
  expect(open!.length * closed!.length).toBeGreaterThan(0);
  expect(all).toHaveLength(open!.length + closed!.length);
  const ofSession = await client.fetchQuery(threadPullsQuery('t-tidewater-23'));
  expect(ofSession).toMatchObject([{ full_name: 'tidewater-instruments/manuals', reviews: { approvals: 0 } }]);
});

// What no screen does yet.
const pulls = 'threads/t/pull-requests';
const rules = { pull_requests: [{ id: 'linked' }], installations: [{ id: 'known' }] };
const linked = threadPullsQuery('t').queryKey;

test.each([
  [
    `POST /${pulls}`,
    { url: 'u' },
    () => change(() => useLinkThreadPull('t'), { url: 'u' }),
    [],
    linked,
    [{ id: 'linked' }],
  ],
  [
    `PATCH /${pulls}/p`,
    { watching: true },
    () => change(() => useWatchThreadPull('t'), { pullId: 'p', watching: true }),
    ['threads'],
    linked,
    [],
  ],
  [`DELETE /${pulls}/p`, undefined, () => change(() => useUnlinkThreadPull('t'), 'p'), ['threads'], linked, []],
  [
    'GET /github/permissions?check=true',
    undefined,
    () => change(useCheckGitHubAccess, undefined),
    ['repositories'],
    githubAccessQuery.queryKey,
    [{ id: 'known' }],
  ],
  [
    'PUT /projects/p/pull-rules',
    { on: 1 },
    () => change(() => useSetProjectPullRules('p'), { on: 1 }),
    [],
    projectPullRulesQuery('p').queryKey,
    rules,
  ],
])('%s with %j', async (request, body, make, stale, key, data) => {
  client.clear();
  client.setQueryData(linked, []);
  client.setQueryData(pullAbilitiesQuery('p').queryKey, testAbilities());
  const sent = catchCalls(rules);
  await make();
  expect(sent).toEqual([{ request, body }]);
  expect(staleKeys(client)).toEqual(stale);
  expect(client.getQueryData(key) ?? {}).toMatchObject(data ?? {});
});

test('a refusal is a failure even when the hub answers it as a record', async () => {
  catchCalls({ status: 'error', error: 'Base branch was modified' });
  const { error } = await change(() => useActOnPull(ID), { action: 'merge', method: 'squash', delete_branch: true });
  expect(error?.message).toBe('Base branch was modified');
});
