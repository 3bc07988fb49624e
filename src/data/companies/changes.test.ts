import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useKeepCompanyName, useRenameCompany } from './changes';
import {
  useAcceptInvitation,
  useCreateCompany,
  useDeleteCompany,
  useLeaveCompany,
  useSwitchCompany,
  useTransferCompany,
} from './web-page/changes';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const KEYS = ['companies', 'me', 'projects'];
const LIST = ['companies'];
const assign = jest.fn();
Object.assign(window, { location: { assign } });

test.each([
  [
    'PATCH /companies/c',
    { name: 'New' },
    () => change(() => useRenameCompany(() => {}), { id: 'c', name: 'New' }),
    ['companies', 'me'],
  ],
  ['POST /companies/c/keep-name', undefined, () => change(useKeepCompanyName, 'c'), ['me']],
  ['POST /companies', { name: 'New' }, () => change(useCreateCompany, 'New'), '/start'],
  ['POST /companies/c/switch', undefined, () => change(useSwitchCompany, { id: 'c', path: '/mail' }), '/mail'],
  ['POST /company-invitations/i/accept', undefined, () => change(useAcceptInvitation, 'i'), '/sessions'],
  ['POST /companies/c/leave', undefined, () => change(useLeaveCompany, { id: 'c', current: true }), '/sessions'],
  ['POST /companies/c/leave', undefined, () => change(useLeaveCompany, { id: 'c', current: false }), LIST],
  [
    'DELETE /companies/c?confirm=C',
    undefined,
    () => change(useDeleteCompany, { id: 'c', confirm: 'C', current: false }),
    LIST,
  ],
  [
    'POST /companies/c/transfer',
    { user_id: 'u', confirm: 'C' },
    () => change(useTransferCompany, { id: 'c', userId: 'u', confirm: 'C' }),
    KEYS,
  ],
])('%s, with the body %j', async (request, body, make, then) => {
  assign.mockClear();
  for (const key of KEYS) client.setQueryData([key], { person_id: 'p', workspace: {} });
  const sent = catchCalls();
  await make();
  expect(sent).toEqual([{ request, body }]);
  // A route that is loaded afresh, or the keys that are stale.
  expect(assign.mock.lastCall?.[0] ?? staleKeys(client)).toEqual(then);
});
