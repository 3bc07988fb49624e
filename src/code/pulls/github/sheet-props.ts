import type { CompanyPull, PullAbilities } from '@/data/pulls/github/records';

export interface PullSheetProps {
  open: boolean;
  onClose: () => void;
  item: CompanyPull;
  abilities: PullAbilities;
  /** What a sheet sends outlives it. Meanwhile the next opening sends nothing. */
  sending: boolean;
  onSend: (send: () => Promise<unknown>) => void;
}
