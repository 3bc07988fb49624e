import { testPhone } from 'local-hub/testing/phone';

import { api } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import { meQuery } from '@/core/hub/people/queries';
import { uploadAttachment, uploadFile } from '@/core/hub/uploads/web-page/attachments';

import { noteShown } from './accounts';

jest.mock('@/platform/push-token', () => ({}));

const { client } = testPhone('p-mara');

/** Whom a call, an attachment and a profile picture name to the hub. */
async function accountsNamed() {
  const named: (string | null)[] = [];
  globalThis.fetch = async (target, options) => {
    named.push((target instanceof Request ? target.headers : new Headers(options?.headers)).get('Orvane-Account'));
    return Response.json({});
  };
  const picture = new Blob(['a picture']);
  await api.GET('/me');
  await uploadAttachment(picture, 'a.png');
  await uploadFile('/me/picture', picture);
  return named;
}

test('calls and uploads name the account once the person’s record has loaded', async () => {
  const me = await client.fetchQuery(meQuery);
  expect(await accountsNamed()).toEqual([null, null, null]);
  await noteShown(me, connection());
  expect(await accountsNamed()).toEqual(['p-mara', 'p-mara', 'p-mara']);
});
