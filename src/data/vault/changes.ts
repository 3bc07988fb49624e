/*
 * Asks the hub for the value of one secret or password, by its id and with an optional reason.
 * Both hooks only supply the request; `useReveal` sets the same options for both, and names the
 * access logs as what to refresh.
 */
import { useChange } from '@/core/hub/changes/use-change';
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { vaultKeys } from './queries';

interface Reveal {
  id: string;
  reason?: string;
}

const useReveal = <Answer>(send: (call: Reveal) => Promise<CallResult<Answer>>) =>
  useChange({
    send,
    arrival: 'It changes nothing but the log of who has looked.',
    failure: null,
    refresh: [vaultKeys.accessLogs],
    wait: false,
    secret: true,
  });

export const useRevealVaultSecret = () =>
  useReveal(({ id, reason }) => api.POST('/vault/secrets/{id}/reveal', { ...pathOf(id), body: { reason } }));

export const useRevealVaultPassword = () =>
  useReveal(({ id, reason }) => api.POST('/vault/passwords/{id}/reveal', { ...pathOf(id), body: { reason } }));
