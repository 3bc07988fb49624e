/*
 * Makes each repository and GitHub change against the test hub and checks the exact requests that
 * follow: first those of the change, then the rereads of the queries it made stale. The queries
 * shown before the tests are the ones those rereads belong to. All rows use one hub in turn, so a
 * later row meets what the earlier ones left behind.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { issuesQuery } from '@/data/issues/queries';

import {
  useAddFromGitHub,
  useConnectGitHubAccount,
  useDisconnectGitHubAccount,
  useFollowFromGitHub,
  useFollowRepository,
  useLinkRepository,
  useMoveIssues,
  useRemoveRepository,
  useSetBaseBranch,
  useSyncRepository,
  useUnlinkRepository,
} from './manage/changes';
import { repositoriesQuery, repositoryTreeQuery } from './queries';
import { githubQuery, githubRepositoriesQuery } from './manage/queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

/**
 * The project and the repository have the same id, so in a request's address only the position
 * tells which of the two is meant.
 */
const P = 'manuals';
const R = 'manuals';
/**
 * Taken from the sample hub, so the tree is shown at the commit that the hub itself has as the
 * repository's head.
 */
const head = phone.hub.companies[0]!.repositories.find(({ id }) => id === R)!.head_sha!;
const LIST = [`GET /projects/${P}/repositories`];
/**
 * Connecting and disconnecting name only queryKeys.github, yet both addresses are read again:
 * TanStack Query matches stale keys by their beginning.
 */
const GITHUB = ['GET /github', 'GET /github/repositories'];

beforeAll(() =>
  show(
    repositoriesQuery(P),
    repositoryTreeQuery(R, head, ''),
    githubQuery,
    githubRepositoriesQuery,
    issuesQuery(P, {}),
  ),
);

const website = { full_name: 'tidewater-instruments/website' };

// A row holds the change's own requests, the call that makes it, the rereads after it, and whether
// the change waited for them. Only the two hooks that set `wait: false` expect false. The last row
// adds nothing and so sends nothing of its own, but the lists are still read again.
test.each([
  [
    [`POST /projects/${P}/repositories`],
    () => change(() => useFollowRepository(P), { source_url: 'https://git.example/charts' }),
    LIST,
    true,
  ],
  [[`PATCH /projects/${P}/repositories/${R}`], () => change(() => useSetBaseBranch(P, R), 'salt-water'), LIST, true],
  [
    [`PUT /projects/${P}/repositories/harbour-web`],
    () => change(() => useLinkRepository(P), 'harbour-web'),
    LIST,
    true,
  ],
  [
    [`DELETE /projects/${P}/repositories/harbour-web`],
    () => change(() => useUnlinkRepository(P), 'harbour-web'),
    LIST,
    false,
  ],
  [
    [`POST /repositories/${R}/sync`],
    () => change(useSyncRepository, { id: R }),
    [...LIST, `GET /repositories/${R}/tree`],
    true,
  ],
  [
    [`POST /repositories/${R}/move-issues`],
    () => change(() => useMoveIssues(P), R),
    [...LIST, `GET /projects/${P}/issues`],
    true,
  ],
  [
    [`POST /projects/${P}/repositories/github`],
    () => change(() => useFollowFromGitHub(P), website),
    [...LIST, 'GET /github/repositories'],
    true,
  ],
  [['DELETE /repositories/relay'], () => change(useRemoveRepository, 'relay'), LIST, false],
  [['POST /github/connect/accounts/4712'], () => change(useConnectGitHubAccount, '4712'), GITHUB, true],
  [['DELETE /github/installations/4712'], () => change(useDisconnectGitHubAccount, '4712'), GITHUB, true],
  [
    [
      `PUT /projects/${P}/repositories/harbour-api`,
      `PUT /projects/${P}/repositories/harbour-web`,
      `POST /projects/${P}/repositories/github`,
    ],
    () => change(() => useAddFromGitHub(P), { link: ['harbour-api', 'harbour-web'], follow: website }),
    [...LIST, 'GET /github/repositories'],
    true,
  ],
  [[], () => change(() => useAddFromGitHub(P), { link: [] }), [...LIST, 'GET /github/repositories'], true],
])('%j', async (requests, make, read, waited) => {
  const { asked, ...done } = await make();
  // Compares the whole list in order, so a missing, additional or misplaced request fails the row.
  expect(asked).toEqual([...requests, ...read]);
  expect(done).toMatchObject({ waited });
  expect(done).not.toHaveProperty('error');
});

test('the first repository that cannot be added ends the adding, and the list is read again', async () => {
  const { asked, error } = await change(() => useAddFromGitHub(P), { link: ['gauge-firmware', 'gone', 'relay'] });
  expect(error).toMatchObject({ status: 404 });
  // "gauge-firmware" is linked, "gone" answers 404, and "relay" is never asked for. No request
  // takes the first link back, so the lists have to be read again even though the change failed.
  expect(asked).toEqual([
    `PUT /projects/${P}/repositories/gauge-firmware`,
    `PUT /projects/${P}/repositories/gone`,
    ...LIST,
    'GET /github/repositories',
  ]);
});
