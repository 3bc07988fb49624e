// What the sign-in screen says about the ways that the hub offers. A password is always one.
import type { HubMeta } from '@/core/hub/people/records';

type SignInWays = Pick<HubMeta, 'google_sign_in' | 'email_links' | 'open_signup'>;

/** Nothing is said of the ways before the hub has answered. */
export const signInCopy = (ways: SignInWays | undefined) => ({
  heading: ways?.open_signup ? 'Sign in or sign up' : 'Sign in to Orvane',
  lead: ways ? leadOf(ways) : LEAD,
});

const LEAD = 'See every session live, answer what they ask, and steer them from anywhere.';

function leadOf({ google_sign_in: google, email_links: emailLinks, open_signup: openSignUp }: SignInWays): string {
  if (!google && !emailLinks) {
    return 'This Orvane signs in by password only. New here? Ask the person who runs it to invite you.';
  }
  if (!openSignUp) return LEAD;
  if (google && emailLinks) return 'New here? Use Google or your email: no password needed.';
  if (google) return 'New here? Continue with Google: no password needed.';
  return 'New here? Enter your email: no password needed.';
}
