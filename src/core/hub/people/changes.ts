import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { isRefusal } from '@/core/hub/client/api-error';
import { queryKeys } from '@/core/hub/query-keys';

import type { MySettings } from './records';

interface NewPassword {
  /** Missing for a person who has none yet. */
  current_password?: string;
  new_password: string;
}

const setPassword = (body: NewPassword) => unwrap(api.PUT('/me/password', { body }));

async function changePassword(body: NewPassword) {
  try {
    await setPassword(body);
  } catch (refusal) {
    if (!isRefusal(refusal)) throw refusal;
    // An earlier try may have worked although its answer was lost. Then the new password is the current one by now.
    await setPassword({ ...body, current_password: body.new_password }).catch(() => {
      throw refusal;
    });
  }
}

export const useChangePassword = () => useChange({ run: changePassword, refresh: [queryKeys.me], secret: true });

export const useUpdateMySettings = () =>
  useChange({ send: (body: Partial<MySettings>) => api.PATCH('/me/settings', { body }), refresh: [queryKeys.me] });
