import type { SessionPage } from '@/sessions/menu/session-sheet';
import type { MessageRow } from '@/sessions/rows/conversation-row';
import { useKept } from '@/ui/hooks/use-kept';
import { useLinkedState } from '@/ui/hooks/use-linked-state';

/** The sheet that lies over the screen. There is one at a time. */
export type ShownSheet =
  | { kind: 'page'; page: SessionPage }
  /** The run that holds this call, as it is now. */
  | { kind: 'tools'; call: string }
  | { kind: 'message'; row: MessageRow }
  | { kind: 'side' }
  | { kind: 'toChat' };

export type OpenSheet = (sheet: ShownSheet) => void;

/**
 * Closes the sheet of this kind, if it is still the one that was open at the press. When a call ends, another sheet may
 * be open.
 */
export type CloseSheet = (kind: ShownSheet['kind']) => void;

/** The sheets that a route can name. */
const LINKED = (['plan', 'meters', 'menu'] as const).map((page) => ({ kind: 'page' as const, page }));

/**
 * `asked` is the page that the route names. Until `used` is true no sheet has been opened, and none has to be drawn.
 */
export function useOpenSheet(asked: string | undefined) {
  const [sheet, setSheet] = useLinkedState<ShownSheet | undefined>(LINKED.find(({ page }) => page === asked));
  const used = useKept(sheet).opening > 0;

  const open: OpenSheet = setSheet;
  const close: CloseSheet = (kind) => setSheet((now) => (now === sheet && now?.kind === kind ? undefined : now));
  return { sheet, used, open, close };
}
