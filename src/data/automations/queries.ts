import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

import type { RunFilter } from './records';

const AUTOMATIONS = 'automations';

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
  sourceAddress: (id: string) => [AUTOMATIONS, 'sources', id, 'address'],
  sourceDeliveries: (id: string) => [AUTOMATIONS, 'sources', id, 'deliveries'],
} as const;

export const AUTOMATION_POLL_MS = 30_000;

export const automationQuestionsQuery = queryOptions({
  queryKey: automationKeys.questions,
  queryFn: async () => (await unwrap(api.GET('/automation-questions'))).questions,
  refetchInterval: AUTOMATION_POLL_MS,
});

export const digestsQuery = queryOptions({
  queryKey: automationKeys.digests,
  queryFn: () => unwrap(api.GET('/digests')),
  refetchInterval: AUTOMATION_POLL_MS,
});
