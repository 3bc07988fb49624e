import type { CompanyPull, PullAbilities } from '@/data/pulls/github/records';

export interface PullSheetProps {
  open: boolean;
  onClose: () => void;
  item: CompanyPull;
  abilities: PullAbilities;
}
