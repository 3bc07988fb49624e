import type { QueryClient } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { clearSessionData } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';
import type { CodeRequest } from '../records';
import type { NewPassword } from './records';

/** Whoever signs in starts with an empty cache. */
const startAnew = (_answer: unknown, _call: unknown, client: QueryClient) => clearSessionData(client);

export const useVerifyEmailLink = () =>
  useChange({
    send: (token: string) => api.POST('/auth/email/verify', { body: { token } }),
    arrival: 'A token works once.',
    onSuccess: startAnew,
  });

export const useSignInWithPassword = () =>
  useChange({
    send: (body: { email: string; password: string }) => api.POST('/auth/password', { body }),
    arrival: 'Signing in twice only starts another session.',
    onSuccess: startAnew,
  });

export const useRequestPasswordReset = () =>
  useChange({
    send: (email: string) => api.POST('/auth/password/reset', { body: { email } }),
    arrival: 'Asking again sends another mail.',
  });

export const useCompletePasswordReset = () =>
  useChange({
    send: (body: NewPassword) => api.POST('/auth/password/reset/complete', { body }),
    arrival: 'A token works once.',
    onSuccess: startAnew,
  });

/** Takes on the Google account that somebody has just signed in with. */
export const useConfirmGoogleLink = () =>
  useChange({
    send: () => api.POST('/auth/google/link/confirm'),
    arrival: 'What is linked stays linked.',
    refresh: [queryKeys.me],
  });

/** Asks by e-mail whether the Google account may be taken on. */
export const useMailGoogleLink = () =>
  useChange({ send: () => api.POST('/auth/google/link/mail'), arrival: 'Asking again sends another mail.' });

export const useVerifyGoogleLink = () =>
  useChange({
    send: (token: string) => api.POST('/auth/google/link/verify', { body: { token } }),
    arrival: 'A token works once.',
    onSuccess: startAnew,
  });

export const useUnlinkGoogle = () =>
  useChange({ send: () => api.DELETE('/me/identities/google'), refresh: [queryKeys.me] });

export const useCreateDesktopCode = () =>
  useChange({
    send: (body: CodeRequest) => api.POST('/auth/desktop/code', { body }),
    arrival: 'A code that nobody got is never used.',
  });

export const useLogout = () => useChange({ send: () => api.POST('/auth/logout'), arrival: 'A session ends once.' });
