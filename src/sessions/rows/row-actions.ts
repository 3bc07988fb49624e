// How a row reaches the screen around it. Every list of rows provides this for the session whose rows it shows.
import { createContext, use } from 'react';

import type { MessageRow, RowOf } from './conversation-row';

/** Every row that reads this re-renders when it changes, so keep the value and its functions the same. */
export interface RowActions {
  threadId: string;
  /** Empty when unknown. */
  workDir: string;
  working: boolean;
  openTools: (row: RowOf<'tools'>) => void;
  /** Missing on every screen but the session's own. */
  openMessage?: (row: MessageRow) => void;
  /** "helper:" and the key of its row, or "session:" and an id. */
  openAgent: (agent: string) => void;
  openChanges: () => void;
  /** Missing while the session has no plan. */
  openPlan?: () => void;
}

export const RowActionsContext = createContext<RowActions | undefined>(undefined);

export function useRowActions(): RowActions {
  const actions = use(RowActionsContext);
  if (!actions) throw new Error('useRowActions outside a session');
  return actions;
}
