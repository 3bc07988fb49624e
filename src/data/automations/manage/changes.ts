import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { useAutomationChange } from '../changes';
import { automationKeys } from '../queries';
import type { AutomationInput } from './records';

export const useCreateAutomation = () =>
  useAutomationChange({
    send: (body: AutomationInput) => api.POST('/automations', { body }),
    arrival: 'No screen does it yet.',
  });

export const useUpdateAutomation = (id: string) =>
  useAutomationChange({ send: (body: AutomationInput) => api.PUT('/automations/{id}', { ...pathOf(id), body }) });

export const useSetAutomationEnabled = (id: string) =>
  useAutomationChange({
    send: (enabled: boolean) => api.PATCH('/automations/{id}', { ...pathOf(id), body: { enabled } }),
  });

export const useRunAutomation = (id: string) =>
  useAutomationChange({ send: () => api.POST('/automations/{id}/run', pathOf(id)), arrival: 'No screen does it yet.' });

export const useDeleteAutomation = (id: string) =>
  useAutomationChange({ send: () => api.DELETE('/automations/{id}', pathOf(id)) });

export const useCancelRun = () =>
  useAutomationChange({
    send: (run: string) => api.POST('/automation-runs/{id}/cancel', pathOf(run)),
    arrival: 'No screen does it yet.',
  });

export const useRunAgain = () =>
  useAutomationChange({
    send: (run: string) => api.POST('/automation-runs/{id}/again', pathOf(run)),
    arrival: 'No screen does it yet.',
  });

export const useReplyToRun = () =>
  useChange({
    send: ({ runId, text }: { runId: string; text: string }) =>
      api.POST('/automation-runs/{id}/reply', { ...pathOf(runId), body: { text } }),
    arrival: 'No screen does it yet.',
  });

/** How many may run at once, in a project or in the whole company. */
export const useSetAutomationLimit = (project?: string) =>
  useAutomationChange({
    send: (max_running: number) => api.PUT('/automation-limits', { body: { project_id: project, max_running } }),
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
