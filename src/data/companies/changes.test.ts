import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import {
  useAcceptInvitation,
  useCreateCompany,
  useDeleteCompany,
  useKeepCompanyName,
  useLeaveCompany,
  useRenameCompany,
  useTransferCompany,
} from './changes';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const KEYS = ['companies', 'me', 'projects'];
const LIST = ['companies'];
/** No answer of the company that the person has left stays. */
const EMPTY = null;

test.each([
  [
    'PATCH /companies/c',
    { name: 'New' },
    () => change(() => useRenameCompany(() => {}), { id: 'c', name: 'New' }),
    ['companies', 'me'],
  ],
  ['POST /companies/c/keep-name', undefined, () => change(useKeepCompanyName, 'c'), ['me']],
  ['POST /companies', { name: 'New' }, () => change(useCreateCompany, 'New'), EMPTY],
  ['POST /company-invitations/i/accept', undefined, () => change(useAcceptInvitation, 'i'), EMPTY],
  ['POST /companies/c/leave', undefined, () => change(useLeaveCompany, { id: 'c', current: true }), EMPTY],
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
])('%s, with the body %j', async (request, body, make, stale) => {
  for (const key of KEYS) client.setQueryData([key], true);
  const sent = catchCalls();
  await make();
  expect(sent).toEqual([{ request, body }]);
  expect(client.getQueryCache().getAll()).toHaveLength(stale ? KEYS.length : 0);
  expect(staleKeys(client)).toEqual(stale ?? []);
});
