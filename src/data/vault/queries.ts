import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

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

export const vaultStatusQuery = queryOptions({
  queryKey: vaultKeys.status,
  queryFn: () => unwrap(api.GET('/vault/status')),
});

export const vaultSecretsQuery = (filter: VaultFilter = {}) =>
  queryOptions({
    queryKey: vaultKeys.secrets(filter),
    queryFn: async () => (await unwrap(api.GET('/vault/secrets', { params: { query: filter } }))).secrets,
  });

export const vaultPasswordsQuery = (search = '') =>
  queryOptions({
    queryKey: vaultKeys.passwords(search),
    queryFn: async () =>
      (await unwrap(api.GET('/vault/passwords', { params: { query: { q: search || undefined } } }))).passwords,
  });
