// Changes of roles and of what members hold. No screen makes them yet.
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';

import { accessKeys } from '../queries';
import type { AccessScope } from '../records';
import type { RoleChoice } from './roles';

/**
 * The hooks below all send through here, so they share one list of query keys that a change makes
 * stale. A query that shows access under another key has to be added to it.
 */
const useAccessChange = <Answer, Call>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([accessKeys.all, queryKeys.members, queryKeys.me, ['project-members']], send);

export const useCreateRole = () => useAccessChange((body: object) => api.POST('/roles', { body }));

export const useUpdateRole = () =>
  useAccessChange(({ id, body }: { id: string; body: object }) =>
    api.PATCH('/roles/{role_id}', { params: { path: { role_id: id } }, body }),
  );

export const useDeleteRole = () =>
  useAccessChange((id: string) => api.DELETE('/roles/{role_id}', { params: { path: { role_id: id } } }));

/**
 * Whom a change is for, and where it holds.
 */
interface MemberAt {
  userId: string;
  scope: AccessScope;
}

const memberPath = ({ userId }: MemberAt) => ({ path: { user_id: userId } });
const placeOf = ({ scope: { level, id } }: MemberAt) => ({ level, scope_id: id });

/**
 * With the role "r" in project "relay", the body is level "project", scope_id "relay" and role_id
 * "r". An empty choice, which stands for inherit, sends the place alone.
 */
export const useSetMemberRole = () =>
  useAccessChange((call: MemberAt & { choice: RoleChoice }) =>
    api.PUT('/members/{user_id}/grants', { params: memberPath(call), body: { ...placeOf(call), ...call.choice } }),
  );

/**
 * Permission and effect are taken out by name; what is left has the user and the scope that both
 * helpers need.
 */
export const useSetMemberOverride = () =>
  useAccessChange(({ permission, effect, ...call }: MemberAt & { permission: string; effect: string }) =>
    api.PUT('/members/{user_id}/overrides', {
      params: memberPath(call),
      body: { permission, effect, ...placeOf(call) },
    }),
  );
