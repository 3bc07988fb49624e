import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';

import { customAgentKeys } from './queries';

/** Agents are members as well. */
export const agentChanged = [customAgentKeys.all, queryKeys.members];

export const useAgentChange = <Answer, Call = void>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useChange({ send, refresh: agentChanged });

export const usePauseCustomAgent = (id: string) =>
  useAgentChange((paused: boolean) => api.PUT('/custom-agents/{id}/pause', { ...pathOf(id), body: { paused } }));

/** Does now what its next heartbeat would do. */
export const useWakeCustomAgent = (id: string) =>
  useAgentChange(() => api.POST('/custom-agents/{id}/heartbeat/run', pathOf(id)));
