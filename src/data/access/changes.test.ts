/*
 * Runs each access change through its hook against caught calls, then checks the request, its body
 * and which cached queries went stale.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import { useCreateRole, useDeleteRole, useSetMemberOverride, useSetMemberRole, useUpdateRole } from './manage/changes';
import { COMPANY } from './queries';
import type { AccessScope } from './records';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const relay: AccessScope = { level: 'project', id: 'relay' };
const body = { name: 'Tester' };

// A project scope sends its id as scope_id, while the company scope sends its level alone.
test.each([
  ['POST /roles', () => change(useCreateRole, body), body],
  ['PATCH /roles/r', () => change(useUpdateRole, { id: 'r', body }), body],
  ['DELETE /roles/r', () => change(useDeleteRole, 'r'), undefined],
  [
    'PUT /members/u/grants',
    () => change(useSetMemberRole, { userId: 'u', scope: relay, choice: { role_id: 'r' } }),
    { level: 'project', scope_id: 'relay', role_id: 'r' },
  ],
  [
    'PUT /members/u/overrides',
    () => change(useSetMemberOverride, { userId: 'u', scope: COMPANY, permission: 'p', effect: 'deny' }),
    { level: 'company', permission: 'p', effect: 'deny' },
  ],
])('%s', async (request, make, sentBody) => {
  // The last key is the counterexample: "projects" must stay fresh, so just the first four are
  // expected below.
  const keys = ['access', 'members', 'me', 'project-members', 'projects'];
  // A query has to be in the cache before it can go stale. The second key part shows that a match
  // on the first is enough.
  for (const key of keys) client.setQueryData([key, 'any'], true);
  const sent = catchCalls();
  await make();
  expect(sent).toEqual([{ request, body: sentBody }]);
  expect(staleKeys(client)).toEqual(keys.slice(0, 4));
});
