// The app without its screens, for a unit test that starts and kills it: it restores the sign-in, follows the live socket
// and keeps the queues going. What a person can do with it are functions.
import { QueryClientProvider, useQueryClient } from '@tanstack/react-query';
import { render, renderHook } from '@testing-library/react-native/pure';
import type { PropsWithChildren } from 'react';

import { ReturnedWords } from '@/common/drafts/returned-words';
import * as accounts from '@/core/hub/account/accounts';
import { keptSignInUnreadable, restoreSignIn } from '@/core/hub/account/restore-sign-in';
import { postOf } from '@/core/hub/changes/posts';
import { api, onSessionEnded } from '@/core/hub/client/api';
import { connection, installHubMiddleware, useConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';
import { createQueryClient } from '@/core/hub/query-client';
import { QueueDrain } from '@/core/hub/queue/queue-drain';
import { steerQueued } from '@/core/hub/queue/send-queued';
import { queueOf, threadQueue } from '@/core/hub/queue/thread-queue';
import { useSendThreadMessage } from '@/core/hub/threads/changes';
import { interruptThread } from '@/core/hub/threads/interrupt';
import { nextToSend } from '@/core/session/send-queue';
import { switchCompany } from '@/data/companies/switch-company';
import { LiveBridge, useLiveSocket } from '@/shell/live/live-bridge';

export async function startApp() {
  installHubMiddleware();
  const client = createQueryClient();
  onSessionEnded((token) => void accounts.leaveEnded(client, token));
  await restoreSignIn(client);
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { unmount } = render(<Root />, { wrapper });
  return {
    token: () => connection().token,
    /** Who is signed in, once the hub has said so. */
    me: () => client.getQueryData(meQuery.queryKey)?.person_id,
    company: () => client.getQueryData(meQuery.queryKey)?.workspace.id,
    signInUnreadable: keptSignInUnreadable,
    /** Whether the next start finds the shown sign-in. */
    signInKept: accounts.signInKept,
    async signIn(token: string) {
      await accounts.enter(DEFAULT_HUB, token);
      await accounts.keepSignIn();
    },
    async signInBeside(token: string) {
      await accounts.enterBeside(client, DEFAULT_HUB, token);
      await accounts.keepSignIn();
    },
    signOut: () => accounts.signOutHere(client),
    signOutEverywhere: () => accounts.signOutEverywhere(client),
    addAccount: () => accounts.addAccount(client),
    cancelAdding: () => accounts.cancelAdding(client),
    switchAccount: (person: string) => accounts.switchAccount(client, person),
    /** Any call of a screen. */
    ask: (headers: Record<string, string>) => api.GET('/members', { headers }),
    switchCompany: (id: string) => switchCompany(client, id),
    queue: (session: string, text: string) => threadQueue(client, session).add(text),
    /** Sends a message past the queue. Fails once it is known that the message has not arrived. */
    async send(session: string, text: string) {
      const composer = renderHook(() => useSendThreadMessage(session), { wrapper });
      try {
        await composer.result.current.mutateAsync({ text });
      } catch (error) {
        // The box drops its words when they have reached the hub, so nobody can press again.
        if (!(await postOf(error)?.outcome)) throw error;
      } finally {
        composer.unmount();
      }
    },
    stop: (session: string) => interruptThread(client, session),
    /** The key that the list of a stopped queue offers. */
    goOn: (session: string) => threadQueue(client, session).resume(),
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

function Root() {
  useLiveSocket(useQueryClient());
  return useConnection().token === null ? null : (
    <>
      <LiveBridge />
      <ReturnedWords />
      <QueueDrain />
    </>
  );
}
