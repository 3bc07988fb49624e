import { githubAbilities, permissionList } from './abilities';
import { allowedMethods, mergeDraft, mergeRequest } from './merge';
import type { GitHubPull, MergeMethod, PullAbilities } from './records';
import { testAbilities, testPull } from './test-pull';

const entries = (pull: Partial<GitHubPull>, given: Partial<PullAbilities>) =>
  Object.entries(githubAbilities(testPull(pull), testAbilities(given)));

test.each<[Partial<GitHubPull>, shown: string]>([
  [{}, 'merge review update close comment'],
  [{ draft: true }, 'ready review update close comment'],
  [{ state: 'closed' }, 'reopen comment'],
  [{ state: 'closed', merged: true }, 'comment'],
])('with %j there are controls for: %s', (pull, shown) => {
  const names = entries(pull, {}).filter(([, ability]) => ability.shown);
  expect(names.map(([name]) => name).join(' ')).toBe(shown);
});

const WAITING = "Waiting for Orvane's new permissions on GitHub";

test.each<[string, Partial<PullAbilities>, act: string | undefined, merge: string | undefined]>([
  ['everything is allowed', { why: 'x', why_merge: 'y', access: { app_lacks: [], installation_lacks: [] } }, '', ''],
  ['only merging is not', { may_merge: false, why_merge: 'It conflicts' }, '', 'It conflicts'],
  ['there is no reason', { may_act: false }, undefined, ''],
  [
    'permissions are missing',
    {
      access: { ready: false, app_lacks: ['pull_requests'], installation_lacks: ['contents'] },
      may_act: false,
      why: 'x',
    },
    `${WAITING}: Pull requests and Contents.`,
    `${WAITING}: Pull requests and Contents.`,
  ],
  [
    'nobody says which permissions are missing',
    { access: { ready: false, app_lacks: [], installation_lacks: [] } },
    `${WAITING}.`,
    `${WAITING}.`,
  ],
])('%s', (_name, given, act, merge) => {
  const ability = (why: string | undefined) => (why === '' ? { may: true } : { may: false, ...(why && { why }) });
  const got = Object.fromEntries(entries({}, given).map(([name, { shown: _, ...rest }]) => [name, rest]));
  const acting = ability(act);
  expect(got).toEqual({
    merge: ability(merge),
    ready: acting,
    review: acting,
    update: acting,
    close: acting,
    reopen: acting,
    comment: { may: acting.may },
  });
});

test('permissions in a sentence', () =>
  expect([[], ['contents'], ['checks', 'contents', 'pull_requests']].map(permissionList)).toEqual([
    '',
    'Contents',
    'checks, Contents and Pull requests',
  ]));

test.each<[MergeMethod, boolean, object]>([
  ['merge', true, { title: 'Merge', message: 'All of it', delete_branch: true }],
  ['squash', false, { title: 'Squash', message: 'One of it', delete_branch: false }],
  ['rebase', true, { delete_branch: true }],
])('a merge by "%s", deleting the branch: %s', (method, deletes, body) => {
  const abilities = testAbilities();
  const request = (given: PullAbilities, head_sha?: string) =>
    mergeRequest(testPull({}, { head_sha }), given, method, mergeDraft(given, method), deletes);
  expect(request(abilities, 'a1')).toEqual({ action: 'merge', method, sha: 'a1', ...body });
  expect(request({ ...abilities, can_delete_branch: false })).toEqual({
    action: 'merge',
    method,
    ...body,
    delete_branch: false,
  });
});

test('a repository without a known way to merge allows all', () => {
  expect(allowedMethods({ methods: ['rebase', 'octopus', 'merge'] })).toEqual(['rebase', 'merge']);
  expect(allowedMethods({ methods: ['octopus'] })).toEqual(['merge', 'squash', 'rebase']);
});
