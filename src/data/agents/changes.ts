import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import type { Sending } from '@/core/hub/use-change';
import { useChange } from '@/core/hub/use-change';

import { runArrival } from './arrivals';
import { customAgentKeys } from './queries';

/** Agents are members as well. */
export const useAgentChange = <Answer, Call = void>(sending: Sending<Answer, Call>) =>
  useChange({ ...sending, refresh: [customAgentKeys.all, queryKeys.members] });

export const usePauseCustomAgent = (id: string) =>
  useAgentChange({
    send: (paused: boolean) => api.PUT('/custom-agents/{id}/pause', { ...pathOf(id), body: { paused } }),
  });

/** Does now what its next heartbeat would do. */
export const useWakeCustomAgent = (id: string) =>
  useAgentChange({
    send: () => api.POST('/custom-agents/{id}/heartbeat/run', pathOf(id)),
    arrival: (client) => runArrival(client, id),
  });
