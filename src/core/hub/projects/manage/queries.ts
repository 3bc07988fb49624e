import { queryOptions } from '@tanstack/react-query';

import { queryKeys } from '@/core/hub/query-keys';
import { fetchMembers } from '../queries';

export const projectMemberRolesQuery = (id: string) =>
  queryOptions({
    queryKey: [...queryKeys.projectMembers(id), 'roles'],
    queryFn: async () => {
      const { roles = [] } = await fetchMembers(id);
      return new Map(roles.map(({ user_id = '', role }) => [user_id, role]));
    },
  });
