import { ChipRow } from '@/ui/components/keys/chip';

interface RepoChipsProps {
  repos: string[];
  shown: string;
  onPick: (repo: string) => void;
  testID: string;
}

/** A chip for each repository. Nothing is drawn for a session that has only one. */
export function RepoChips({ repos, shown, onPick, testID }: RepoChipsProps) {
  const chips = repos.map((name) => ({ id: name, label: name, icon: 'branch' as const }));
  return repos.length > 1 && <ChipRow testID={testID} items={chips} selected={shown} onSelect={onPick} />;
}
