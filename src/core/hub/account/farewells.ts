// Sessions that have ended on this phone, until the hub has heard of it. Before that, it goes on pushing to the phone.
import { unwrap } from '@/core/hub/client/api';
import { isSessionOver } from '@/core/hub/client/api-error';
import { sessionHeaders } from '@/core/hub/client/connection';
import { inLine } from '@/core/hub/client/in-order';
import { FAREWELLS_KEY } from '@/core/hub/client/settings';
import { inTime } from '@/lib/in-time';
import { quietly } from '@/lib/quietly';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

import { openCalls } from './open-calls';

interface Ended {
  hub: string;
  token: string;
}

const load = async (): Promise<Ended[]> => JSON.parse((await readSecret(FAREWELLS_KEY)) ?? '[]');

const edit = (change: (unheard: Ended[]) => Ended[]) =>
  quietly('keep the end of a session', () =>
    inLine('farewells', async () => {
      const unheard = change(await load());
      if (unheard.length === 0) await deleteSecret(FAREWELLS_KEY);
      else await writeSecret(FAREWELLS_KEY, JSON.stringify(unheard));
    }),
  );

/** Ends a session at the hub. Never fails: without a network the hub hears of it later. */
export async function endSession(hub: string, token: string) {
  await edit((unheard) => [...unheard, { hub, token }]);
  await tell({ hub, token });
}

async function tell({ hub, token }: Ended) {
  const call = openCalls(hub).POST('/auth/logout', { headers: sessionHeaders(token), credentials: 'omit' });
  const heard = await inTime(unwrap(call)).then(() => true, isSessionOver);
  if (heard) await edit((unheard) => unheard.filter((other) => other.token !== token));
}

/** Call it when the app starts, and when there is a network again. */
export const sendFarewells = () =>
  quietly('end sessions at the hub', async () => Promise.all((await load()).map(tell)));
