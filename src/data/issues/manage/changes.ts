/*
 * Makes the hooks that create, change and delete the labels of a project. They all hand over the
 * keys of its labels and its issues. Creating goes through useChange with a test for the label's
 * arrival; the other two go through useManagedChange and get the label's id with each call.
 */
import { newIn } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';
import { labelsQuery } from '../queries';
import type { LabelFields } from '../records';

/** Issues carry their labels. */
const labelKeys = (project: string) => [queryKeys.labels(project), queryKeys.issues(project)];

export const useCreateLabel = (project: string) =>
  useChange({
    send: (body: LabelFields) => api.POST('/projects/{id}/labels', { ...pathOf(project), body }),
    // The new label is recognised by the exact name that was sent, not by an id.
    arrival: (client, { name }) => newIn(client, labelsQuery(project), (label) => label.name === name),
    refresh: labelKeys(project),
  });

export const useUpdateLabel = (project: string) =>
  useManagedChange(labelKeys(project), ({ id, changes }: { id: string; changes: Partial<LabelFields> }) =>
    api.PATCH('/labels/{id}', { ...pathOf(id), body: changes }),
  );

export const useDeleteLabel = (project: string) =>
  useManagedChange(labelKeys(project), (id: string) => api.DELETE('/labels/{id}', pathOf(id)));
