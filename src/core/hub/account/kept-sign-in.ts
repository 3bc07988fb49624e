// The shown account's sign-in in the phone's secure store. The app starts with it.
import { STORE_KEY } from '@/core/hub/client/settings';
import { report } from '@/platform/report';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

export interface KeptSignIn {
  hub: string;
  token: string;
}

export async function loadKept(): Promise<KeptSignIn | null | 'unreadable'> {
  let text: string | null;
  try {
    text = await readSecret(STORE_KEY);
  } catch (error) {
    report(error, 'read the sign-in');
    return 'unreadable';
  }
  try {
    const { hub, token } = JSON.parse(text ?? '{}');
    return typeof hub === 'string' && typeof token === 'string' ? { hub, token } : null;
  } catch (error) {
    report(error, 'read the sign-in');
    return null;
  }
}

export const keep = ({ hub, token }: KeptSignIn) => writeSecret(STORE_KEY, JSON.stringify({ hub, token }));

export const forget = () => deleteSecret(STORE_KEY);
