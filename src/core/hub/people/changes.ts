import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { isRefusal } from '@/core/hub/client/api-error';
import { SENT_ONCE } from '@/core/hub/client/hub-client';
import { queryKeys } from '@/core/hub/query-keys';

import type { MySettings } from './records';

interface NewPassword {
  /** Missing for a person who has none yet. */
  current_password?: string;
  new_password: string;
}

const setPassword = (body: NewPassword) => unwrap(api.PUT('/me/password', { body, ...SENT_ONCE }));

/** The answer to a try was lost. If that try worked, its new password is the current one by now. */
let inDoubt = false;

async function changePassword(body: NewPassword) {
  await setPassword(body).catch((failure) => {
    inDoubt ||= !isRefusal(failure);
    if (!inDoubt) throw failure;
    return setPassword({ ...body, current_password: body.new_password }).catch(() => {
      throw failure;
    });
  });
  inDoubt = false;
}

export const useChangePassword = () => useChange({ run: changePassword, refresh: [queryKeys.me], secret: true });

export const useUpdateMySettings = () =>
  useChange({ send: (body: Partial<MySettings>) => api.PATCH('/me/settings', { body }), refresh: [queryKeys.me] });
