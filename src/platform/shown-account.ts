// Which of the accounts kept on this phone is shown, and how requests and stored keys say so. The REST client reads
// this file, so it imports nothing of the app.

export const ACCOUNT_HEADER = 'Orvane-Account';
export const ACCOUNT_SWITCHED_HEADER = 'Orvane-Account-Switched';
export const FIRST_ACCOUNT_KEY = 'orvane.accounts.first';

const KEY_PREFIX = 'orvane.';

/** The page's storage. A phone has none, and all accounts share one set of stores there. */
export const webStorage = (): Storage | undefined => globalThis.localStorage;

let shown: string | null = null;

export const shownAccount = () => shown;

export function showAccount(id: string) {
  shown = id;
  try {
    if (firstAccount() === null) webStorage()?.setItem(FIRST_ACCOUNT_KEY, id);
  } catch {
    // A browser may refuse its storage: that is like having none.
  }
}

export function resetShownAccount() {
  shown = null;
}

export function firstAccount(): string | null {
  try {
    return webStorage()?.getItem(FIRST_ACCOUNT_KEY) ?? null;
  } catch {
    return null;
  }
}

/** The key under which a store of the shown account keeps `key`. The first account keeps the plain keys. */
export function scopedKey(key: string): string {
  const first = firstAccount();
  if (first === null || (shown !== null && shown === first)) return key;
  const rest = key.startsWith(KEY_PREFIX) ? key.slice(KEY_PREFIX.length) : key;
  return `orvane@${shown ?? 'pending'}.${rest}`;
}
