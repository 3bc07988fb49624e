// A sign-in that goes on at a page in the browser and comes back to the app by a link.
import { openURL, useLinkingURL } from 'expo-linking';

export const openSignInPage = (address: string): Promise<unknown> => openURL(address);

/** The latest link that opened the app, or that reached it while it was running. */
export const useReturnLink = (): string | null => useLinkingURL();

let kept: string | null = null;

/** Keeps a text until the person is back. It is gone when the app's process ends. */
export const keepUntilReturn = (text: string | null) => void (kept = text);
export const keptUntilReturn = () => kept;
