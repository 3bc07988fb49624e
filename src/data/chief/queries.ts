import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { isRefusal } from '@/core/hub/client/api-error';
import { pathOf } from '@/core/hub/client/path-of';
import { AGENT_POLL_MS } from '@/data/agents/queries';

const CHIEF = 'project-chief';

export const chiefKeys = {
  all: [CHIEF],
  project: (id: string) => [CHIEF, 'project', id],
  agentProjects: (agent: string) => [CHIEF, 'agent', agent],
  chat: (project: string) => [CHIEF, 'chat', project],
  work: (project: string) => [CHIEF, 'work', project],
  requests: (project = '', status = 'pending') => [CHIEF, 'requests', project, status],
} as const;

/** Where most projects have no Chief, ask without `retry`. */
export const projectChiefChatQuery = (project: string) =>
  hubQuery(chiefKeys.chat(project), () => api.GET('/projects/{id}/chief/chat', pathOf(project)), {
    refetchInterval: AGENT_POLL_MS,
    // Most projects have no Chief. That is an answer too, and stays as fresh as any other.
    retryOnMount: ({ state }) => !isRefusal(state.error) || Date.now() - state.errorUpdatedAt > AGENT_POLL_MS,
  });

export const projectChiefWorkQuery = (project: string) =>
  hubQuery(chiefKeys.work(project), () => api.GET('/projects/{id}/chief/work', pathOf(project)), {
    refetchInterval: AGENT_POLL_MS,
  });
