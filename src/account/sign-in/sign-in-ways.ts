// How the hub lets people sign in, and what the sign-in screen says about it. A password is always a way.
import { queryOptions } from '@tanstack/react-query';

import { API_BASE_PATH } from '@/core/hub/client/api';

export interface SignInWays {
  google: boolean;
  emailLinks: boolean;
  openSignUp: boolean;
}

export const PASSWORD_ONLY: SignInWays = { google: false, emailLinks: false, openSignUp: false };

/** Asked without anybody's session. A hub that cannot be asked leaves the password. */
export async function hubSignInMeta(hub: string): Promise<SignInWays> {
  try {
    const answer = await fetch(`${hub}${API_BASE_PATH}/meta`, { credentials: 'omit' });
    const meta = answer.ok ? await answer.json() : {};
    return {
      google: meta.google_sign_in === true,
      emailLinks: meta.email_links === true,
      openSignUp: meta.open_signup === true,
    };
  } catch {
    return PASSWORD_ONLY;
  }
}

export const signInWaysQuery = (hub: string) =>
  queryOptions({ queryKey: ['sign-in', 'meta', hub], queryFn: () => hubSignInMeta(hub) });

export function signInCopy({ google, emailLinks, openSignUp }: SignInWays) {
  return {
    heading: openSignUp ? 'Sign in or sign up' : 'Sign in to Orvane',
    lead: leadOf({ google, emailLinks, openSignUp }),
  };
}

function leadOf({ google, emailLinks, openSignUp }: SignInWays): string {
  if (!google && !emailLinks) {
    return 'This Orvane signs in by password only. New here? Ask the person who runs it to invite you.';
  }
  if (!openSignUp) return 'See every session live, answer what they ask, and steer them from anywhere.';
  if (google && emailLinks) return 'New here? Use Google or your email: no password needed.';
  if (google) return 'New here? Continue with Google: no password needed.';
  return 'New here? Enter your email: no password needed.';
}
