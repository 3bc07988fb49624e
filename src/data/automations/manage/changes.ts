/*
 * Sends the changes that manage automations, their runs and their event sources, and names the
 * cached entries that each makes stale. Changes to automations and runs refresh everything under
 * the automation keys, while those to hooks, sources and replies name a narrower part or nothing.
 * Some hooks are bound to one automation's id; others take the id with each call, so one hook can
 * serve a whole list.
 */
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';

import { automationKeys } from '../queries';
import type { AutomationInput } from './records';

/**
 * Call falls back to void when send takes no argument, so such a change, like running or deleting
 * an automation, is made without one.
 */
const useManaged = <Answer, Call = void>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([automationKeys.all], send);

export const useCreateAutomation = () => useManaged((body: AutomationInput) => api.POST('/automations', { body }));

export const useUpdateAutomation = (id: string) =>
  useManaged((body: AutomationInput) => api.PUT('/automations/{id}', { ...pathOf(id), body }));

/**
 * Sends only the switch, so the other settings need not be at hand, unlike the update above, which
 * takes a whole input.
 */
export const useSetAutomationEnabled = (id: string) =>
  useManaged((enabled: boolean) => api.PATCH('/automations/{id}', { ...pathOf(id), body: { enabled } }));

export const useRunAutomation = (id: string) => useManaged(() => api.POST('/automations/{id}/run', pathOf(id)));

export const useDeleteAutomation = (id: string) => useManaged(() => api.DELETE('/automations/{id}', pathOf(id)));

export const useCancelRun = () => useManaged((run: string) => api.POST('/automation-runs/{id}/cancel', pathOf(run)));

export const useRunAgain = () => useManaged((run: string) => api.POST('/automation-runs/{id}/again', pathOf(run)));

/** How many may run at once, in a project or in the whole company. */
export const useSetAutomationLimit = (project?: string) =>
  useManaged((max_running: number) => api.PUT('/automation-limits', { body: { project_id: project, max_running } }));

/**
 * The empty list is deliberate in effect: a reply leaves every cached entry as it is.
 */
export const useReplyToRun = () =>
  useManagedChange([], ({ runId, text }: { runId: string; text: string }) =>
    api.POST('/automation-runs/{id}/reply', { ...pathOf(runId), body: { text } }),
  );

/** Gives a webhook another address. */
export const useRotateHook = (id: string) =>
  useManagedChange([automationKeys.hooks(id)], (trigger: string) =>
    api.POST('/automations/{id}/hooks/{trigger_id}/rotate', { params: { path: { id, trigger_id: trigger } } }),
  );

/**
 * The key of all sources is also the beginning of each source's address key, so the cached
 * addresses go stale with the list.
 */
export const useCreateSource = () =>
  useManagedChange([automationKeys.sources], (body: object) => api.POST('/automation-sources', { body }));

export const useDeleteSource = () =>
  useManagedChange([automationKeys.sources], (id: string) => api.DELETE('/automation-sources/{id}', pathOf(id)));

/** Gives an event source another address. */
export const useRotateSource = () =>
  useManagedChange(
    (id) => [automationKeys.sourceAddress(id)],
    (id: string) => api.POST('/automation-sources/{id}/rotate', pathOf(id)),
  );
