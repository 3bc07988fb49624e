import { queryOptions, useQuery } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import type { CatalogModel } from './records';

export const updateKeys = { updates: ['me', 'updates'], models: ['me', 'models'] } as const;

export const updatesQuery = queryOptions({
  queryKey: updateKeys.updates,
  queryFn: () => unwrap(api.GET('/me/updates')),
});

export const modelCatalogQuery = queryOptions({
  queryKey: updateKeys.models,
  queryFn: () => unwrap(api.GET('/me/models')),
  staleTime: 300_000,
});

const NO_MODELS: readonly CatalogModel[] = [];

/** Those of all devices, asked for once there is one. Without an answer the built-in models have to do. */
export const useModelCatalog = (machineId: string | undefined) =>
  useQuery({ ...modelCatalogQuery, enabled: !!machineId }).data?.models ?? NO_MODELS;
