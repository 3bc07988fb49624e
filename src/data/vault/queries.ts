/*
 * Builds the cache keys of the vault and the queries that read it. Keys run from the general to
 * the particular, so `all` is the beginning of each one, and the filter or search is part of the
 * key because the answer depends on it.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';

import type { VaultFilter } from './records';

export const vaultKeys = {
  all: ['vault'],
  status: ['vault', 'status'],
  secrets: (filter: VaultFilter = {}) => ['vault', 'secrets', filter],
  secret: (id: string) => ['vault', 'secret', id],
  passwords: (search = '') => ['vault', 'passwords', search],
  tokens: ['vault', 'tokens'],
  accessLogs: ['vault', 'access-log'],
  accessLog: (filter: object = {}) => ['vault', 'access-log', filter],
} as const;

export const vaultStatusQuery = hubQuery(vaultKeys.status, () => api.GET('/vault/status'));

export const vaultSecretsQuery = (filter: VaultFilter = {}) =>
  hubListQuery(vaultKeys.secrets(filter), 'secrets', () => api.GET('/vault/secrets', { params: { query: filter } }));

/**
 * An empty search makes `q` undefined, while the key still holds the empty text.
 */
export const vaultPasswordsQuery = (search = '') =>
  hubListQuery(vaultKeys.passwords(search), 'passwords', () =>
    api.GET('/vault/passwords', { params: { query: { q: search || undefined } } }),
  );
