import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import type { Membership } from '../changes';
import { membersOf, pathOf } from '../changes';
import type { ProjectChange } from './records';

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
