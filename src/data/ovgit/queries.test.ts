/*
 * Checks OvGit's queries, changes and helpers for the web pages against the test hub. The tests
 * look at the query cache more than at answers: what is fetched, what stays pending, what becomes
 * stale and what is written too early and taken back. All of them share one phone and so one
 * cache, which is why some use ids of their own, such as `p` and `r`.
 */
import { queryKeys } from '@/core/hub/query-keys';
import { hostedKeys } from '@/data/repositories/hosted-keys';

import { catchCalls } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { useMergeForgePull, useStar } from './manage/changes';
import { stepState } from './manage/move';
import { rawFileUrl, repositoryBlameQuery } from './manage/queries';
import { compareQuery, historyQuery, ovgitHomeQuery, tagsQuery } from './queries';
import { parseOvGitSearch } from './web-page/address';
import { releasesNewestFirst } from './web-page/rules';

const phone = testPhone();
const { client, hub } = phone;
const { show, change } = testScreen(phone);
const ID = 'gauge-firmware';

test('a history goes on for as long as the hub has more', async () => {
  // Ten is only a ceiling: fetching ends as soon as a page says that there is no more. The slash,
  // percent sign and hash in the ref would break an address that is not encoded.
  const { pages } = await client.fetchInfiniteQuery({ ...historyQuery(ID, 'fix/50%#1', ''), pages: 10 });
  const { commits } = hub.companies[0]!.repositories.find(({ id }) => id === ID)!;
  expect(pages.length).toBeGreaterThan(1);
  // Joined together, the pages must give each commit once and in the hub's order.
  expect(pages.flatMap((page) => page.commits)).toEqual(commits);
});

test('only two different branches are compared', async () => {
  // The first two are switched off, one for equal branches and one for an empty base, so they stay
  // pending without a request.
  const queries = [
    compareQuery(ID, 'main', 'main'),
    compareQuery(ID, '', 'main'),
    compareQuery(ID, 'main', 'salt-water'),
  ];
  await show(...queries);
  expect(queries.map(({ queryKey }) => client.getQueryState(queryKey)?.status)).toEqual([
    'pending',
    'pending',
    'success',
  ]);
});

test('what changes in one repository leaves the others fresh', async () => {
  const queries = [tagsQuery(ID), tagsQuery('harbour-api')];
  for (const query of queries) await client.fetchQuery(query);
  // Invalidation goes by the beginning of a key, so this reaches the tags only if their key starts
  // with that of the repository's content.
  await client.invalidateQueries({ queryKey: queryKeys.repositoryContent(ID) });
  expect(queries.map(({ queryKey }) => client.getQueryState(queryKey)?.isInvalidated)).toEqual([true, false]);
});

test('a star that the hub refuses shows at once and is taken back', async () => {
  await show(ovgitHomeQuery);
  const stars: unknown[] = [];
  const starred = () =>
    client.getQueryData(ovgitHomeQuery.queryKey)?.find(({ repository }) => repository.id === ID)?.starred;
  // Records the star at every event of the cache. The early value is gone once the change has
  // settled, so looking only at the end would miss it.
  const stop = client.getQueryCache().subscribe(() => stars.push(starred()));
  await change(useStar, { id: ID, on: true }, { status: 403 });
  stop();
  expect([stars.includes(true), starred()]).toEqual([true, false]);
});

test('a refused merge on the hub makes its check stale', async () => {
  // A query has to be in the cache before it can be marked stale, hence the empty check.
  client.setQueryData(hostedKeys.mergeCheck('p'), {});
  await change(() => useMergeForgePull('p'), { method: 'squash' }, { status: 409 });
  expect(client.getQueryState(hostedKeys.mergeCheck('p'))?.isInvalidated).toBe(true);
});

test('refs and paths travel encoded, and empty ones not at all', async () => {
  // One answer serves both calls: blame reads `lines` and the history reads `commits`. Without
  // `more` the history ends after a page.
  const sent = catchCalls({ lines: [], commits: [] });
  await client.fetchQuery(repositoryBlameQuery('r', '', 'a b'));
  await client.fetchInfiniteQuery(historyQuery('r', 'fix/#1', ''));
  expect(sent.map(({ request }) => request)).toEqual([
    'GET /repositories/r/blame?path=a%20b',
    'GET /repositories/r/commits?ref=fix%2F%231&page=1',
  ]);
  // The id is part of the path, so its slash becomes `%2F`. The space is a `+` here but `%20`
  // above, as `URLSearchParams` builds this query.
  expect(rawFileUrl('r/1', 'a#b', 'c d', { download: true })).toBe(
    '/api/v1/repositories/r%2F1/raw?ref=a%23b&path=c+d&download=1',
  );
});

// Each row pairs a result with what it should be. An unknown tab is dropped, and so is `blame`
// without a file. A "queued" move has passed no step. In the last row the tag's own time outweighs
// the later time of its release, so "old" comes second, while "gone" has no tag and keeps the
// release's time.
test.each([
  [parseOvGitSearch({ tab: 'wiki', ref: 'main' }), {}],
  [parseOvGitSearch({ tab: 'code', ref: '', blame: '1' }), { tab: 'code' }],
  [parseOvGitSearch({ tab: 'code', file: 'a', blame: '1', raw: 'no' }), { tab: 'code', file: 'a', blame: true }],
  [(['code', 'issues', 'pulls'] as const).map((step) => stepState({ step: 'issues' }, step)), ['done', 'now', 'next']],
  [
    [stepState({ step: 'queued' }, 'code'), stepState({ step: 'done' }, 'switch')],
    ['next', 'done'],
  ],
  [
    releasesNewestFirst(
      [
        { tag: 'old', published_at: '2025-03-01' },
        { tag: 'gone', published_at: '2025-02-01' },
      ],
      [{ name: 'old', at: '2025-01-01' }],
    ).map(({ tag }) => tag),
    ['gone', 'old'],
  ],
])('for the pages on the web: %j', (found, expected) => {
  expect(found).toEqual(expected);
});
