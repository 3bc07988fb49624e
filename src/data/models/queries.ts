import { useQuery } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

import type { CatalogModel } from './records';

export const updateKeys = { updates: ['me', 'updates'], models: ['me', 'models'] } as const;

export const updatesQuery = hubQuery(updateKeys.updates, () => api.GET('/me/updates'));

export const modelCatalogQuery = hubQuery(updateKeys.models, () => api.GET('/me/models'), { staleTime: 300_000 });

const NO_MODELS: readonly CatalogModel[] = [];

/**
 * The models of all devices, read once a device is known. Until there is an answer, the built-in models are offered.
 */
export const useModelCatalog = (machineId: string | undefined) =>
  useQuery({ ...modelCatalogQuery, enabled: !!machineId }).data?.models ?? NO_MODELS;
