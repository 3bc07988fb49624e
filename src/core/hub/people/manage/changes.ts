import { newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';
import type { CompanyRole } from '../records';
import { invitesQuery } from './queries';
import type { Invite, MemberChange } from './records';

export const useSetMyName = () =>
  useChange({
    send: (name: string) => api.PUT('/me/name', { body: { name } }),
    refresh: [queryKeys.me, queryKeys.members],
    wait: false,
  });

const changeMember = (userId: string, body: MemberChange) =>
  api.PATCH('/members/{user_id}', { params: { path: { user_id: userId } }, body });

export const useUpdateMemberRole = () =>
  useManagedChange([queryKeys.members, queryKeys.me], ({ userId, role }: { userId: string; role: CompanyRole }) =>
    changeMember(userId, { role }),
  );

export const useSetLeads = () =>
  useManagedChange([queryKeys.members], ({ userId, leads }: { userId: string; leads: boolean }) =>
    changeMember(userId, { leads }),
  );

export const useDeactivateMember = () =>
  useManagedChange([queryKeys.members], (userId: string) =>
    api.DELETE('/members/{user_id}', { params: { path: { user_id: userId } } }),
  );

export const useCreateInvite = () =>
  useChange({
    send: (body: Omit<Invite, 'id'>) => api.POST('/invites', { body }),
    arrival: (client, { email }) => newIn(client, invitesQuery, (invite) => invite.email === email),
    refresh: [queryKeys.invites],
  });

export const useRevokeInvite = () =>
  useManagedChange([queryKeys.invites], (id: string) => api.DELETE('/invites/{id}', pathOf(id)));

export const useCreateToken = () =>
  useChange({
    send: (body: { name: string }) => api.POST('/tokens', { body }),
    arrival: 'The secret comes with the answer alone.',
    refresh: [queryKeys.tokens],
  });

export const useRevokeToken = () =>
  useManagedChange([queryKeys.tokens], (id: string) => api.DELETE('/tokens/{id}', pathOf(id)));

export const useSendTestEmail = () =>
  useChange({ send: () => api.POST('/settings/mail/test'), arrival: 'Asking again sends another mail.' });
