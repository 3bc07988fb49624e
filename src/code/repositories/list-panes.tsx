// The panes of a repository that are one list each.
import { useInfiniteQuery, useQuery } from '@tanstack/react-query';

import { shortAgo } from '@/core/hub/time-words';
import { activityQuery, branchDetailsQuery, historyQuery, tagsQuery } from '@/data/ovgit/queries';
import { activityLine, branchSubtitle, tagSubtitle } from '@/data/ovgit/words';
import { EmptyState } from '@/ui/components/feedback/empty-state';

import { CardList } from './card-list';
import { commitRow, openCommit } from './commit-row';
import type { Copy } from './copy';
import { paneList } from './copy';

/** The newest commits of the branch. */
export function CommitsPane({ copy }: { copy: Copy }) {
  // The query is an infinite one, but the pane asks for no further page and flattens the answer
  // into a plain array, which is what paneList expects.
  const history = useInfiniteQuery({
    ...historyQuery(copy.id, copy.ref, ''),
    enabled: copy.ready,
    // Pages after the first are left out even if the cache holds them. An answer without pages
    // becomes an empty list.
    select: ({ pages }) => pages[0]?.commits ?? [],
  });
  return <CardList {...paneList(copy, history)} rowOf={(commit) => commitRow(copy.id, commit)} />;
}

/**
 * These rows have no onPress: the pane lists branches, and switching to one is done with the
 * picker of the screen.
 */
export function BranchesPane({ copy }: { copy: Copy }) {
  const branches = useQuery({ ...branchDetailsQuery(copy.id), enabled: copy.ready });
  return (
    <CardList
      {...paneList(copy, branches)}
      rowOf={(branch) => ({
        testID: `branch-${branch.name}`,
        icon: branch.protected ? 'lock' : 'branch',
        title: branch.name,
        titleLines: 3,
        subtitle: branchSubtitle(branch),
      })}
    />
  );
}

/**
 * Handed to paneList, which passes it on once the copy is ready, so a repository still being
 * copied is not said to have no releases.
 */
const NO_RELEASES = (
  <EmptyState icon="tag" title="No releases yet" body="Tags and releases made on the web or pushed show here." />
);

export function ReleasesPane({ copy }: { copy: Copy }) {
  const tags = useQuery({ ...tagsQuery(copy.id), enabled: copy.ready });
  return (
    <CardList
      {...paneList(copy, tags, NO_RELEASES)}
      rowOf={(tag) => ({
        testID: `tag-${tag.name}`,
        icon: 'tag',
        title: tag.title ? `${tag.name} · ${tag.title}` : tag.name,
        titleLines: 2,
        subtitle: tagSubtitle(tag, shortAgo),
        chevron: true,
        // A tag leads to the page of the commit it points at.
        onPress: () => openCommit(copy.id, tag.sha),
      })}
    />
  );
}

/**
 * Every kind that begins with 'pull' shares one icon, so 'pull' with any ending gets
 * 'pullRequest'. The match on 'release' is exact, and whatever is left over, unknown kinds
 * included, is drawn as a push.
 */
function activityIcon(kind: string) {
  if (kind.startsWith('pull')) return 'pullRequest';
  return kind === 'release' ? 'tag' : 'push';
}

/** What has happened in the repository. The hub knows that without a copy of it. */
export function ActivityPane({ copy }: { copy: Copy }) {
  // Unlike the other panes this one has no enabled flag and goes around paneList, which would
  // blank the list until the copy is ready. For the same reason its refresh reads both queries
  // without asking copy.ready.
  const activity = useQuery(activityQuery(copy.id));
  return (
    <CardList
      read={activity}
      empty={<EmptyState icon="commit" title="Nothing has happened here yet" />}
      onRefresh={() => [copy.refetch(), activity.refetch()]}
      rowOf={(item) => ({
        icon: activityIcon(item.kind),
        title: activityLine(item),
        titleLines: 3,
        subtitle: shortAgo(item.at),
      })}
    />
  );
}
