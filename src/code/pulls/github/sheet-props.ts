import type { CompanyPull, PullAbilities } from '@/data/pulls/github/records';
import type { SheetState } from '@/ui/components/sheets/sheet';

export interface PullSheetProps extends SheetState {
  item: CompanyPull;
  abilities: PullAbilities;
  /** What a sheet sends outlives it. Meanwhile the next opening sends nothing. */
  sending: boolean;
  onSend: (send: () => Promise<unknown>) => void;
}
