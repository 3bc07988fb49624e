import { queryOptions } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';

import type { ApprovalDecision } from './records';

const pathOf = (code: string) => ({ params: { path: { code } } });

/** Asked once: the answer says who waits now, and nothing about it changes. */
export const phoneApprovalQuery = (code: string) =>
  queryOptions({
    queryKey: ['phone-approval', code],
    queryFn: () => unwrap(api.GET('/me/phone-approvals/{code}', pathOf(code))),
    retry: false,
    staleTime: Infinity,
    // An answer that was refused would otherwise be asked for again whenever the network or the app comes back.
    refetchOnReconnect: false,
    refetchOnWindowFocus: false,
  });

export const useDecideApproval = (code: string) =>
  useChange({
    send: (body: ApprovalDecision) => api.POST('/me/phone-approvals/{code}', { ...pathOf(code), body, ...SENT_SURELY }),
    arrival: 'It is decided once.',
    failure: 'Sign-in not answered',
  });
