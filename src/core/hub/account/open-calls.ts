// Calls that belong to no account: signing in and out. They never carry the session that the app is connected with, so
// nothing that happens to the shown account can get between them.
import { API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import { isSessionOver } from '@/core/hub/client/api-error';
import { sessionHeaders } from '@/core/hub/client/connection';
import { hubClient } from '@/core/hub/client/hub-client';
import { inTime } from '@/lib/in-time';

/** With the phone's cookie store, unless a call says otherwise. */
export const openCalls = (hub: string) => hubClient(hub + API_BASE_PATH);

/** Asks the hub. If it gives no answer of its own, the session counts as going on. */
export async function sessionIsOver(hub: string, token: string): Promise<boolean> {
  const call = openCalls(hub).GET('/me', { headers: sessionHeaders(token), credentials: 'omit' });
  return inTime(unwrap(call)).then(() => false, isSessionOver);
}
