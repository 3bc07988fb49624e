import { useMutation } from '@tanstack/react-query';

import type { CallResult } from '@/core/hub/client/api';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { refreshKeys } from '@/core/hub/use-change';

import { vaultKeys } from './queries';

interface Reveal {
  id: string;
  reason?: string;
}

/** The cache forgets the answer as soon as the caller has `reset` the mutation, or has gone. */
const useReveal = <Answer>(send: (call: Reveal) => Promise<CallResult<Answer>>) =>
  useMutation({
    mutationFn: (call: Reveal) => unwrap(send(call)),
    gcTime: 0,
    onSuccess: (_answer, _call, _marks, { client }) => void refreshKeys(client, [vaultKeys.accessLogs]),
  });

export const useRevealVaultSecret = () =>
  useReveal(({ id, reason }) => api.POST('/vault/secrets/{id}/reveal', { ...pathOf(id), body: { reason } }));

export const useRevealVaultPassword = () =>
  useReveal(({ id, reason }) => api.POST('/vault/passwords/{id}/reveal', { ...pathOf(id), body: { reason } }));
