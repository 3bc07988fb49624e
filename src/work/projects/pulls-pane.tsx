import { useQuery } from '@tanstack/react-query';
import type { ReactElement } from 'react';
import { useState } from 'react';

import { isRefusal } from '@/core/hub/client/api-error';
import { personName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import { companyPullsQuery } from '@/data/pulls/github/queries';
import { orvanePullsQuery } from '@/data/pulls/orvane/queries';
import type { PullListRow } from '@/data/pulls/project-pulls';
import { projectPulls } from '@/data/pulls/project-pulls';
import { repositoriesQuery } from '@/data/repositories/queries';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { ChipRow } from '@/ui/components/keys/chip';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { CardRow, inCard } from '@/ui/components/lists/card-cell';
import { RowList } from '@/ui/components/lists/row-list';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSettled } from '@/ui/hooks/use-settled';

import { PullRow } from './pull-row';

type Tab = 'open' | 'done';

const EMPTY: Record<Tab, { title: string; body: string }> = {
  open: {
    title: 'No open pull requests',
    body: 'A session opens one from its branch; it shows here to review and merge.',
  },
  done: { title: 'Nothing merged yet', body: 'Merged and closed pull requests show here.' },
};

export interface PullsPaneProps {
  projectId: string;
  projectKey: string | undefined;
  top: ReactElement;
}

const pullItems = (rows: PullListRow[]) =>
  inCard(rows.map((row) => ({ kind: 'pull', key: `${row.kind}-${row.id}`, row })));

/** The hub's own pull requests and GitHub's. If GitHub's cannot be read, the others are still shown. */
export function PullsPane({ projectId, projectKey, top }: PullsPaneProps) {
  const [tab, setTab] = useState<Tab>('open');
  const subscribed = useFocused();
  const kept = useQuery({ ...orvanePullsQuery('all', projectId), subscribed });
  const open = useQuery({ ...companyPullsQuery('open'), retry: false, subscribed });
  const closed = useQuery({ ...companyPullsQuery('closed'), retry: false, subscribed, enabled: tab === 'done' });
  const repositories = useQuery({ ...repositoriesQuery(projectId), retry: false, subscribed });
  const { data: members } = useQuery(membersQuery);

  const ours = new Set(repositories.data?.map(({ id }) => id));
  // Those of GitHub would come in among the hub's own.
  const settled = {
    open: useSettled(!open.isPending && !repositories.isPending, !kept.isPending),
    done: useSettled(!closed.isPending && !repositories.isPending, tab === 'done'),
  };
  const lists = {
    open: projectPulls(kept.data ?? [], open.data ?? [], ours, 'open'),
    done: projectPulls(kept.data ?? [], closed.data ?? [], ours, 'done'),
  };
  const rows = lists[tab];
  // The project's repositories tell which of GitHub's pull requests belong to it.
  const github = [tab === 'open' ? open : closed, repositories];
  const known = settled[tab] && (rows.length > 0 || (kept.data && github.every(({ isPending }) => !isPending)));
  // By refusing, the hub says that the company has nothing on GitHub.
  const unread = rows.length === 0 && github.map(({ error }) => error).find((error) => error && !isRefusal(error));

  const draw = ({ row, first, last }: { row: PullListRow } & CardPlace) => (
    <CardRow first={first} last={last}>
      <PullRow
        row={row}
        projectKey={projectKey}
        author={row.authorId && personName(members, row.authorId)}
        onPress={() => go.pull(row.id, row.kind)}
      />
    </CardRow>
  );

  const header = (
    <PageBlocks>
      {top}
      {settled.open && (
        <ChipRow
          items={[
            { id: 'open', label: 'Open', icon: 'pullRequest', count: lists.open.length },
            { id: 'done', label: 'Merged and closed', icon: 'check' },
          ]}
          selected={tab}
          onSelect={(id) => setTab(id as Tab)}
        />
      )}
    </PageBlocks>
  );

  return (
    <RowList
      testID="pulls"
      header={header}
      items={withStates({ data: known ? rows : undefined, error: kept.error ?? (unread || null) }, pullItems)}
      draw={draw}
      empty={<EmptyState icon="pullRequest" {...EMPTY[tab]} />}
      onRefresh={() => [kept, repositories, open, ...(tab === 'done' ? [closed] : [])].map(({ refetch }) => refetch())}
    />
  );
}
