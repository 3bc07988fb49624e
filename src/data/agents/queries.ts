/*
 * Builds the keys and read queries for a company's custom agents. Each query pairs a key from one
 * table with one GET call, so a screen that reads and a change that refreshes can name the same
 * cache entry. Lists also name the field of the answer that holds their rows. The agent list,
 * devices, work and heartbeat repeat every 30 seconds; one agent and its memories are given no
 * interval here.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

const AGENTS = 'custom-agents';

/**
 * TanStack Query matches keys by prefix, so `all` covers every other key in this table.
 */
export const customAgentKeys = {
  all: [AGENTS],
  list: [AGENTS, 'list'],
  retired: [AGENTS, 'retired'],
  subscriptions: [AGENTS, 'subscriptions'],
  // The word before the id keeps an agent's entries apart from each other and from `list`.
  one: (id: string) => [AGENTS, 'one', id],
  devices: (id: string) => [AGENTS, 'devices', id],
  work: (id: string) => [AGENTS, 'work', id],
  heartbeat: (id: string) => [AGENTS, 'heartbeat', id],
  memories: (id: string) => [AGENTS, 'memories', id],
  chats: (id: string) => [AGENTS, 'chats', id],
} as const;

/** No live message tells what agents do, so these reads are repeated. */
export const AGENT_POLL_MS = 30_000;

export const customAgentsQuery = hubListQuery(customAgentKeys.list, 'agents', () => api.GET('/custom-agents'), {
  refetchInterval: AGENT_POLL_MS,
});

/** Fails with the status 404 when the agent is not in the person's company. */
export const customAgentQuery = (id: string) =>
  hubQuery(customAgentKeys.one(id), () => api.GET('/custom-agents/{id}', pathOf(id)));

/** The company's devices that can run the agent. */
export const customAgentDevicesQuery = (id: string) =>
  hubListQuery(customAgentKeys.devices(id), 'devices', () => api.GET('/custom-agents/{id}/devices', pathOf(id)), {
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentWorkQuery = (id: string) =>
  hubQuery(customAgentKeys.work(id), () => api.GET('/custom-agents/{id}/work', pathOf(id)), {
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentHeartbeatQuery = (id: string) =>
  hubQuery(customAgentKeys.heartbeat(id), () => api.GET('/custom-agents/{id}/heartbeat', pathOf(id)), {
    refetchInterval: AGENT_POLL_MS,
  });

export const customAgentMemoriesQuery = (id: string) =>
  hubListQuery(customAgentKeys.memories(id), 'memories', () => api.GET('/custom-agents/{id}/memories', pathOf(id)));
