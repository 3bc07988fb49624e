// The app without its screens, for a unit test that starts and kills it: it restores the sign-in, follows the live socket
// and keeps the queues going. What a person can do with it are functions.
import { QueryClientProvider, useQuery, useQueryClient } from '@tanstack/react-query';
import { render } from '@testing-library/react-native/pure';
import { useEffect } from 'react';

import { addAccount, enter, keepSignIn, noteShown, signOutHere, switchAccount } from '@/core/hub/account/accounts';
import { restoreSignIn } from '@/core/hub/account/restore-sign-in';
import { api, onSessionEnded, unwrap } from '@/core/hub/client/api';
import { connection, installHubMiddleware, useConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';
import { createQueryClient, startAfresh } from '@/core/hub/query-client';
import { QueueDrain } from '@/core/hub/queue/queue-drain';
import { steerQueued } from '@/core/hub/queue/send-queued';
import { queueOf, threadQueue } from '@/core/hub/queue/thread-queue';
import { nextToSend } from '@/core/session/send-queue';

import { followLive } from './live-socket';

export async function startApp() {
  installHubMiddleware();
  const client = createQueryClient();
  onSessionEnded(() => void signOutHere(client, false));
  await restoreSignIn();
  const { unmount } = render(
    <QueryClientProvider client={client}>
      <Root />
    </QueryClientProvider>,
  );
  return {
    token: () => connection().token,
    /** Who is signed in, once the hub has said so. */
    me: () => client.getQueryData(meQuery.queryKey)?.person_id,
    async signIn(token: string) {
      await enter(DEFAULT_HUB, token);
      await keepSignIn();
    },
    signOut: (tellHub: boolean) => signOutHere(client, tellHub),
    addAccount: () => addAccount(client),
    switchAccount: (person: string) => switchAccount(client, person),
    async switchCompany(id: string) {
      await unwrap(api.POST('/companies/{id}/switch', { params: { path: { id } } }));
      startAfresh(client);
    },
    queue: (session: string, text: string) => threadQueue(client, session).add(text),
    async steerNext(session: string) {
      const next = nextToSend(queueOf(client, session));
      if (next) await steerQueued(client, session, next.id);
    },
    close() {
      unmount();
      client.clear();
    },
  };
}

const Root = () => (useConnection().token === null ? null : <SignedIn />);

function SignedIn() {
  const client = useQueryClient();
  const shown = useConnection();
  const { data: me } = useQuery(meQuery);
  useEffect(() => followLive(client), [client, shown]);
  useEffect(() => {
    if (me) void noteShown(me, shown);
  }, [me, shown]);
  return <QueueDrain />;
}
