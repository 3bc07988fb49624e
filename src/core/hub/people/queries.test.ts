import { testPhone } from 'local-hub/testing/phone';

import { setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';

import { membersQuery, meQuery, metaQuery } from './queries';

const { hub, client } = testPhone('p-mara');

test('the signed-in person, their company and its members', async () => {
  const me = await client.fetchQuery(meQuery);
  expect(me).toMatchObject({ person_id: 'p-mara', role: 'owner', workspace: { name: 'Tidewater Instruments' } });
  const members = await client.fetchQuery(membersQuery);
  expect(members.find(({ id }) => id === me.user.id)).toMatchObject({ name: 'Mara Lindqvist', kind: 'person' });
});

test('the hub’s facts need no sign-in, everything else does, and a refusal is not asked again', async () => {
  client.clear();
  const calls: string[] = [];
  hub.faults.follow((call) => void calls.push(call));
  setConnection({ hub: DEFAULT_HUB, token: null });
  await expect(client.fetchQuery(metaQuery)).resolves.toMatchObject({ google_sign_in: true });
  await expect(client.fetchQuery(meQuery)).rejects.toMatchObject({ status: 401, code: 'signed_out' });
  expect(calls).toEqual(['GET /meta', 'GET /me']);
});
