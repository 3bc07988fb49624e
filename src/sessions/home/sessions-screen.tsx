/*
 * Draws the Sessions tab as one list that shows either the home items or the results of a search.
 * The thread list, the needs-you result and the readiness of the cards flow into `useSections` and
 * from there into `homeItems`; once the search box reports words, `foundItems` takes over with the
 * grouped hits. `draw` turns an item into its row and reaches back to the hooks for what the item
 * does not carry, such as a reason or a project key. The project filter is shared by the list
 * query, the cards and the start of a new session.
 */
import { useQuery } from '@tanstack/react-query';
import { useDeferredValue, useState } from 'react';
import { StyleSheet } from 'react-native';

import { threadsQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';
import { usePreferences } from '@/data/preferences/queries';
import { useProjectKey } from '@/data/projects/use-project-key';
import { go } from '@/shell/go';
import { useIslandSpace } from '@/shell/tabs/island';
import { Boundary } from '@/ui/components/feedback/boundary';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { SearchBox } from '@/ui/components/fields/search-box';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowList } from '@/ui/components/lists/row-list';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { Screen } from '@/ui/components/pages/screen';
import { Surface } from '@/ui/components/pages/surface';
import { EMPTY_LINE } from '@/ui/components/text/txt';
import { useListening } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { HomeCards } from './cards/home-cards';
import { useCardsKnown } from './cards/use-cards-known';
import { useNeedsYou } from './cards/use-needs-you';
import { ALL_PROJECTS, useProjectFilter } from './cards/use-project-filter';
import { YourDayCard } from './cards/your-day-card';
import type { HomeItem } from './home-items';
import { foundItems, homeItems } from './home-items';
import { homeSubtitle } from './home-sections';
import { useSessionMenu } from './row-menu';
import { FoundSession } from './search/found-session';
import { groupHits, sessionSearchQuery } from './search/session-search';
import { SessionInCard } from './session-in-card';
import { useSections } from './use-sections';

const SEARCH_AFTER_MS = 250;
/**
 * One array for the whole module, so `threads` keeps its identity between renders while there is
 * no data. A literal `[]` in the component would be a new value for the hooks on each render.
 */
const NO_THREADS: Thread[] = [];

/** The first tab: the sessions that need the person, those at work, and the rest in order. */
export function SessionsScreen() {
  const islandSpace = useIslandSpace();
  const filter = useProjectFilter();
  // Set by the search box through `onWords`. This one value decides which items are drawn, the
  // list's test id and the words of the empty state, so these change together.
  const [words, setWords] = useState('');

  // Both queries take this flag: while it is false, changes in the query cache do not draw this
  // screen anew.
  const subscribed = useListening();
  // `||` and not `??`, so that an empty project becomes undefined too and the list is asked for
  // without a project.
  const list = useQuery({ ...threadsQuery(filter.project || undefined), subscribed });
  const threads = list.data ?? NO_THREADS;
  const needs = useNeedsYou(threads);
  const { session_sort } = usePreferences();
  // `isPending` also ends when the first read fails, so a failure does not hold the cards back
  // from this side. The needs-you result has to be settled as well.
  const cardsKnown = useCardsKnown(!list.isPending, needs.settled);
  // At first only the sessions that are in sight are drawn.
  const firstDrawn = useDeferredValue(cardsKnown, false);
  // The sections are made anew after each answer of the hub, even if the sessions are the same: a snooze may have
  // ended.
  const sections = useSections(threads, list, needs, cardsKnown, session_sort);
  // `groupHits` is a function of its module and not made here, so the query can keep the grouped
  // result while its data is unchanged instead of grouping again on each render.
  const {
    data: found,
    error: searchError,
    isPlaceholderData,
  } = useQuery({ ...sessionSearchQuery(words), select: groupHits, subscribed });
  // In a search its own error goes before the list's. At home, `none` needs a successful read:
  // after a failed first read `threads` is empty too, and that must not be told as having no
  // sessions. `loading` lasts until the cards are known, even if the list has already come.
  const items = words
    ? foundItems({ data: found, error: searchError ?? list.error, isPlaceholderData })
    : homeItems({
        loading: list.isPending || !cardsKnown,
        none: list.isSuccess && threads.length === 0,
        sections,
      });

  const projectKey = useProjectKey();
  const menu = useSessionMenu();
  const startSession = () => go.startSession(filter.project);

  // There is no default case: a new kind of `HomeItem` needs its own case here, or nothing is
  // returned for it.
  function draw(item: HomeItem) {
    switch (item.kind) {
      case 'cards':
        return <HomeCards filter={filter} error={list.error} loading={item.loading} known={cardsKnown} />;
      case 'day':
        return <Boundary>{filter.project === ALL_PROJECTS && <YourDayCard />}</Boundary>;
      case 'section':
        return <ListHeading label={item.title} count={item.count} tone={item.live ? 'accent' : 'faint'} />;
      case 'session':
        // The reason is looked up only for a row with `needing` above 0. Other rows get undefined,
        // even if the map holds a reason for their session.
        return (
          <SessionInCard
            thread={item.thread}
            projectKey={projectKey(item.thread.project_id)}
            reason={item.needing > 0 ? needs.reasons.get(item.thread.id) : undefined}
            needing={item.needing}
            first={item.first}
            last={item.last}
            onAct={menu.run}
            onMenu={menu.open}
          />
        );
      case 'empty':
        // The same function as the plus key in the title, so both start a session with the project
        // that is filtered by.
        return <NoSessions onStart={startSession} />;
      case 'archived':
        return <ArchivedRow />;
      case 'found':
        return (
          <CardCell first={item.first} last={item.last}>
            <FoundSession group={item.group} projectKey={projectKey(item.group.thread.project_id)} />
          </CardCell>
        );
    }
  }

  // Home and search share this header, so the search box keeps its place when the items below it
  // change. `list.data` outlives a later failed read, and with it the subtitle; the empty line
  // stands only until there is data.
  const header = (
    <>
      <LargeTitle
        title="Sessions"
        subtitle={list.data ? homeSubtitle(sections) : EMPTY_LINE}
        actions={
          <IconKey
            testID="new-session"
            icon="plus"
            label="New session"
            kind="primary"
            size={40}
            onPress={startSession}
          />
        }
      />
      <SearchBox
        testID="session-search"
        placeholder="Search names and messages"
        afterMs={SEARCH_AFTER_MS}
        onWords={setWords}
      />
    </>
  );

  // The menu's sheet stands beside the list and not in a row, so it does not depend on the row
  // that opened it still being drawn.
  return (
    <Screen>
      <RowList
        testID={words ? 'search-results' : 'sessions'}
        header={header}
        items={items}
        draw={draw}
        empty={
          <EmptyState
            icon="search"
            title="Nothing found"
            body={`No session says “${words}” in its name, branch or messages.`}
          />
        }
        onRefresh={list.refetch}
        bottom={islandSpace}
        ahead={firstDrawn ? undefined : 0}
      />
      {menu.sheet}
    </Screen>
  );
}

const NoSessions = ({ onStart }: { onStart: () => void }) => (
  <EmptyState
    icon="agent"
    title="No sessions yet"
    body="Start one here: pick a project, say what to do, and it runs on your computer under your own login."
    action={<Key icon="plus" label="New session" kind="primary" onPress={onStart} />}
  />
);

const ArchivedRow = () => (
  <Surface kind="flat" style={styles.archived}>
    <ListRow
      testID="open-archived"
      icon="archive"
      title="Archived"
      subtitle="Sessions put away, ready to bring back"
      chevron
      onPress={() => go.to('/archived')}
    />
  </Surface>
);

const styles = StyleSheet.create({
  archived: { marginHorizontal: SPACE.lg, marginTop: SPACE.xl },
});
