import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import { AUTOMATION_POLL_MS, automationKeys } from '../queries';
import type { RunFilter } from './records';

const part = (...key: string[]) => [...automationKeys.all, ...key];
const filterKey = ({ status = '', source = '' }: RunFilter) => [status, source];
const filterQuery = ({ status, source }: RunFilter) => ({ status: status || undefined, source: source || undefined });
const at = (id: string) => ({ params: { path: { id } } });

export const manageKeys = {
  hooks: (id: string) => part('hooks', id),
  sources: part('sources'),
  sourceAddress: (id: string) => part('sources', id, 'address'),
};

export const automationsQuery = (project?: string) =>
  queryOptions({
    queryKey: part('list', project ?? 'all'),
    queryFn: async () =>
      (await unwrap(api.GET('/automations', { params: { query: { project_id: project } } }))).automations,
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationRunsQuery = (id: string, filter: RunFilter = {}) =>
  queryOptions({
    queryKey: part('runs', id, ...filterKey(filter)),
    queryFn: async () => {
      const params = { path: { id }, query: filterQuery(filter) };
      return (await unwrap(api.GET('/automations/{id}/runs', { params }))).runs;
    },
    refetchInterval: AUTOMATION_POLL_MS,
  });

/** The calls to its webhooks. */
export const automationDeliveriesQuery = (id: string) =>
  queryOptions({
    queryKey: part('deliveries', id),
    queryFn: async () => (await unwrap(api.GET('/automations/{id}/deliveries', at(id)))).deliveries,
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationHooksQuery = (id: string) =>
  queryOptions({
    queryKey: manageKeys.hooks(id),
    queryFn: async () => (await unwrap(api.GET('/automations/{id}/hooks', at(id)))).hooks,
    staleTime: Infinity,
  });

export const automationSecretQuery = (id: string) =>
  queryOptions({
    queryKey: part('secret', id),
    queryFn: () => unwrap(api.GET('/automations/{id}/secret', at(id))),
    staleTime: Infinity,
  });

/** Ready-made automations. */
export const automationCatalogQuery = queryOptions({
  queryKey: part('catalog'),
  queryFn: () => unwrap(api.GET('/automation-recipes')),
  staleTime: Infinity,
});

export const automationHistoryQuery = (project: string | undefined, filter: RunFilter) =>
  queryOptions({
    queryKey: part('history', project ?? 'company', ...filterKey(filter)),
    queryFn: async () => {
      const query = { project_id: project, ...filterQuery(filter) };
      return (await unwrap(api.GET('/automation-history', { params: { query } }))).runs;
    },
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationLimitsQuery = (project?: string) =>
  queryOptions({
    queryKey: part('limits', project ?? 'company'),
    queryFn: () => unwrap(api.GET('/automation-limits', { params: { query: { project_id: project } } })),
  });

export const automationSourcesQuery = queryOptions({
  queryKey: manageKeys.sources,
  queryFn: async () => (await unwrap(api.GET('/automation-sources'))).sources,
});

export const automationSourceAddressQuery = (id: string) =>
  queryOptions({
    queryKey: manageKeys.sourceAddress(id),
    queryFn: () => unwrap(api.GET('/automation-sources/{id}/address', at(id))),
    staleTime: Infinity,
  });

export const automationSourceDeliveriesQuery = (id: string) =>
  queryOptions({
    queryKey: part('sources', id, 'deliveries'),
    queryFn: async () => (await unwrap(api.GET('/automation-sources/{id}/deliveries', at(id)))).deliveries,
    refetchInterval: AUTOMATION_POLL_MS,
  });
