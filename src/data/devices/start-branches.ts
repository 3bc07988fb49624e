// What a device knows of the branches that a new session could start from or go on with.
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

export interface DeviceBranches {
  repository_id: string;
  /** The repository has a checkout on the device. */
  found: boolean;
  changed?: number;
  local: string[];
  /** The branches on origin. */
  remote: string[];
  /** What is checked out there; "HEAD" when that is no branch. */
  current?: string;
  /** For each branch that a worktree has checked out, the folder of that worktree. */
  worktrees?: Record<string, string>;
  base?: string | null;
  default?: string | null;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /machines/{id}/start-branches': {
      query: { project_id: string; repository_id?: string };
      answer: { repositories: DeviceBranches[] };
    };
  }
}

/** An empty `repository` stands for all of the project's. */
export const startBranchesQuery = (id: string, project: string, repository: string) =>
  queryOptions({
    queryKey: ['start-branches', id, project, repository],
    queryFn: async () => {
      const params = { path: { id }, query: { project_id: project, repository_id: repository || undefined } };
      return (await unwrap(api.GET('/machines/{id}/start-branches', { params }))).repositories;
    },
    retry: false,
  });
