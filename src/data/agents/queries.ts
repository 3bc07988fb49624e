import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

const AGENTS = 'custom-agents';

export const customAgentKeys = {
  all: [AGENTS],
  list: [AGENTS, 'list'],
  retired: [AGENTS, 'retired'],
  subscriptions: [AGENTS, 'subscriptions'],
  one: (id: string) => [AGENTS, 'one', id],
  devices: (id: string) => [AGENTS, 'devices', id],
  work: (id: string) => [AGENTS, 'work', id],
  heartbeat: (id: string) => [AGENTS, 'heartbeat', id],
  memories: (id: string) => [AGENTS, 'memories', id],
  chats: (id: string) => [AGENTS, 'chats', id],
} as const;

/** No live message tells what agents do, so these reads are repeated. */
export const AGENT_POLL_MS = 30_000;

export const customAgentsQuery = queryOptions({
  queryKey: customAgentKeys.list,
  queryFn: async () => (await unwrap(api.GET('/custom-agents'))).agents,
  refetchInterval: AGENT_POLL_MS,
});

/** Fails with the status 404 when the agent is not in the person's company. */
export const customAgentQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.one(id),
    queryFn: () => unwrap(api.GET('/custom-agents/{id}', pathOf(id))),
  });

/** The company's devices that can run the agent. */
export const customAgentDevicesQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.devices(id),
    queryFn: async () => (await unwrap(api.GET('/custom-agents/{id}/devices', pathOf(id)))).devices,
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentWorkQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.work(id),
    queryFn: () => unwrap(api.GET('/custom-agents/{id}/work', pathOf(id))),
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentHeartbeatQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.heartbeat(id),
    queryFn: () => unwrap(api.GET('/custom-agents/{id}/heartbeat', pathOf(id))),
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentMemoriesQuery = (id: string) =>
  queryOptions({
    queryKey: customAgentKeys.memories(id),
    queryFn: async () => (await unwrap(api.GET('/custom-agents/{id}/memories', pathOf(id)))).memories,
  });
