import { useChange } from '@/core/hub/changes/use-change';
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { useAutomationChange } from '../changes';
import { automationKeys } from '../queries';
import type { AutomationInput } from './records';

/** Nothing looks for such a change when its answer is lost, as no screen makes it yet. */
const useManaged = <Answer, Call = void>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useAutomationChange({ send, arrival: 'No screen does it yet.' });

export const useCreateAutomation = () => useManaged((body: AutomationInput) => api.POST('/automations', { body }));

export const useUpdateAutomation = (id: string) =>
  useManaged((body: AutomationInput) => api.PUT('/automations/{id}', { ...pathOf(id), body }));

export const useSetAutomationEnabled = (id: string) =>
  useManaged((enabled: boolean) => api.PATCH('/automations/{id}', { ...pathOf(id), body: { enabled } }));

export const useRunAutomation = (id: string) => useManaged(() => api.POST('/automations/{id}/run', pathOf(id)));

export const useDeleteAutomation = (id: string) => useManaged(() => api.DELETE('/automations/{id}', pathOf(id)));

export const useCancelRun = () => useManaged((run: string) => api.POST('/automation-runs/{id}/cancel', pathOf(run)));

export const useRunAgain = () => useManaged((run: string) => api.POST('/automation-runs/{id}/again', pathOf(run)));

/** How many may run at once, in a project or in the whole company. */
export const useSetAutomationLimit = (project?: string) =>
  useManaged((max_running: number) => api.PUT('/automation-limits', { body: { project_id: project, max_running } }));

export const useReplyToRun = () =>
  useChange({
    send: ({ runId, text }: { runId: string; text: string }) =>
      api.POST('/automation-runs/{id}/reply', { ...pathOf(runId), body: { text } }),
    arrival: 'No screen does it yet.',
  });

/** Gives a webhook another address. */
export const useRotateHook = (id: string) =>
  useChange({
    send: (trigger: string) =>
      api.POST('/automations/{id}/hooks/{trigger_id}/rotate', { params: { path: { id, trigger_id: trigger } } }),
    arrival: 'No screen does it yet.',
    refresh: [automationKeys.hooks(id)],
  });

export const useCreateSource = () =>
  useChange({
    send: (body: object) => api.POST('/automation-sources', { body }),
    arrival: 'No screen does it yet.',
    refresh: [automationKeys.sources],
  });

export const useDeleteSource = () =>
  useChange({
    send: (id: string) => api.DELETE('/automation-sources/{id}', pathOf(id)),
    refresh: [automationKeys.sources],
  });

/** Gives an event source another address. */
export const useRotateSource = () =>
  useChange({
    send: (id: string) => api.POST('/automation-sources/{id}/rotate', pathOf(id)),
    arrival: 'No screen does it yet.',
    refresh: (id) => [automationKeys.sourceAddress(id)],
  });
