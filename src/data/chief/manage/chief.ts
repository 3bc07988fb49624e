// Who is the Chief of a project, and what Chiefs ask leave for. No screen of the app looks after that yet.
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { AGENT_POLL_MS, customAgentKeys } from '@/data/agents/queries';

import { chiefKeys } from '../queries';

/**
 * Adds these calls to the types of the hub client, so that paths, bodies and answers below are
 * checked. It is merged into the existing interface and does nothing at run time.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/chief': { answer: unknown };
    'PUT /projects/{id}/chief': { body: object };
    'DELETE /projects/{id}/chief': { answer: void };
    'GET /custom-agents/{id}/chief-projects': { answer: { chiefs: object[] } };
    'GET /chief-requests': { query: { project_id?: string; status?: string }; answer: { requests: object[] } };
    'POST /chief-requests/{id}/decide': { body: { approve: boolean } };
  }
}

/**
 * The answer is typed as unknown, so whoever reads it has to narrow it first.
 */
export const projectChiefQuery = (project: string) =>
  hubQuery(chiefKeys.project(project), () => api.GET('/projects/{id}/chief', pathOf(project)), {
    refetchInterval: AGENT_POLL_MS,
  });

/** The projects whose Chief the agent is. */
export const agentChiefProjectsQuery = (agent: string) =>
  hubListQuery(
    chiefKeys.agentProjects(agent),
    'chiefs',
    () => api.GET('/custom-agents/{id}/chief-projects', pathOf(agent)),
    { refetchInterval: AGENT_POLL_MS },
  );

/**
 * Project and status are both part of the key, so each filter has its own cache entry: ('p',
 * 'done') is kept under project-chief, requests, p, done.
 */
export const chiefRequestsQuery = (project?: string, status?: string) =>
  hubListQuery(
    chiefKeys.requests(project, status),
    'requests',
    () => api.GET('/chief-requests', { params: { query: { project_id: project, status } } }),
    { refetchInterval: AGENT_POLL_MS },
  );

/**
 * Keys match by their beginning. The first one therefore covers every key built in `chiefKeys`,
 * chats and lanes included.
 */
const chiefChanged = [chiefKeys.all, customAgentKeys.all];

/**
 * Expects the agent in the body, as in { agent_id: 'a' }, and marks the agents' data stale along
 * with the Chiefs'.
 */
export const useSetProjectChief = (project: string) =>
  useManagedChange(chiefChanged, (body: object) => api.PUT('/projects/{id}/chief', { ...pathOf(project), body }));

/**
 * Takes no argument: the project in the path says it all.
 */
export const useRemoveProjectChief = (project: string) =>
  useManagedChange(chiefChanged, () => api.DELETE('/projects/{id}/chief', pathOf(project)));

/**
 * The id goes into the path and only `approve` into the body, so one hook serves all requests of a
 * list. The agents' data is not marked stale.
 */
export const useDecideChiefRequest = () =>
  useManagedChange([chiefKeys.all], ({ id, approve }: { id: string; approve: boolean }) =>
    api.POST('/chief-requests/{id}/decide', { ...pathOf(id), body: { approve } }),
  );
