// What a device knows of the branches that a new session could start from or go on with.
import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';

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
  hubListQuery(
    ['start-branches', id, project, repository],
    'repositories',
    () =>
      api.GET('/machines/{id}/start-branches', {
        params: { path: { id }, query: { project_id: project, repository_id: repository || undefined } },
      }),
    { retry: false },
  );
