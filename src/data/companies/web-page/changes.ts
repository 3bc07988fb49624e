// Making, joining and leaving companies, as the platform's web page does it. The phone switches with `switchCompany`.

import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { companyKeys } from '@/data/companies/queries';

export const SWITCHED_HOME = '/sessions';
export const NEW_COMPANY_HOME = '/start';

/** Loads the page afresh, so that nothing of the former company stays. */
export const openCompany = (path: string) => window.location.assign(path);

export const useSwitchCompany = () =>
  useChange({
    send: ({ id }: { id: string; path?: string }) => api.POST('/companies/{id}/switch', pathOf(id)),
    arrival: 'It sets which company is shown.',
    onSuccess: (_answer, { path = SWITCHED_HOME }) => openCompany(path),
  });

export const useCreateCompany = () =>
  useChange({
    send: (name: string) => api.POST('/companies', { body: { name } }),
    arrival: 'No screen does it yet.',
    // The hub takes the person into the new company.
    onSuccess: () => openCompany(NEW_COMPANY_HOME),
  });

export const useAcceptInvitation = () =>
  useChange({
    send: (id: string) => api.POST('/company-invitations/{id}/accept', pathOf(id)),
    arrival: 'An invitation is accepted once.',
    onSuccess: () => openCompany(SWITCHED_HOME),
  });

interface Leaving {
  id: string;
  /** The person is in it now, and goes on in another one. */
  current: boolean;
}

const afterLeaving = {
  onSuccess: (_answer: void, { current }: Leaving) => current && openCompany(SWITCHED_HOME),
  refresh: ({ current }: Leaving) => (current ? [] : [companyKeys.list]),
};

export const useLeaveCompany = () =>
  useChange({
    send: ({ id }: Leaving) => api.POST('/companies/{id}/leave', pathOf(id)),
    arrival: 'One leaves once.',
    ...afterLeaving,
  });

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
    arrival: 'A company has one owner.',
    // Everything: the person's own role has changed.
    refresh: [[]],
  });
