// A phone in a unit test: the app's own data code, signed in to a hub of its own.
import { QueryClientProvider } from '@tanstack/react-query';
import type { PropsWithChildren } from 'react';
import { createElement } from 'react';

import { installHubMiddleware, setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import { createQueryClient } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';

import { createHub } from '../create-hub';
import { connectInProcess } from './in-process';

export function testPhone(personId = 'p-mara') {
  const hub = createHub();
  const { clearCookies } = connectInProcess(hub);
  installHubMiddleware();
  const client = createQueryClient();
  const session = hub.startSession(personId);
  setConnection({ hub: DEFAULT_HUB, token: session.token });
  // As after a start, the app knows who is shown. The record itself has not been read.
  client.setQueryData(queryKeys.me, { person_id: personId, workspace: { id: session.companyId } });
  client.removeQueries({ queryKey: queryKeys.me });
  afterAll(() => client.clear());
  /** For `render` and `renderHook`. */
  const wrapper = ({ children }: PropsWithChildren) => createElement(QueryClientProvider, { client }, children);
  return { hub, client, session, clearCookies, wrapper };
}
