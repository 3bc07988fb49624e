import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useChange } from '@/core/hub/use-change';

import { useAutomationChange } from '../changes';
import { automationKeys } from '../queries';
import type { AutomationInput } from './records';

export const useCreateAutomation = () =>
  useAutomationChange((body: AutomationInput) => api.POST('/automations', { body }));

export const useUpdateAutomation = (id: string) =>
  useAutomationChange((body: AutomationInput) => api.PUT('/automations/{id}', { ...pathOf(id), body }));

export const useSetAutomationEnabled = (id: string) =>
  useAutomationChange((enabled: boolean) => api.PATCH('/automations/{id}', { ...pathOf(id), body: { enabled } }));

export const useRunAutomation = (id: string) =>
  useAutomationChange(() => api.POST('/automations/{id}/run', pathOf(id)));

export const useDeleteAutomation = (id: string) =>
  useAutomationChange(() => api.DELETE('/automations/{id}', pathOf(id)));

export const useCancelRun = () =>
  useAutomationChange((run: string) => api.POST('/automation-runs/{id}/cancel', pathOf(run)));

export const useRunAgain = () =>
  useAutomationChange((run: string) => api.POST('/automation-runs/{id}/again', pathOf(run)));

export const useReplyToRun = () =>
  useChange({
    send: ({ runId, text }: { runId: string; text: string }) =>
      api.POST('/automation-runs/{id}/reply', { ...pathOf(runId), body: { text } }),
  });

/** How many may run at once, in a project or in the whole company. */
export const useSetAutomationLimit = (project?: string) =>
  useAutomationChange((max_running: number) =>
    api.PUT('/automation-limits', { body: { project_id: project, max_running } }),
  );

/** Gives a webhook another address. */
export const useRotateHook = (id: string) =>
  useChange({
    send: (trigger: string) =>
      api.POST('/automations/{id}/hooks/{trigger_id}/rotate', { params: { path: { id, trigger_id: trigger } } }),
    refresh: [automationKeys.hooks(id)],
  });

export const useCreateSource = () =>
  useChange({ send: (body: object) => api.POST('/automation-sources', { body }), refresh: [automationKeys.sources] });

export const useDeleteSource = () =>
  useChange({
    send: (id: string) => api.DELETE('/automation-sources/{id}', pathOf(id)),
    refresh: [automationKeys.sources],
  });

/** Gives an event source another address. */
export const useRotateSource = () =>
  useChange({
    send: (id: string) => api.POST('/automation-sources/{id}/rotate', pathOf(id)),
    refresh: (id) => [automationKeys.sourceAddress(id)],
  });
