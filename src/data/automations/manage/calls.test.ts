/*
 * Pins down the requests that the automation queries and changes make, and what each change marks
 * stale. The first table fetches every query against one caught answer and checks the address and
 * the part of the answer it returns. The second fills the cache with placeholder entries, runs a
 * change, and compares the marked entries with the expected ones. Both share one client, so the
 * second clears it before each row.
 */
import { hashKey } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls } from 'local-hub/testing/caught-calls';

import {
  useCancelRun,
  useCreateAutomation,
  useCreateSource,
  useDeleteAutomation,
  useDeleteSource,
  useReplyToRun,
  useRotateHook,
  useRotateSource,
  useRunAgain,
  useRunAutomation,
  useSetAutomationEnabled,
  useSetAutomationLimit,
  useUpdateAutomation,
} from './changes';
import {
  automationCatalogQuery,
  automationDeliveriesQuery,
  automationHistoryQuery,
  automationHooksQuery,
  automationLimitsQuery,
  automationRunsQuery,
  automationSecretQuery,
  automationSourceAddressQuery,
  automationSourceDeliveriesQuery,
  automationSourcesQuery,
  automationsQuery,
} from './queries';
import { automationKeys } from '../queries';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

/**
 * One answer serves all requests. Each list holds an id of its own, so a query that picks the
 * wrong list fails; queries expected to give the whole answer are compared with all of it.
 */
const answer = {
  automations: [{ id: 'automations' }],
  runs: [{ id: 'runs' }],
  deliveries: [{ id: 'deliveries' }],
  hooks: [{ id: 'hooks' }],
  sources: [{ id: 'sources' }],
};

/**
 * Empty filters must not reach the address: a status and source of '' give a plain "/runs", while
 * "failed" gives "?status=failed".
 */
const QUERIES: [request: string, query: { queryKey: readonly unknown[] }, data: unknown][] = [
  ['GET /automations', automationsQuery(), answer.automations],
  ['GET /automations?project_id=p', automationsQuery('p'), answer.automations],
  ['GET /automations/a/runs', automationRunsQuery('a', { status: '', source: '' }), answer.runs],
  ['GET /automations/a/runs?status=failed', automationRunsQuery('a', { status: 'failed' }), answer.runs],
  ['GET /automations/a/deliveries', automationDeliveriesQuery('a'), answer.deliveries],
  ['GET /automations/a/hooks', automationHooksQuery('a'), answer.hooks],
  ['GET /automations/a/secret', automationSecretQuery('a'), answer],
  ['GET /automation-recipes', automationCatalogQuery, answer],
  ['GET /automation-history?source=manual', automationHistoryQuery(undefined, { source: 'manual' }), answer.runs],
  ['GET /automation-history?project_id=p', automationHistoryQuery('p', {}), answer.runs],
  ['GET /automation-limits', automationLimitsQuery(), answer],
  ['GET /automation-sources', automationSourcesQuery, answer.sources],
  ['GET /automation-sources/s/address', automationSourceAddressQuery('s'), answer],
  ['GET /automation-sources/s/deliveries', automationSourceDeliveriesQuery('s'), answer.deliveries],
];

test.each(QUERIES)('%s', async (request, query, data) => {
  const sent = catchCalls(answer);
  // The queries have different types, so the cast lets one call fetch any row.
  await expect(client.fetchQuery(query as typeof automationSourcesQuery)).resolves.toMatchObject(data as object);
  expect(sent).toEqual([{ request }]);
});

test('each has a place of its own in the cache, and goes stale with all that is there', () => {
  const keys = QUERIES.map(([, { queryKey }]) => queryKey);
  // Keys are arrays, which a Set would tell apart by identity even when equal; their hashes show
  // real duplicates.
  expect(new Set(keys.map(hashKey)).size).toBe(keys.length);
  // Invalidation matches keys by their beginning, so a key that started with another area would be
  // missed when everything is refreshed.
  expect(new Set(keys.map(([area]) => area))).toEqual(new Set(automationKeys.all));
});

/**
 * Entries come in pairs, such as hooks/a and hooks/b, to show that a rotation marks its own and
 * leaves the neighbour alone. The order matters: slice(3) below stands for the sources and both
 * addresses.
 */
const KEYS = ['digests', 'hooks/a', 'hooks/b', 'sources', 'sources/s/address', 'sources/t/address'];
const body = { name: 'New' };

// Each row has the request, its body, the change to run and the entries it must mark. A reply
// marks none.
test.each([
  ['POST /automations', body, () => change(useCreateAutomation, body), KEYS],
  ['PUT /automations/a', body, () => change(() => useUpdateAutomation('a'), body), KEYS],
  ['PATCH /automations/a', { enabled: false }, () => change(() => useSetAutomationEnabled('a'), false), KEYS],
  ['POST /automations/a/run', undefined, () => change(() => useRunAutomation('a'), undefined), KEYS],
  ['DELETE /automations/a', undefined, () => change(() => useDeleteAutomation('a'), undefined), KEYS],
  ['POST /automation-runs/r/cancel', undefined, () => change(useCancelRun, 'r'), KEYS],
  ['POST /automation-runs/r/again', undefined, () => change(useRunAgain, 'r'), KEYS],
  ['POST /automation-runs/r/reply', { text: 'Go on' }, () => change(useReplyToRun, { runId: 'r', text: 'Go on' }), []],
  ['PUT /automation-limits', { max_running: 3 }, () => change(() => useSetAutomationLimit(), 3), KEYS],
  ['POST /automations/a/hooks/t/rotate', undefined, () => change(() => useRotateHook('a'), 't'), ['hooks/a']],
  ['POST /automation-sources', body, () => change(useCreateSource, body), KEYS.slice(3)],
  ['DELETE /automation-sources/s', undefined, () => change(useDeleteSource, 's'), KEYS.slice(3)],
  ['POST /automation-sources/s/rotate', undefined, () => change(useRotateSource, 's'), ['sources/s/address']],
])('%s', async (request, sentBody, make, stale) => {
  // Removes the entries that the row before has marked, which would otherwise be counted again.
  client.clear();
  for (const key of KEYS) client.setQueryData(['automations', ...key.split('/')], true);
  const sent = catchCalls();
  await make();
  // toEqual treats an undefined property like a missing one, so rows without a body match a call
  // that has none.
  expect(sent).toEqual([{ request, body: sentBody }]);
  // No screen reads these entries, so a marked one is not fetched again and keeps its mark until
  // it is looked at here.
  const marked = client.getQueryCache().findAll({ predicate: ({ state }) => state.isInvalidated });
  // Drops the leading "automations" to get back the short form used in KEYS.
  expect(marked.map(({ queryKey }) => queryKey.slice(1).join('/'))).toEqual(stale);
});
