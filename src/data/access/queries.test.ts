/*
 * Runs the access queries and the permission hook with one shared client, whose cache carries over
 * from test to test. The first tests look at what the hub answers for different scopes. The table
 * at the end puts a fixed answer in place instead, and checks both the request that goes out and
 * the part of the answer that comes back.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { catchCalls } from 'local-hub/testing/caught-calls';

import { COMPANY, myPermissionsQuery, rolesQuery, useCan } from './queries';
import { accessLogQuery, memberAccessQuery, memberGrantsQuery, permissionCatalogQuery } from './manage/queries';
import type { AccessScope } from './records';

const { client, wrapper } = testPhone('p-ines');

test('what the person may do depends on where', async () => {
  const mayStart = async (scope: AccessScope) =>
    (await client.fetchQuery(myPermissionsQuery(scope))).has('session.start');
  expect(await mayStart(COMPANY)).toBe(true);
  expect(await mayStart({ level: 'project', id: 'gauge' })).toBe(true);
  expect(await mayStart({ level: 'project', id: 'relay' })).toBe(false);
  // The company scope has no id, so its key ends in an empty string. Each scope has an entry of
  // its own, so the refusal in one project cannot overwrite the permission in another.
  expect(client.getQueryData(['access', 'mine', 'company', ''])).toBeDefined();
  expect(client.getQueryData(['access', 'mine', 'project', 'relay'])).toBeDefined();
});

test('the company’s roles', async () =>
  expect(await client.fetchQuery(rolesQuery)).toContainEqual(
    expect.objectContaining({ key: 'custom', name: 'Release manager', built_in: false }),
  ));

test('a control asks whether the person may, and says what holds until that is known', async () => {
  // The first test has already read the company's permissions with this client. Left in the cache,
  // they could answer at once and the fallback would not be seen.
  client.clear();
  const ask = (fallback?: boolean) => renderHook(() => useCan(COMPANY, fallback)('session.start'), { wrapper }).result;
  const hopeful = ask(true);
  const careful = ask();
  // Both hooks read the same key and differ only in the fallback, which is all they can give
  // before the read ends. The careful one then turns from false to true, so the hub's answer
  // replaces the fallback.
  expect([hopeful.current, careful.current]).toEqual([true, false]);
  await waitFor(() => expect(careful.current).toBe(true));
});

const answer = { decisions: [{ key: 'why' }], entries: [{ key: 'what' }] };

// One answer serves all rows, as it holds both lists. The catalogue and the grants keep the whole
// object, a member's access is cut down to its decisions and the log to its entries.
test.each([
  ['GET /permissions', () => client.fetchQuery(permissionCatalogQuery), answer],
  ['GET /members/u/grants', () => client.fetchQuery(memberGrantsQuery('u')), answer],
  [
    'GET /members/u/access?repository_id=r',
    () => client.fetchQuery(memberAccessQuery('u', { level: 'repository', id: 'r' })),
    [{ key: 'why' }],
  ],
  ['GET /access-log?user_id=u&limit=50', () => client.fetchQuery(accessLogQuery('u')), [{ key: 'what' }]],
  ['GET /access-log?limit=100', () => client.fetchQuery(accessLogQuery()), [{ key: 'what' }]],
])('%s', async (request, ask, data) => {
  const sent = catchCalls(answer);
  await expect(ask()).resolves.toMatchObject(data);
  // An exact match, so a second request or a stray query parameter would fail the row.
  expect(sent).toEqual([{ request }]);
});
