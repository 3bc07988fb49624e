import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { showToast } from '@/ui/components/feedback/toasts';

import { companyKeys } from './queries';

// Both changes settle the company's name, and then the notice that offers them disappears. So the toasts are shown from
// here, not from the notice.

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
