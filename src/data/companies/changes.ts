import type { QueryClient } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { startAfresh } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';
import { showToast } from '@/ui/components/toasts';

import { companyKeys } from './queries';

// Both settle the name, and with that the notice that offers them leaves the screen: the toasts must come from here.

export const useRenameCompany = (onRenamed: () => void) =>
  useChange({
    send: ({ id, name }: { id: string; name: string }) =>
      api.PATCH('/companies/{id}', { ...pathOf(id), body: { name } }),
    onSuccess: (_answer, { name }) => {
      showToast(`Renamed to ${name}`, 'success');
      onRenamed();
    },
    refresh: [companyKeys.list, queryKeys.me],
  });

export const useKeepCompanyName = () =>
  useChange({
    send: (id: string) => api.POST('/companies/{id}/keep-name', pathOf(id)),
    onSuccess: () => showToast('Company name kept', 'success'),
    refresh: [queryKeys.me],
  });

// No screen makes the changes that follow yet.

export const useCreateCompany = () =>
  useChange({
    send: (name: string) => api.POST('/companies', { body: { name } }),
    // The hub takes the person into the new company.
    onSuccess: (_answer, _name, client) => startAfresh(client),
  });

export const useAcceptInvitation = () =>
  useChange({
    send: (id: string) => api.POST('/company-invitations/{id}/accept', pathOf(id)),
    onSuccess: (_answer, _id, client) => startAfresh(client),
  });

interface Leaving {
  id: string;
  /** The person is in it now, and goes on in another one. */
  current: boolean;
}

const afterLeaving = {
  onSuccess: (_answer: void, { current }: Leaving, client: QueryClient) => current && startAfresh(client),
  refresh: ({ current }: Leaving) => (current ? [] : [companyKeys.list]),
};

export const useLeaveCompany = () =>
  useChange({ send: ({ id }: Leaving) => api.POST('/companies/{id}/leave', pathOf(id)), ...afterLeaving });

/** `confirm` is what the person typed to say that they mean it. */
export const useDeleteCompany = () =>
  useChange({
    send: ({ id, confirm }: Leaving & { confirm: string }) =>
      api.DELETE('/companies/{id}', { params: { path: { id }, query: { confirm } } }),
    ...afterLeaving,
  });

export const useTransferCompany = () =>
  useChange({
    send: ({ id, userId, confirm }: { id: string; userId: string; confirm: string }) =>
      api.POST('/companies/{id}/transfer', { ...pathOf(id), body: { user_id: userId, confirm } }),
    // Everything: the person's own role has changed.
    refresh: [[]],
  });
