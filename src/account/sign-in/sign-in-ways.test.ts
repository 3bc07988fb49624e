import { hubSignInMeta, PASSWORD_ONLY, signInCopy } from './sign-in-ways';

const BY_PASSWORD = 'This Orvane signs in by password only. New here? Ask the person who runs it to invite you.';

test.each([
  ['', 'Sign in to Orvane', BY_PASSWORD],
  ['open', 'Sign in or sign up', BY_PASSWORD],
  ['google', 'Sign in to Orvane', 'See every session live, answer what they ask, and steer them from anywhere.'],
  ['open google', 'Sign in or sign up', 'New here? Continue with Google: no password needed.'],
  ['open links', 'Sign in or sign up', 'New here? Enter your email: no password needed.'],
  ['open google links', 'Sign in or sign up', 'New here? Use Google or your email: no password needed.'],
])('a hub with “%s” says “%s”', (offers, heading, lead) => {
  const has = (way: string) => offers.includes(way);
  const ways = { google: has('google'), emailLinks: has('links'), openSignUp: has('open') };
  expect(signInCopy(ways)).toEqual({ heading, lead });
});

test.each([
  ['{"google_sign_in":true,"email_links":"yes"}', 200, { ...PASSWORD_ONLY, google: true }],
  ['{"google_sign_in":true}', 503, PASSWORD_ONLY],
  ['<html>', 200, PASSWORD_ONLY],
  ['null', 200, PASSWORD_ONLY],
])('%s with %s', async (body, status, ways) => {
  const asked = jest.fn(async () => new Response(body, { status }));
  globalThis.fetch = asked;
  await expect(hubSignInMeta('https://hub.test')).resolves.toEqual(ways);
  expect(asked).toHaveBeenCalledWith('https://hub.test/api/v1/meta', { credentials: 'omit' });
});
