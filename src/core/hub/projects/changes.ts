import { lasting, newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

import { projectsQuery } from './queries';
import type { NewProject } from './records';

export interface Membership {
  projectId: string;
  userId: string;
}

export const pathOf = ({ projectId, userId }: Membership) => ({ params: { path: { id: projectId, user_id: userId } } });
export const membersOf = ({ projectId }: Membership) => [queryKeys.projects, queryKeys.projectMembers(projectId)];

export const projectArrival = lasting('project', (client, key: string) =>
  newIn(client, projectsQuery, (project) => project.key === key),
);

export const useCreateProject = () =>
  useChange({
    send: (body: NewProject) => api.POST('/projects', { body }),
    arrival: (client, { key }) => projectArrival(client, key),
    failure: 'Project not made',
    refresh: [queryKeys.projects],
  });

export const useRemoveProjectMember = () =>
  useChange({
    send: (who: Membership) => api.DELETE('/projects/{id}/members/{user_id}', pathOf(who)),
    refresh: membersOf,
    wait: false,
  });
