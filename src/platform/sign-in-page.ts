// A sign-in that goes on at a page in the browser and comes back to the app by a link.
import { openURL, useLinkingURL } from 'expo-linking';

import { deleteSecret, readSecret, writeSecret } from './secure-store';
import { reported } from './report';

export const openSignInPage = (address: string): Promise<unknown> => openURL(address);

/** The latest link that opened the app, or that reached it while it was running. */
export const useReturnLink = (): string | null => useLinkingURL();

const KEY = 'orvane.untilReturn';

let kept: string | null = null;

/** Keeps a text until the person is back. Android may end the app while the browser is in front. */
export function keepUntilReturn(text: string): Promise<void> {
  kept = text;
  // Even if the phone cannot keep the secret, signing in works as long as the app is not ended.
  return writeSecret(KEY, text).catch(reported('keep a sign-in over the browser'));
}

export const keptUntilReturn = async (): Promise<string | null> => kept ?? (await readSecret(KEY).catch(() => null));

export function forgetUntilReturn(): Promise<void> {
  kept = null;
  return deleteSecret(KEY).catch(reported('forget a sign-in over the browser'));
}
