import { newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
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
  useChange({
    send: ({ userId, role }: { userId: string; role: CompanyRole }) => changeMember(userId, { role }),
    refresh: [queryKeys.members, queryKeys.me],
  });

export const useSetLeads = () =>
  useChange({
    send: ({ userId, leads }: { userId: string; leads: boolean }) => changeMember(userId, { leads }),
    refresh: [queryKeys.members],
  });

export const useDeactivateMember = () =>
  useChange({
    send: (userId: string) => api.DELETE('/members/{user_id}', { params: { path: { user_id: userId } } }),
    refresh: [queryKeys.members],
  });

export const useCreateInvite = () =>
  useChange({
    send: (body: Omit<Invite, 'id'>) => api.POST('/invites', { body }),
    arrival: (client, { email }) => newIn(client, invitesQuery, (invite) => invite.email === email),
    refresh: [queryKeys.invites],
  });

export const useRevokeInvite = () =>
  useChange({
    send: (id: string) => api.DELETE('/invites/{id}', pathOf(id)),
    refresh: [queryKeys.invites],
  });

export const useCreateToken = () =>
  useChange({
    send: (body: { name: string }) => api.POST('/tokens', { body }),
    arrival: 'The secret comes with the answer alone.',
    refresh: [queryKeys.tokens],
  });

export const useRevokeToken = () =>
  useChange({
    send: (id: string) => api.DELETE('/tokens/{id}', pathOf(id)),
    refresh: [queryKeys.tokens],
  });

export const useSendTestEmail = () =>
  useChange({ send: () => api.POST('/settings/mail/test'), arrival: 'Asking again sends another mail.' });
