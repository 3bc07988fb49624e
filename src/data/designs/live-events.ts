// What the live socket tells of designs.
import type { QueryClient } from '@tanstack/react-query';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { readLiveMessage } from '@/core/hub/live-message';
import { isRecord, textOf } from '@/lib/wire-data';

import { designKeys } from './queries';

export interface DesignEvent {
  type: 'design.updated' | 'design.frame';
  designId: string;
  projectId?: string;
  /** The frame that changed. */
  frameId?: string;
  /** The frame's new version. */
  version?: number;
}

/** Reads a message of the live socket; null when it tells of no design. */
export function parseDesignEvent(frame: unknown): DesignEvent | null {
  const { type, project_id, data } = readLiveMessage(frame) ?? {};
  if ((type !== 'design.updated' && type !== 'design.frame') || !isRecord(data)) return null;
  const designId = textOf(data.design_id) || textOf(data.id);
  if (!designId) return null;
  return {
    type,
    designId,
    projectId: textOf(project_id) || textOf(data.project_id) || undefined,
    frameId: textOf(data.frame_id) || undefined,
    version: typeof data.version === 'number' ? data.version : undefined,
  };
}

/** The page of a version never changes. So only the design is read again, and it names the new version. */
export function applyDesignEvent(client: QueryClient, { designId, projectId, frameId }: DesignEvent) {
  void refreshKeys(client, [
    designKeys.design(designId),
    ...(projectId ? [designKeys.project(projectId)] : []),
    ...(frameId ? [designKeys.versions(frameId)] : []),
  ]);
}
