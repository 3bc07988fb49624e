/*
 * Gives conversation rows their actions when they are drawn away from their session's own screen.
 * The rows find the actions through context: tools open in a sheet here, while agents and changes
 * lead to other screens of the session.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';

import { go } from '@/shell/go';

import type { ConversationRow } from '../../rows/conversation-row';
import { runWith } from '../../rows/conversation-row';
import type { RowActions } from '../../rows/row-actions';
import { RowActionsContext } from '../../rows/row-actions';
import { ToolSheet } from '../../rows/tools/tool-sheet';
import { panelHref } from '../panel-links';

export const openAgent = (id: string, agent: string) =>
  go.to({ pathname: '/session/[id]/agents', params: { id, agent } });

interface ReadingRowsProps {
  /** The session to which belongs what the rows answer or open. */
  id: string;
  workDir: string;
  rows: ConversationRow[];
  children: ReactNode;
}

/** Wraps rows that are read on another screen than their session's. */
export function ReadingRows({ id, workDir, rows, children }: ReadingRowsProps) {
  // Only the key of the opened row is kept. The tools are looked up in the current rows at each
  // render, so the open sheet follows a run that is still growing.
  const [opened, open] = useState<string>();
  const actions: RowActions = {
    threadId: id,
    workDir,
    working: false,
    openTools: ({ key }) => open(key),
    openAgent: (agent) => openAgent(id, agent),
    openChanges: () => go.to(panelHref(id, 'changes')),
  };
  return (
    <>
      <RowActionsContext value={actions}>{children}</RowActionsContext>
      <ToolSheet tools={runWith(rows, opened)} workDir={workDir} onClose={() => open(undefined)} />
    </>
  );
}
