/*
 * Checks the heading and lead that signInCopy gives for six combinations of a hub's offers.
 */
import { signInCopy } from './sign-in-ways';

const BY_PASSWORD = 'This Orvane signs in by password only. New here? Ask the person who runs it to invite you.';

test.each([
  ['', 'Sign in to Orvane', BY_PASSWORD],
  ['open', 'Sign in or sign up', BY_PASSWORD],
  ['google', 'Sign in to Orvane', 'See every session live, answer what they ask, and steer them from anywhere.'],
  ['open google', 'Sign in or sign up', 'New here? Continue with Google: no password needed.'],
  ['open links', 'Sign in or sign up', 'New here? Enter your email: no password needed.'],
  ['open google links', 'Sign in or sign up', 'New here? Use Google or your email: no password needed.'],
])('a hub with “%s” says “%s”', (offers, heading, lead) => {
  // A plain substring search is enough, as none of the three words contains another. 'open links'
  // turns on sign-up and email links and leaves Google off; the empty text turns on nothing.
  const has = (way: string) => offers.includes(way);
  const ways = { google_sign_in: has('google'), email_links: has('links'), open_signup: has('open') };
  expect(signInCopy(ways)).toEqual({ heading, lead });
});
