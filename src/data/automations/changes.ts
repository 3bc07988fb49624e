import { hashKey } from '@tanstack/react-query';

import { ARRIVED, nowSays } from '@/core/hub/changes/arrival';
import type { Sending } from '@/core/hub/changes/use-change';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { automationKeys, automationQuestionsQuery, digestsQuery } from './queries';
import type { AutomationQuestion } from './records';

export const useAutomationChange = <Answer, Call = void>(sending: Sending<Answer, Call> & { failure?: string }) =>
  useChange({ ...sending, refresh: [automationKeys.all] });

interface QuestionAnswer {
  runId: string;
  step: AutomationQuestion['step'];
  choice: string;
}

export const useAnswerQuestion = () =>
  useAutomationChange({
    send: ({ runId, step, choice }: QuestionAnswer) =>
      api.POST('/automation-runs/{id}/answer', { ...pathOf(runId), body: { step, choice } }),
    // An answer that has arrived takes the question out of the list of those that wait.
    arrival: (client, { runId, step }) =>
      nowSays(client, automationQuestionsQuery, (waiting) =>
        waiting.some((one) => one.run_id === runId && hashKey([one.step]) === hashKey([step])) ? undefined : ARRIVED,
      ),
    failure: 'Not answered',
  });

export const useReadDigest = () =>
  useAutomationChange({
    send: (runId: string) => api.POST('/digests/{run_id}/read', { params: { path: { run_id: runId } } }),
    arrival: (client, runId) =>
      nowSays(client, digestsQuery, ({ inbox }) => (inbox.some((one) => one.run_id === runId) ? undefined : ARRIVED)),
  });
