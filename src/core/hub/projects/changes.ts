import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { newIn } from '@/core/hub/post-once';
import { useChange } from '@/core/hub/use-change';

import { projectsQuery } from './queries';
import type { NewProject, ProjectChange } from './records';

interface Membership {
  projectId: string;
  userId: string;
}

const pathOf = ({ projectId, userId }: Membership) => ({ params: { path: { id: projectId, user_id: userId } } });
const membersOf = ({ projectId }: Membership) => [queryKeys.projects, queryKeys.projectMembers(projectId)];

export const useCreateProject = () =>
  useChange({
    send: (body: NewProject) => api.POST('/projects', { body }),
    arrival: (client, { key }) => newIn(client, projectsQuery, (project) => project.key === key),
    refresh: [queryKeys.projects],
  });

export const useUpdateProject = () =>
  useChange({
    send: ({ id, changes }: { id: string; changes: ProjectChange }) =>
      api.PATCH('/projects/{id}', { params: { path: { id } }, body: changes }),
    refresh: ({ id }) => [queryKeys.projects, queryKeys.project(id)],
  });

export const useAddProjectMember = () =>
  useChange({
    send: (who: Membership) => api.PUT('/projects/{id}/members/{user_id}', pathOf(who)),
    refresh: membersOf,
  });

export const useRemoveProjectMember = () =>
  useChange({
    send: (who: Membership) => api.DELETE('/projects/{id}/members/{user_id}', pathOf(who)),
    refresh: membersOf,
    wait: false,
  });
