import { api } from '@/core/hub/client/api';
import type { Sending } from '@/core/hub/use-change';
import { useChange } from '@/core/hub/use-change';

import { automationKeys } from './queries';
import type { AutomationQuestion } from './records';

export const useAutomationChange = <Answer, Call = void>(sending: Sending<Answer, Call>) =>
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
    arrival: 'A question is answered once.',
  });

export const useReadDigest = () =>
  useAutomationChange({
    send: (runId: string) => api.POST('/digests/{run_id}/read', { params: { path: { run_id: runId } } }),
    arrival: 'What is read stays read.',
  });
