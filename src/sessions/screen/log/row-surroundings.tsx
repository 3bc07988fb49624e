import type { ReactNode } from 'react';
import { useMemo } from 'react';

import type { Thread } from '@/core/session/thread';
import { fileHref, panelHref } from '@/sessions/panels/panel-links';
import type { RowActions } from '@/sessions/rows/row-actions';
import { RowActionsContext } from '@/sessions/rows/row-actions';
import { go } from '@/shell/go';
import { fileTarget } from '@/ui/richtext/file-links';
import type { FileLinkOpener } from '@/ui/richtext/file-links-context';
import { FileLinksContext } from '@/ui/richtext/file-links-context';

import type { OpenSheet } from '../sheets/use-open-sheet';

interface RowSurroundingsProps {
  id: string;
  thread: Thread | undefined;
  working: boolean;
  hasPlan: boolean;
  open: OpenSheet;
  children: ReactNode;
}

/**
 * What rows can do on this screen. `useMemo` keeps both values the same, as a new one draws every row that reads it.
 */
export function RowSurroundings({ id, thread, working, hasPlan, open, children }: RowSurroundingsProps) {
  const workDir = thread?.work_dir ?? '';
  const actions = useMemo(
    (): RowActions => ({
      threadId: id,
      workDir,
      working,
      openTools: ({ key }) => open({ kind: 'tools', call: key }),
      openMessage: (row) => open({ kind: 'message', row }),
      openAgent: (agent) => go.to({ pathname: '/session/[id]/agents', params: { id, agent } }),
      openChanges: () => go.to(panelHref(id, 'changes')),
      openPlan: hasPlan ? () => open({ kind: 'page', page: 'plan' }) : undefined,
    }),
    [id, workDir, working, hasPlan, open],
  );
  return (
    <RowActionsContext value={actions}>
      <FileLinksContext value={useSessionFileLinks(thread)}>{children}</FileLinksContext>
    </RowActionsContext>
  );
}

/** Paths that the agent mentions open in the session's files. */
export function useSessionFileLinks(thread: Thread | undefined): FileLinkOpener | undefined {
  const { id, work_dir = '', repos } = thread ?? {};
  return useMemo(() => {
    if (!id) return undefined;
    const targetOf = (path: string) => fileTarget(path, work_dir, repos ?? []);
    return {
      canOpen: (path) => targetOf(path) !== undefined,
      open(path, line) {
        const target = targetOf(path);
        if (target) go.to(fileHref(id, target.path, target.repo, line));
      },
    };
  }, [id, work_dir, repos]);
}
