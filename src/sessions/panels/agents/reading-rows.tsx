import type { ReactNode } from 'react';
import { useState } from 'react';

import type { ToolItem } from '@/core/session/log/log-item';
import { go } from '@/shell/go';

import type { RowActions } from '../../rows/row-actions';
import { RowActionsContext } from '../../rows/row-actions';
import { ToolSheet } from '../../rows/tools/tool-sheet';
import { panelHref } from '../panel-links';

export const openAgent = (id: string, agent: string) =>
  go.to({ pathname: '/session/[id]/agents', params: { id, agent } });

/**
 * Wraps rows that are read on another screen than their session's. What they answer or open belongs to the session
 * `id`.
 */
export function ReadingRows({ id, workDir, children }: { id: string; workDir: string; children: ReactNode }) {
  const [tools, setTools] = useState<ToolItem[]>();
  const actions: RowActions = {
    threadId: id,
    workDir,
    working: false,
    openTools: (row) => setTools(row.tools),
    openAgent: (agent) => openAgent(id, agent),
    openChanges: () => go.to(panelHref(id, 'changes')),
  };
  return (
    <>
      <RowActionsContext value={actions}>{children}</RowActionsContext>
      <ToolSheet tools={tools} workDir={workDir} onClose={() => setTools(undefined)} />
    </>
  );
}
