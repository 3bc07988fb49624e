/*
 * Compares two branches of a repository and shows the commits and file changes between them. Each
 * side is the person's pick or else a default drawn from the repository and branch queries; the
 * two names feed the comparison query, whose parsed patch goes to DiffFiles. One picker serves
 * both sides, and the picking state says which of them it changes.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { branchDetailsQuery, compareQuery } from '@/data/ovgit/queries';
import type { CompareRecord } from '@/data/ovgit/records';
import { repositoryQuery } from '@/data/repositories/queries';
import { DiffFiles } from '@/ui/code/diff-files';
import { parseDiff } from '@/ui/code/parse-diff';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Detail } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';

import { BranchPicker, BranchRow } from './branch-picker';
import { commitRow } from './commit-row';

/**
 * These names are also the keys of the chosen state and of the props of Comparison, so renaming
 * one means renaming it there too.
 */
type Side = 'base' | 'head';

// Outside the screen, so that an answer is parsed once.
const withDiff = (record: CompareRecord) => ({ ...record, diff: parseDiff(record.patch ?? '') });

/** What one branch adds to another. */
export function OvGitCompareScreen({ id }: { id: string }) {
  // Holds picks alone, not defaults. A side without a pick follows the queries, so a default that
  // arrives late still takes effect.
  const [chosen, setChosen] = useState<Partial<Record<Side, string>>>({});
  // Undefined means that the picker is closed.
  const [picking, setPicking] = useState<Side>();
  // Closing the picker clears picking at once, while its title and current branch still depend on
  // a side. The kept value stops them from switching to the base as it goes away. Before the first
  // opening there is nothing kept, and 'base' fills in.
  const side = useKept(picking).value ?? 'base';

  const repository = useQuery(repositoryQuery(id));
  const branches = useQuery(branchDetailsQuery(id));
  const base = chosen.base ?? repository.data?.default_branch ?? '';
  // Takes the first branch that is not the default. With main as default, then dev and fix, the
  // screen opens on main against dev. It is '' while the branches load, and stays so when the
  // default is the only branch, until one is picked.
  const head = chosen.head ?? branches.data?.find((branch) => !branch.default)?.name ?? '';
  const comparison = useQuery({ ...compareQuery(id, base, head), select: withDiff });

  return (
    <Screen>
      <ScreenHeader title="Compare" subtitle={repository.data?.name} divider />
      <DiffFiles
        // Another comparison has other files open.
        key={`${base} ${head}`}
        files={comparison.data?.diff}
        above={
          <>
            <RowCard>
              <BranchRow testID="compare-base" branch={base} role="Base" onPress={() => setPicking('base')} />
              <BranchRow testID="compare-head" branch={head} role="Compared" onPress={() => setPicking('head')} />
            </RowCard>
            <ErrorNotice error={comparison.error ?? repository.error ?? branches.error} />
            {base !== '' && base === head && (
              <EmptyState icon="diff" title="The same branch" body="Pick two different branches." />
            )}
            {(repository.isLoading || branches.isLoading || comparison.isLoading) && <SkeletonRows rows={4} />}
            {comparison.data && <Comparison id={id} base={base} head={head} comparison={comparison.data} />}
          </>
        }
      />
      <BranchPicker
        open={picking !== undefined}
        onClose={() => setPicking(undefined)}
        title={side === 'base' ? 'Base branch' : 'Branch to compare'}
        branches={branches}
        current={side === 'base' ? base : head}
        onPick={(branch) => setChosen({ ...chosen, [side]: branch })}
      />
    </Screen>
  );
}

/**
 * The comparison is typed by what withDiff returns, so it carries the parsed diff beside the
 * fields of the record.
 */
interface ComparisonProps extends Record<Side, string> {
  id: string;
  comparison: ReturnType<typeof withDiff>;
}

/**
 * The commits and the changes are judged apart: without commits a note takes the place of their
 * list, yet a diff that has files still gets its header. That header must come last, because
 * DiffFiles draws the files right below this block. Its count is taken from the record's files,
 * not from the parsed diff.
 */
function Comparison({ id, base, head, comparison }: ComparisonProps) {
  const { ahead, behind, truncated, commits, files, diff } = comparison;
  return (
    <>
      <Detail testID="compare-summary">
        {`${head} is ${ahead} ahead and ${behind} behind ${base}.`}
        {truncated && ' The changes are cut short: open the web for all of them.'}
      </Detail>
      {commits.length === 0 ? (
        <EmptyState icon="check" title="Nothing to compare" body={`${head} has nothing ${base} has not.`} />
      ) : (
        <RowSection label="Commits" count={commits.length}>
          {commits.map((commit) => (
            <ListRow key={commit.sha} {...commitRow(id, commit)} />
          ))}
        </RowSection>
      )}
      {diff.length > 0 && <SectionHeader label="Changes" count={files.length} />}
    </>
  );
}
