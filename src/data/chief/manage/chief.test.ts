/*
 * Checks the request, the answer and the cache key of each query about Chiefs, and for each change
 * the request sent and the cached data that goes stale. Calls are caught before they reach a hub,
 * so the ids are made up.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import {
  agentChiefProjectsQuery,
  chiefRequestsQuery,
  projectChiefQuery,
  useDecideChiefRequest,
  useRemoveProjectChief,
  useSetProjectChief,
} from './chief';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

/**
 * One answer serves all four queries. The list queries each pick their own list out of it by name,
 * and the project's query hands it on whole.
 */
const answer = { chiefs: [{ id: 'chiefs' }], requests: [{ id: 'requests' }] };

test.each<[string, { queryKey: readonly unknown[] }, unknown, unknown[]]>([
  ['GET /projects/p/chief', projectChiefQuery('p'), answer, ['project', 'p']],
  ['GET /custom-agents/a/chief-projects', agentChiefProjectsQuery('a'), answer.chiefs, ['agent', 'a']],
  ['GET /chief-requests', chiefRequestsQuery(), answer.requests, ['requests', '', 'pending']],
  [
    'GET /chief-requests?project_id=p&status=done',
    chiefRequestsQuery('p', 'done'),
    answer.requests,
    ['requests', 'p', 'done'],
  ],
])('%s', async (request, query, data, key) => {
  const sent = catchCalls(answer);
  await expect(client.fetchQuery(query as ReturnType<typeof agentChiefProjectsQuery>)).resolves.toMatchObject(
    data as object,
  );
  expect(sent).toEqual([{ request }]);
  expect(query.queryKey).toEqual(['project-chief', ...key]);
});

const body = { agent_id: 'a' };

// The last column says whether the agents' data must go stale too. Deciding a request leaves it
// alone.
test.each([
  ['PUT /projects/p/chief', body, () => change(() => useSetProjectChief('p'), body), true],
  ['DELETE /projects/p/chief', undefined, () => change(() => useRemoveProjectChief('p'), undefined), true],
  [
    'POST /chief-requests/r/decide',
    { approve: false },
    () => change(useDecideChiefRequest, { id: 'r', approve: false }),
    false,
  ],
])('%s', async (request, sentBody, make, changesAgents) => {
  client.clear();
  // Three entries are planted under different first keys. "members" belongs to none of the changes
  // and must stay fresh, which shows that they do not mark too much.
  for (const key of ['project-chief', 'custom-agents', 'members']) client.setQueryData([key, 'any'], true);
  const sent = catchCalls();
  await make();
  expect(sent).toEqual([{ request, body: sentBody }]);
  expect(staleKeys(client)).toEqual(['project-chief', ...(changesAgents ? ['custom-agents'] : [])]);
});
