/*
 * Names the cache keys of all that is read about automations, and defines two queries that ask the
 * hub again every 30 seconds. The keys share their first part, so invalidating `all` reaches each
 * of them by its prefix.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';

import type { RunFilter } from './records';

const AUTOMATIONS = 'automations';

/**
 * A missing filter and an empty one share a cache entry: `{}` and `{ status: '' }` both give two
 * empty texts. The order is fixed, status first.
 */
const filterKey = ({ status = '', source = '' }: RunFilter) => [status, source];

export const automationKeys = {
  all: [AUTOMATIONS],
  questions: [AUTOMATIONS, 'questions'],
  digests: [AUTOMATIONS, 'digests'],
  list: (project = 'all') => [AUTOMATIONS, 'list', project],
  runs: (id: string, filter: RunFilter) => [AUTOMATIONS, 'runs', id, ...filterKey(filter)],
  deliveries: (id: string) => [AUTOMATIONS, 'deliveries', id],
  hooks: (id: string) => [AUTOMATIONS, 'hooks', id],
  secret: (id: string) => [AUTOMATIONS, 'secret', id],
  catalog: [AUTOMATIONS, 'catalog'],
  history: (project = 'company', filter: RunFilter) => [AUTOMATIONS, 'history', project, ...filterKey(filter)],
  limits: (project = 'company') => [AUTOMATIONS, 'limits', project],
  sources: [AUTOMATIONS, 'sources'],
  // Starts with the key of `sources`, so invalidating the list reaches the address and deliveries
  // of each connection too.
  sourceAddress: (id: string) => [AUTOMATIONS, 'sources', id, 'address'],
  sourceDeliveries: (id: string) => [AUTOMATIONS, 'sources', id, 'deliveries'],
} as const;

export const AUTOMATION_POLL_MS = 30_000;

export const automationQuestionsQuery = hubListQuery(
  automationKeys.questions,
  'questions',
  () => api.GET('/automation-questions'),
  { refetchInterval: AUTOMATION_POLL_MS },
);

export const digestsQuery = hubQuery(automationKeys.digests, () => api.GET('/digests'), {
  refetchInterval: AUTOMATION_POLL_MS,
});
