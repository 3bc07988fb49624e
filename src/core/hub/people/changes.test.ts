import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useChangePassword } from './changes';
import {
  useCreateInvite,
  useCreateToken,
  useDeactivateMember,
  useRevokeInvite,
  useRevokeToken,
  useSendTestEmail,
  useSetLeads,
  useSetMyName,
  useUpdateMemberRole,
} from './manage/changes';
import { membersQuery, meQuery } from './queries';
import { invitesQuery, tokensQuery } from './manage/queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

beforeAll(() => show(meQuery, membersQuery, invitesQuery, tokensQuery));

const ME = 'GET /me';
const MEMBERS = 'GET /members';
const TOM = 'tidewater-tom';

test.each([
  ['PUT /me/name', () => change(useSetMyName, 'Mara L.'), [ME, MEMBERS], false],
  [
    'PUT /me/password',
    () => change(useChangePassword, { current_password: 'harbour', new_password: 'quay' }),
    [ME],
    true,
  ],
  [`PATCH /members/${TOM}`, () => change(useUpdateMemberRole, { userId: TOM, role: 'admin' }), [MEMBERS, ME], true],
  [`PATCH /members/${TOM}`, () => change(useSetLeads, { userId: TOM, leads: true }), [MEMBERS], true],
  [`DELETE /members/${TOM}`, () => change(useDeactivateMember, TOM), [MEMBERS], true],
  ['POST /invites', () => change(useCreateInvite, { email: 'a@b', role: 'guest' }), ['GET /invites'], true],
  ['DELETE /invites/invite-1', () => change(useRevokeInvite, 'invite-1'), ['GET /invites'], true],
  ['POST /tokens', () => change(useCreateToken, { name: 'script' }), ['GET /tokens'], true],
  ['POST /settings/mail/test', () => change(useSendTestEmail, undefined), [], true],
])('%s', async (request, make, read, waited) => {
  const { asked, ...done } = await make();
  expect(asked[0]).toBe(request);
  expect(asked.slice(1).sort()).toEqual([...read].sort());
  expect(done).toMatchObject({ waited });
  expect(done).not.toHaveProperty('error');
});

test('a new password whose answer was lost is in force at the next press, and a wrong one is refused', async () => {
  phone.hub.people.find(({ id }) => id === 'p-mara')!.password = 'harbour';
  const press = (current_password: string, fault?: Fault) =>
    change(useChangePassword, { current_password, new_password: 'estuary' }, fault);
  expect((await press('harbour', { lose: 'answer' })).error).toMatchObject({ status: 0 });
  expect(await press('harbour')).not.toHaveProperty('error');
  const wrong = await change(useChangePassword, { current_password: 'harbour', new_password: 'delta' });
  expect(wrong.error).toMatchObject({ code: 'wrong_password' });
  // A hub may count them.
  expect(wrong.asked.filter((call) => call === 'PUT /me/password')).toHaveLength(1);
});

test('a token can be taken back', async () => {
  const { answer } = await change(useCreateToken, { name: 'old' });
  await change(useRevokeToken, answer!.id);
  expect(phone.client.getQueryData(tokensQuery.queryKey)?.map(({ name }) => name)).toEqual(['script']);
});

test('a refused role shows what is so at the hub', async () => {
  const { error, asked } = await change(useUpdateMemberRole, { userId: 'gone', role: 'admin' });
  expect(error).toMatchObject({ status: 404 });
  expect(asked.slice(1).sort()).toEqual([ME, MEMBERS]);
});
