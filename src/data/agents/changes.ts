import { newAmong } from '@/core/hub/changes/arrival';
import type { Sending } from '@/core/hub/changes/use-change';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

import { customAgentHeartbeatQuery, customAgentKeys } from './queries';

/** A change of an agent also reads the members again, as agents are members. */
export const useAgentChange = <Answer, Call = void>(sending: Sending<Answer, Call>) =>
  useChange({ ...sending, refresh: [customAgentKeys.all, queryKeys.members] });

export const usePauseCustomAgent = (id: string) =>
  useAgentChange({
    send: (paused: boolean) => api.PUT('/custom-agents/{id}/pause', { ...pathOf(id), body: { paused } }),
  });

/** Wakes the agent now, as its next heartbeat would. */
export const useWakeCustomAgent = (id: string) =>
  useAgentChange({
    send: () => api.POST('/custom-agents/{id}/heartbeat/run', pathOf(id)),
    arrival: (client) =>
      newAmong(
        client,
        customAgentHeartbeatQuery(id),
        ({ runs }) => runs,
        ({ source }) => source === 'manual',
      ),
  });
