import { hashKey } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { ARRIVED } from '@/core/hub/post-once';
import type { Sending } from '@/core/hub/use-change';
import { useChange } from '@/core/hub/use-change';

import { automationKeys, automationQuestionsQuery } from './queries';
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
      api.POST('/automation-runs/{id}/answer', { params: { path: { id: runId } }, body: { step, choice } }),
    arrival: (client, { runId, step }) => ({
      place: `question ${runId}`,
      known: () => null,
      // An answer that has arrived takes the question out of the list of those that wait.
      async find() {
        const waiting = await client.fetchQuery({ ...automationQuestionsQuery, staleTime: 0, retry: false });
        return waiting.some((one) => one.run_id === runId && hashKey([one.step]) === hashKey([step]))
          ? undefined
          : ARRIVED;
      },
    }),
    failure: 'Not answered',
  });

export const useReadDigest = () =>
  useAutomationChange({
    send: (runId: string) => api.POST('/digests/{run_id}/read', { params: { path: { run_id: runId } } }),
    arrival: 'What is read stays read.',
  });
