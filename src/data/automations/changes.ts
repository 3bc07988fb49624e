import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { useChange } from '@/core/hub/use-change';

import { automationKeys } from './queries';
import type { AutomationQuestion } from './records';

export const useAutomationChange = <Answer, Call = void>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useChange({ send, refresh: [automationKeys.all] });

interface QuestionAnswer {
  runId: string;
  step: AutomationQuestion['step'];
  choice: string;
}

export const useAnswerQuestion = () =>
  useAutomationChange(({ runId, step, choice }: QuestionAnswer) =>
    api.POST('/automation-runs/{id}/answer', { params: { path: { id: runId } }, body: { step, choice } }),
  );

export const useReadDigest = () =>
  useAutomationChange((runId: string) => api.POST('/digests/{run_id}/read', { params: { path: { run_id: runId } } }));
