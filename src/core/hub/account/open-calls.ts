// Calls that belong to no account: signing in and out. They never carry the session that the app is connected with, so
// nothing that happens to the shown account can get between them.
import { API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import { isSessionOver } from '@/core/hub/client/api-error';
import { sessionHeaders } from '@/core/hub/client/connection';
import { hubClient } from '@/core/hub/client/hub-client';
import { inLine } from '@/core/hub/client/in-order';
import { FAREWELLS_KEY } from '@/core/hub/client/settings';
import { inTime } from '@/lib/in-time';
import { quietly } from '@/lib/quietly';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

/** With the phone's cookie store, unless a call says otherwise. */
export const openCalls = (hub: string) => hubClient(hub + API_BASE_PATH);

/** Asks the hub. If it gives no answer of its own, the session counts as going on. */
export async function sessionIsOver(hub: string, token: string): Promise<boolean> {
  const call = openCalls(hub).GET('/me', { headers: sessionHeaders(token), credentials: 'omit' });
  return inTime(unwrap(call)).then(() => false, isSessionOver);
}

/** Sessions that have ended on this phone, until the hub has heard of it. Before that, it goes on pushing to the phone. */
type Ended = { hub: string; token: string };

const loadUnheard = async (): Promise<Ended[]> => JSON.parse((await readSecret(FAREWELLS_KEY)) ?? '[]');

const editUnheard = (change: (unheard: Ended[]) => Ended[]) =>
  quietly('keep the end of a session', () =>
    inLine('farewells', async () => {
      const unheard = change(await loadUnheard());
      if (unheard.length === 0) await deleteSecret(FAREWELLS_KEY);
      else await writeSecret(FAREWELLS_KEY, JSON.stringify(unheard));
    }),
  );

/** Ends a session at the hub, after its `last` calls. Never fails: what the hub does not hear now, it hears later. */
export async function endSession(hub: string, token: string, last = Promise.resolve()) {
  const ended = { hub, token };
  await Promise.all([editUnheard((unheard) => [...unheard, ended]), last.then(() => tell(ended))]);
}

async function tell({ hub, token }: Ended) {
  const call = openCalls(hub).POST('/auth/logout', { headers: sessionHeaders(token), credentials: 'omit' });
  const heard = await inTime(unwrap(call)).then(() => true, isSessionOver);
  if (heard) await editUnheard((unheard) => unheard.filter((other) => other.token !== token));
}

/** Call it when the app starts, and when there is a network again. */
export const sendFarewells = () =>
  quietly('end sessions at the hub', async () => Promise.all((await loadUnheard()).map(tell)));
