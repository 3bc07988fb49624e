import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { AUTOMATION_POLL_MS, automationKeys } from '../queries';
import type { RunFilter } from '../records';

const filterQuery = ({ status, source }: RunFilter) => ({ status: status || undefined, source: source || undefined });

export const automationsQuery = (project?: string) =>
  queryOptions({
    queryKey: automationKeys.list(project),
    queryFn: async () =>
      (await unwrap(api.GET('/automations', { params: { query: { project_id: project } } }))).automations,
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationRunsQuery = (id: string, filter: RunFilter = {}) =>
  queryOptions({
    queryKey: automationKeys.runs(id, filter),
    queryFn: async () => {
      const params = { path: { id }, query: filterQuery(filter) };
      return (await unwrap(api.GET('/automations/{id}/runs', { params }))).runs;
    },
    refetchInterval: AUTOMATION_POLL_MS,
  });

/** The calls to its webhooks. */
export const automationDeliveriesQuery = (id: string) =>
  queryOptions({
    queryKey: automationKeys.deliveries(id),
    queryFn: async () => (await unwrap(api.GET('/automations/{id}/deliveries', pathOf(id)))).deliveries,
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationHooksQuery = (id: string) =>
  queryOptions({
    queryKey: automationKeys.hooks(id),
    queryFn: async () => (await unwrap(api.GET('/automations/{id}/hooks', pathOf(id)))).hooks,
    staleTime: Infinity,
  });

export const automationSecretQuery = (id: string) =>
  queryOptions({
    queryKey: automationKeys.secret(id),
    queryFn: () => unwrap(api.GET('/automations/{id}/secret', pathOf(id))),
    staleTime: Infinity,
  });

/** Ready-made automations. */
export const automationCatalogQuery = queryOptions({
  queryKey: automationKeys.catalog,
  queryFn: () => unwrap(api.GET('/automation-recipes')),
  staleTime: Infinity,
});

export const automationHistoryQuery = (project: string | undefined, filter: RunFilter) =>
  queryOptions({
    queryKey: automationKeys.history(project, filter),
    queryFn: async () => {
      const query = { project_id: project, ...filterQuery(filter) };
      return (await unwrap(api.GET('/automation-history', { params: { query } }))).runs;
    },
    refetchInterval: AUTOMATION_POLL_MS,
  });

export const automationLimitsQuery = (project?: string) =>
  queryOptions({
    queryKey: automationKeys.limits(project),
    queryFn: () => unwrap(api.GET('/automation-limits', { params: { query: { project_id: project } } })),
  });

export const automationSourcesQuery = queryOptions({
  queryKey: automationKeys.sources,
  queryFn: async () => (await unwrap(api.GET('/automation-sources'))).sources,
});

export const automationSourceAddressQuery = (id: string) =>
  queryOptions({
    queryKey: automationKeys.sourceAddress(id),
    queryFn: () => unwrap(api.GET('/automation-sources/{id}/address', pathOf(id))),
    staleTime: Infinity,
  });

export const automationSourceDeliveriesQuery = (id: string) =>
  queryOptions({
    queryKey: automationKeys.sourceDeliveries(id),
    queryFn: async () => (await unwrap(api.GET('/automation-sources/{id}/deliveries', pathOf(id)))).deliveries,
    refetchInterval: AUTOMATION_POLL_MS,
  });
