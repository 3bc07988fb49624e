/*
 * Runs sign-in and account changes on a test phone and checks which cached queries are left after
 * each. Before every test the cache gets `meta` and `me`, so a missing `me` shows that the change
 * has dropped the person's data. The password sign-in is answered by the local hub, while the
 * changes in the table meet a replaced `fetch` that records what they send.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { meQuery, metaQuery } from '@/core/hub/people/queries';

import { useRequestEmailLink } from './changes';
import {
  useCompletePasswordReset,
  useConfirmGoogleLink,
  useMailGoogleLink,
  useRequestPasswordReset,
  useSignInWithPassword,
  useUnlinkGoogle,
  useVerifyEmailLink,
  useVerifyGoogleLink,
} from './web-page/changes';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

/**
 * Queries come in the order in which they entered the cache: `meta` is asked for first and stands
 * before `me`.
 */
const cached = () =>
  client
    .getQueryCache()
    .getAll()
    .map(({ queryKey }) => queryKey[0]);

beforeEach(() => Promise.all([client.fetchQuery(metaQuery), client.fetchQuery(meQuery)]));

test('whoever signs in finds nothing in the cache but the hub’s own facts', async () => {
  // A refused password must leave the cache as it was.
  await change(useSignInWithPassword, { email: 'ines@tidewater.example', password: 'wrong' });
  expect(cached()).toEqual(['meta', 'me']);
  await change(useSignInWithPassword, { email: 'ines@tidewater.example', password: 'harbour' });
  expect(cached()).toEqual(['meta']);
});

// The local hub has no answer to these: the phone never sends them.
test.each([
  ['POST /auth/email', { email: 'a@b' }, true, () => change(useRequestEmailLink, 'a@b')],
  ['POST /auth/email/verify', { token: 't' }, false, () => change(useVerifyEmailLink, 't')],
  ['POST /auth/password/reset', { email: 'a@b' }, true, () => change(useRequestPasswordReset, 'a@b')],
  [
    'POST /auth/password/reset/complete',
    { token: 't', password: 'p' },
    false,
    () => change(useCompletePasswordReset, { token: 't', password: 'p' }),
  ],
  ['POST /auth/google/link/confirm', undefined, true, () => change(useConfirmGoogleLink, undefined)],
  ['POST /auth/google/link/mail', undefined, true, () => change(useMailGoogleLink, undefined)],
  ['POST /auth/google/link/verify', { token: 't' }, false, () => change(useVerifyGoogleLink, 't')],
  ['DELETE /me/identities/google', undefined, true, () => change(useUnlinkGoogle, undefined)],
])('%s with %j keeps the cache: %s', async (request, body, keeps, make) => {
  const { fetch } = globalThis;
  const sent: { request: string; body: unknown }[] = [];
  globalThis.fetch = async (input) => {
    const { method, url } = input as Request;
    const text = await (input as Request).text();
    // `JSON.parse` throws on an empty text, so a request without a body is noted as `undefined`,
    // as in the table.
    sent.push({ request: `${method} ${url.split('/api/v1')[1]}`, body: text ? JSON.parse(text) : undefined });
    return new Response(null, { status: 204 });
  };
  const { error } = await make();
  // The real `fetch` is back before the first expectation, so one that fails cannot leave the
  // replacement to later tests.
  globalThis.fetch = fetch;
  expect(error).toBeUndefined();
  expect(sent).toEqual([{ request, body }]);
  expect(cached()).toEqual(keeps ? ['meta', 'me'] : ['meta']);
});
