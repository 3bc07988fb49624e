import { shownAccount } from '@/platform/shown-account';

export const ACCOUNT_PARAM = 'orvane_account';

/** For addresses that cannot carry the account header. */
export function withAccount(address: string): string {
  const shown = shownAccount();
  if (shown === null) return address;
  return `${address}${address.includes('?') ? '&' : '?'}${ACCOUNT_PARAM}=${encodeURIComponent(shown)}`;
}
