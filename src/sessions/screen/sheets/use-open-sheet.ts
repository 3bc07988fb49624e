import { useState } from 'react';

import type { ToolItem } from '@/core/session/log-item';
import type { SessionPage } from '@/sessions/menu/session-sheet';
import type { MessageRow } from '@/sessions/rows/conversation-row';
import { useKept } from '@/ui/hooks/use-kept';

/** One at a time lies over the screen. */
export type ShownSheet =
  | { kind: 'page'; page: SessionPage }
  | { kind: 'tools'; tools: ToolItem[] }
  | { kind: 'message'; row: MessageRow }
  | { kind: 'side' }
  | { kind: 'toChat' };

export type OpenSheet = (sheet: ShownSheet) => void;

/** A call may end, and close its sheet, when another one is open by now. */
export type CloseSheet = (kind: ShownSheet['kind']) => void;

const sheetAt = (page: string | undefined): ShownSheet | undefined =>
  page === 'plan' || page === 'meters' || page === 'menu' ? { kind: 'page', page } : undefined;

/** `asked` is the page that the route names. Until a sheet was `used`, none needs to be there. */
export function useOpenSheet(asked: string | undefined) {
  const [sheet, setSheet] = useState(() => sheetAt(asked));
  const [followed, setFollowed] = useState(asked);
  if (followed !== asked) {
    setFollowed(asked);
    setSheet(sheetAt(asked) ?? sheet);
  }
  const used = useKept(sheet).opening > 0;

  const open: OpenSheet = setSheet;
  const close: CloseSheet = (kind) => setSheet((now) => (now?.kind === kind ? undefined : now));
  return { sheet, used, open, close };
}
