// The shown account's sign-in in the phone's secure store. The app starts with it.
import type { QueryClient } from '@tanstack/react-query';

import { readAnswer, UNREADABLE } from '@/core/hub/client/answer-shape';
import { STORE_KEY } from '@/core/hub/client/settings';
import type { MeRecord } from '@/core/hub/people/records';
import { queryKeys } from '@/core/hub/query-keys';
import { report, reported } from '@/platform/report';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

export interface KeptSignIn {
  hub: string;
  token: string;
  /** The person's record as it last came. From the first moment the next start knows whose words are whose. */
  me?: MeRecord;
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
    const { hub, token, me } = JSON.parse(text ?? '{}');
    return typeof hub === 'string' && typeof token === 'string' ? { hub, token, me } : null;
  } catch (error) {
    report(error, 'read the sign-in');
    return null;
  }
}

export const saveSignIn = ({ hub, token, me }: KeptSignIn) =>
  writeSecret(STORE_KEY, JSON.stringify({ hub, token, me }));

export const forgetSignIn = () => deleteSecret(STORE_KEY).catch(reported('forget the sign-in'));

/** Names the person until the hub has done so again. An older version of the app may have written the record. */
export function recallMe(client: QueryClient, me?: MeRecord) {
  const record = readAnswer('GET /me', me);
  if (record !== UNREADABLE) client.setQueryData(queryKeys.me, record, { updatedAt: 0 });
}
