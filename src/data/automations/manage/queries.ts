/*
 * Defines how the web pages read automations from the hub: each query joins a cache key from
 * `automationKeys` with one GET call. The project, id or filter that goes into a call goes into
 * its key too, so different answers are cached apart. List queries also name the field of the
 * answer that holds the list. What changes by itself, such as runs and deliveries, is polled every
 * `AUTOMATION_POLL_MS`. What changes only on request, such as secrets and addresses, has an
 * infinite `staleTime`.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import { AUTOMATION_POLL_MS, automationKeys } from '../queries';
import type { RunFilter } from '../records';

/**
 * An empty choice in a filter means no restriction. It becomes undefined, so that no empty
 * `status` or `source` is asked for.
 */
const filterQuery = ({ status, source }: RunFilter) => ({ status: status || undefined, source: source || undefined });

/**
 * Without a project no `project_id` is asked for.
 */
export const automationsQuery = (project?: string) =>
  hubListQuery(
    automationKeys.list(project),
    'automations',
    () => api.GET('/automations', { params: { query: { project_id: project } } }),
    { refetchInterval: AUTOMATION_POLL_MS },
  );

/**
 * Both the id and the filter are part of the key, so switching filters does not show the runs of
 * another one.
 */
export const automationRunsQuery = (id: string, filter: RunFilter = {}) =>
  hubListQuery(
    automationKeys.runs(id, filter),
    'runs',
    () => api.GET('/automations/{id}/runs', { params: { path: { id }, query: filterQuery(filter) } }),
    { refetchInterval: AUTOMATION_POLL_MS },
  );

/** The calls to its webhooks. */
export const automationDeliveriesQuery = (id: string) =>
  hubListQuery(automationKeys.deliveries(id), 'deliveries', () => api.GET('/automations/{id}/deliveries', pathOf(id)), {
    refetchInterval: AUTOMATION_POLL_MS,
  });

/**
 * Does not go stale with time, so after a change its key has to be invalidated for the new hooks
 * to show.
 */
export const automationHooksQuery = (id: string) =>
  hubListQuery(automationKeys.hooks(id), 'hooks', () => api.GET('/automations/{id}/hooks', pathOf(id)), {
    staleTime: Infinity,
  });

/**
 * Kept like the hooks: a new secret shows only after a refetch.
 */
export const automationSecretQuery = (id: string) =>
  hubQuery(automationKeys.secret(id), () => api.GET('/automations/{id}/secret', pathOf(id)), { staleTime: Infinity });

/** Ready-made automations. */
export const automationCatalogQuery = hubQuery(automationKeys.catalog, () => api.GET('/automation-recipes'), {
  staleTime: Infinity,
});

export const automationHistoryQuery = (project: string | undefined, filter: RunFilter) =>
  hubListQuery(
    automationKeys.history(project, filter),
    'runs',
    () => api.GET('/automation-history', { params: { query: { project_id: project, ...filterQuery(filter) } } }),
    { refetchInterval: AUTOMATION_POLL_MS },
  );

/**
 * Sets neither polling nor a stale time, so the defaults of the query client apply.
 */
export const automationLimitsQuery = (project?: string) =>
  hubQuery(automationKeys.limits(project), () =>
    api.GET('/automation-limits', { params: { query: { project_id: project } } }),
  );

export const automationSourcesQuery = hubListQuery(automationKeys.sources, 'sources', () =>
  api.GET('/automation-sources'),
);

/**
 * Asked for separately from the list of sources, one connection at a time.
 */
export const automationSourceAddressQuery = (id: string) =>
  hubQuery(automationKeys.sourceAddress(id), () => api.GET('/automation-sources/{id}/address', pathOf(id)), {
    staleTime: Infinity,
  });

export const automationSourceDeliveriesQuery = (id: string) =>
  hubListQuery(
    automationKeys.sourceDeliveries(id),
    'deliveries',
    () => api.GET('/automation-sources/{id}/deliveries', pathOf(id)),
    { refetchInterval: AUTOMATION_POLL_MS },
  );
