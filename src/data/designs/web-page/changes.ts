// Changes of designs. No screen makes them yet.
import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { refreshKeys, useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';

import { designKeys } from '../queries';
import { commentsKey } from './queries';
import type { DesignFrame, DesignRecord } from '../records';

export const useCreateDesign = (project: string) =>
  useChange({
    send: (body: object) => api.POST('/projects/{id}/designs', { ...pathOf(project), body }),
    arrival: 'No screen does it yet.',
    // Fills the entry of the new design from the answer, under the id that the hub gave it; only
    // the project's list has to be read again.
    onSuccess: (design, _body, client) => client.setQueryData(designKeys.design(design.id), design),
    refresh: [designKeys.project(project)],
  });

export const useUpdateDesign = (id: string) =>
  useChange({
    send: (body: object) => api.PATCH('/designs/{id}', { ...pathOf(id), body }),
    // Only the answer tells which project the design belongs to, so the project's list is
    // refreshed here and not in `refresh`. With `void` the handler doesn't wait for it.
    onSuccess: ({ project_id }, _body, client) => void refreshKeys(client, [designKeys.project(project_id)]),
    refresh: [designKeys.design(id)],
  });

// Frames

const putFrame = (id: string, body: object) => api.PUT('/frames/{id}', { ...pathOf(id), body });

export const updateFrame = (id: string, body: object) => unwrap(putFrame(id, body));

/**
 * Makes an updater for setQueryData. It copies the design and the one frame with this id; the
 * other frames stay the same objects. Without a cached design or its frames it gives undefined,
 * and setQueryData then leaves the cache as it is.
 */
const withFrame = (id: string, fields: Partial<DesignFrame>) => (design: DesignRecord | undefined) =>
  design?.frames && {
    ...design,
    frames: design.frames.map((frame) => (frame.id === id ? { ...frame, ...fields } : frame)),
  };

export const useUpdateFrame = (design: string) =>
  useChange({
    send: ({ frameId, body }: { frameId: string; body: object }) => putFrame(frameId, body),
    // Merges the answered frame into the cached design, so the design isn't fetched again. Only
    // the frame's list of versions is refreshed.
    onSuccess: (frame, _call, client) =>
      client.setQueryData<DesignRecord>(designKeys.design(design), withFrame(frame.id, frame)),
    refresh: ({ frameId }) => [designKeys.versions(frameId)],
  });

/** The frame is at its new place at once, and back at the old one when the hub refuses. */
export function useMoveFrame(design: string) {
  const key = designKeys.design(design);
  return useOwnMutation({
    mutationFn: ({ frameId, x, y }: { frameId: string; x: number; y: number }) => updateFrame(frameId, { x, y }),
    onMutate: async ({ frameId, x, y }, { client }) => {
      // A read that is under way could finish after the write below and put the old place back.
      // `exact` spares the comments, whose key extends this one.
      await client.cancelQueries({ queryKey: key, exact: true });
      // Must be read before the write. The returned value reaches onError as `before`: a frame
      // moved from x 0 to x 400 shows 400 at once and 0 again after a refusal.
      const before = client.getQueryData<DesignRecord>(key);
      client.setQueryData<DesignRecord>(key, withFrame(frameId, { x, y }));
      return before;
    },
    // Restores the whole design, not just the place of the frame. If nothing was cached, `before`
    // is undefined and setQueryData changes nothing.
    onError: (_error, _move, before, { client }) => client.setQueryData(key, before),
    // Runs after success and failure alike, so the hub has the last word. Without `exact` it also
    // makes the design's comments stale.
    onSettled: (_frame, _error, _move, _before, { client }) => client.invalidateQueries({ queryKey: key }),
  });
}

// Comments

export const useCreateComment = (design: string) =>
  useManagedChange([commentsKey(design)], ({ frameId, ...body }: { frameId: string } & Record<string, unknown>) =>
    api.POST('/frames/{id}/comments', { ...pathOf(frameId), body }),
  );

/**
 * The call needs only the id of the comment; the design serves to find the cached comments.
 */
export const useResolveComment = (design: string) =>
  useManagedChange([commentsKey(design)], (id: string) => api.POST('/design-comments/{id}/resolve', pathOf(id)));

// Who draws the designs of a project, and who builds them

export const useSetProjectDesigner = (project: string) =>
  useChange({
    send: (agent: string) => api.PUT('/projects/{id}/designer', { ...pathOf(project), body: { agent_id: agent } }),
    // The answer is the new cached value, so no key has to be refreshed.
    onSuccess: (designer, _agent, client) => client.setQueryData(designKeys.designer(project), designer),
  });

/**
 * The handoff calls touch no cache: the caller gets the answer itself and handles a failure.
 */
export const getDesignHandoff = (id: string) => unwrap(api.GET('/designs/{id}/handoff', pathOf(id)));

export const handoffDesign = (id: string, body: object) =>
  unwrap(api.POST('/designs/{id}/handoff', { ...pathOf(id), body }));
