import { api } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { useChange } from '@/core/hub/use-change';

import type { MySettings } from './records';

/** Called without `current_password` by a person who has none yet. */
export const useChangePassword = () =>
  useChange({
    send: (body: { current_password?: string; new_password: string }) => api.PUT('/me/password', { body }),
    refresh: [queryKeys.me],
    secret: true,
  });

export const useUpdateMySettings = () =>
  useChange({ send: (body: Partial<MySettings>) => api.PATCH('/me/settings', { body }), refresh: [queryKeys.me] });
