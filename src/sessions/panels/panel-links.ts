// The panels of a session, and the ways into them.
import type { DiffSource } from '@/data/sessions/diff-source';
import { encodeSource } from '@/data/sessions/diff-source';
import { given } from '@/shell/go';

export const PANELS = [
  { id: 'info', label: 'Info' },
  { id: 'changes', label: 'Changes' },
  { id: 'files', label: 'Files' },
  { id: 'graph', label: 'Graph' },
  { id: 'device', label: 'Device' },
] as const;

export type PanelId = (typeof PANELS)[number]['id'];

export const panelHref = (id: string, panel: PanelId, more?: Record<string, string | undefined>) => ({
  pathname: `/session/[id]/${panel}` as const,
  params: { id, ...given({ ...more }) },
});

export const changesHref = (id: string, source: DiffSource) =>
  panelHref(id, 'changes', { source: encodeSource(source) });

export const diffHref = (id: string, path: string, repo: string, source: DiffSource) =>
  panelHref(id, 'changes', { file: path, repo, source: encodeSource(source) });

/** `find` is marked in the file. */
export const fileHref = (id: string, path: string, repo: string, line?: number, find?: string) =>
  panelHref(id, 'files', { path, repo, line: line?.toString(), find });
