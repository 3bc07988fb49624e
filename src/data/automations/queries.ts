import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

const AUTOMATIONS = 'automations';

export const automationKeys = {
  all: [AUTOMATIONS],
  questions: [AUTOMATIONS, 'questions'],
  digests: [AUTOMATIONS, 'digests'],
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
