// Signing in and out as a web page does, where the browser keeps the session. The phone signs in with `signIn`.

import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';

export const useRequestEmailLink = () =>
  useChange({
    send: (email: string) => api.POST('/auth/email', { body: { email } }),
    arrival: 'Asking again sends another mail.',
  });
