import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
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
    arrival: 'It only settles a question.',
    onSuccess: () => showToast('Company name kept', 'success'),
    refresh: [queryKeys.me],
  });
