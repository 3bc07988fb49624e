import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import {
  mailboxMembersQuery,
  mailPresetsQuery,
  useConnectMailbox,
  useRemoveDraftFile,
  useRemoveMailbox,
  useRemoveMailboxMember,
  useSetMailboxMember,
  useSyncMailbox,
  useUpdateMailbox,
} from './mailboxes';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const body = { label: 'Harbour' };
const tom = { id: 'b', userId: 'tom' };

test.each([
  ['POST /mail/mailboxes', () => change(useConnectMailbox, body), body],
  ['PATCH /mail/mailboxes/b', () => change(useUpdateMailbox, { id: 'b', body }), body],
  ['DELETE /mail/mailboxes/b', () => change(useRemoveMailbox, 'b'), undefined],
  ['POST /mail/mailboxes/b/sync', () => change(useSyncMailbox, 'b'), undefined],
  [
    'PUT /mail/mailboxes/b/members/tom',
    () => change(useSetMailboxMember, { ...tom, canSend: false }),
    { can_send: false },
  ],
  ['DELETE /mail/mailboxes/b/members/tom', () => change(useRemoveMailboxMember, tom), undefined],
  ['DELETE /mail/drafts/d/files/f', () => change(useRemoveDraftFile, { id: 'd', fileId: 'f' }), undefined],
])('%s', async (request, make, sentBody) => {
  client.setQueryData(['mail', 'any'], true);
  const sent = catchCalls();
  await make();
  expect(sent).toEqual([{ request, body: sentBody }]);
  expect(staleKeys(client)).toEqual(['mail']);
});

test('who reads a mailbox, and the servers that the hub knows', async () => {
  const sent = catchCalls({ members: [tom], presets: [body] });
  await expect(client.fetchQuery(mailboxMembersQuery('b'))).resolves.toEqual([tom]);
  await expect(client.fetchQuery(mailPresetsQuery)).resolves.toEqual([body]);
  expect(sent.map(({ request }) => request)).toEqual(['GET /mail/mailboxes/b/members', 'GET /mail/presets']);
});
