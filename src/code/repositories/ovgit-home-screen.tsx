/*
 * Lists the repositories a person can reach, with chips that narrow the list. One query brings
 * them all; filtering and counting happen here on its answer, so changing the chip asks the hub
 * for nothing. The counts come from the whole answer and not from the filtered list, so each chip
 * keeps its number whichever is selected.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import type { OvGitFilter } from '@/data/ovgit/home';
import { filterCounts, homeRepositories, OVGIT_FILTER_LABELS, OVGIT_FILTERS } from '@/data/ovgit/home';
import { ovgitHomeQuery } from '@/data/ovgit/queries';
import type { OvGitHomeItem } from '@/data/ovgit/records';
import { OVGIT_TEXT, repositorySubtitle } from '@/data/ovgit/words';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ChipRow } from '@/ui/components/keys/chip';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { CountPill } from '@/ui/components/marks/count-pill';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

import { CardList } from './card-list';

/** Every repository that the person can reach. */
export function OvGitHome() {
  const [filter, setFilter] = useState<OvGitFilter>('all');
  const { data, error, refetch } = useQuery(ovgitHomeQuery);
  // Before the answer arrives every count is taken from an empty list. The chips are held back
  // until there is data or an error, so these early counts are not shown as if they were real.
  // Later counts.all tells the two empty states apart: no repositories at all, or none that match
  // the filter.
  const counts = filterCounts(data ?? []);
  return (
    <Screen>
      <ScreenHeader title={OVGIT_TEXT.title} subtitle="Repositories" />
      <CardList
        read={{ data: data && homeRepositories(data, { filter }), error }}
        rowOf={repositoryRow}
        above={
          // Their counts would push the chips aside.
          data || error ? (
            <ChipRow
              items={OVGIT_FILTERS.map((id) => ({ id, label: OVGIT_FILTER_LABELS[id], count: counts[id] }))}
              selected={filter}
              onSelect={setFilter}
            />
          ) : undefined
        }
        empty={
          counts.all === 0 ? (
            <EmptyState icon="fork" title={OVGIT_TEXT.empty} body={OVGIT_TEXT.emptyHint} />
          ) : (
            <EmptyState icon="fork" title={OVGIT_TEXT.noMatch} />
          )
        }
        onRefresh={refetch}
      />
    </Screen>
  );
}

/**
 * Sits outside the component because it needs nothing but the item, so the list gets the same
 * function on each render. A starred repository shows the star in place of the usual icon.
 */
function repositoryRow(item: OvGitHomeItem): ListRowProps {
  const { id, name } = item.repository;
  return {
    testID: `repository-${id}`,
    icon: item.starred ? 'star' : 'fork',
    title: name,
    subtitle: repositorySubtitle(item),
    subtitleLines: 3,
    trailing: <CountPill count={item.open_pulls} />,
    chevron: true,
    onPress: () => go.to({ pathname: '/ovgit/[id]', params: { id } }),
  };
}
