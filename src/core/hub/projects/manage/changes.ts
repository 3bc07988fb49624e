import { api } from '@/core/hub/client/api';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';
import type { Membership } from '../changes';
import { membersOf, pathOf } from '../changes';
import type { ProjectChange } from './records';

export const useUpdateProject = () =>
  useManagedChange(
    ({ id }) => [queryKeys.projects, queryKeys.project(id)],
    ({ id, changes }: { id: string; changes: ProjectChange }) =>
      api.PATCH('/projects/{id}', { params: { path: { id } }, body: changes }),
  );

export const useAddProjectMember = () =>
  useManagedChange(membersOf, (who: Membership) => api.PUT('/projects/{id}/members/{user_id}', pathOf(who)));
