import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useSaveProfile } from './changes';
import { useRemoveMyPicture, useUploadMyPicture } from './manage/changes';
import { profileKeys } from './queries';

const phone = testPhone();
const { hub, client } = phone;
const { change } = testScreen(phone);

const KEYS = ['me', 'members', 'my-profile', 'people-looks', 'person-profile'];

beforeEach(() => {
  for (const key of [...KEYS, 'projects'])
    client.setQueryData([key], key === 'me' ? { person_id: 'p', workspace: {} } : 'held');
});

test('the display name is saved', async () => {
  const { asked } = await change(useSaveProfile, { name: 'Mara L.' });
  expect(asked).toEqual(['PUT /me/name']);
  expect(hub.companies[0]?.members[0]?.name).toBe('Mara L.');
  expect(client.getQueryData(profileKeys.mine)).toBe('held');
  expect(staleKeys(client)).toEqual(KEYS);
});

const profile = { pronouns: 'she' };

test.each([
  [
    'the profile before the name',
    () => change(useSaveProfile, { name: 'M', profile }),
    [
      { request: 'PUT /me/profile', body: profile },
      { request: 'PUT /me/name', body: { name: 'M' } },
    ],
  ],
  ['nothing', () => change(useSaveProfile, {}), []],
  ['a picture that is gone', () => change(useRemoveMyPicture, undefined), [{ request: 'DELETE /me/picture' }]],
])('saves %s', async (_name, make, calls) => {
  const sent = catchCalls(profile);
  await make();
  expect(sent).toEqual(calls);
  expect(client.getQueryData(profileKeys.mine)).toEqual(calls.length > 1 ? profile : 'held');
  expect(staleKeys(client)).toEqual(KEYS);
});

test('a refused profile ends it, and what is shown is read again', async () => {
  globalThis.fetch = jest.fn(async () => new Response('{}', { status: 422 }));
  const { error } = await change(useSaveProfile, { name: 'M', profile });
  expect(error).toMatchObject({ status: 422 });
  expect(globalThis.fetch).toHaveBeenCalledTimes(1);
  expect(staleKeys(client)).toEqual(KEYS);
});

test('a picture goes as it is', async () => {
  const picture = new Blob(['picture']);
  globalThis.fetch = jest.fn(async () => Response.json({ image: '/1' }));
  const { answer } = await change(useUploadMyPicture, picture);
  expect(answer).toEqual({ image: '/1' });
  const [url, { body, headers }] = jest.mocked(globalThis.fetch).mock.calls[0] as [string, RequestInit];
  expect(url).toMatch(/\/api\/v1\/me\/picture$/);
  expect(body).toBe(picture);
  expect(headers).toMatchObject({ 'Content-Type': 'application/octet-stream', 'X-Orvane-Upload': '1' });
  expect(staleKeys(client)).toEqual(KEYS);
});
