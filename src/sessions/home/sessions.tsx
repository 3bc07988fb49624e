/*
 * Builds the first tab from one query for the threads and draws it as a single list. The chosen
 * project picks the query; its threads pass through `useNeedsYou` and `splitThreads` into
 * sections, and `homeItems` makes of these, the search and the loading state the items that `draw`
 * turns into rows. The project and the typed text are the screen's own state, and the text changes
 * the items only after a pause. One session menu serves both the needs-you card and the plain
 * rows.
 */
import { useQuery } from '@tanstack/react-query';
import { router, useIsFocused } from 'expo-router';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { projectsQuery } from '@/core/hub/projects/queries';
import { threadsQuery } from '@/core/hub/threads/queries';
import { useDebounced } from '@/core/hub/use-debounced';
import { splitThreads } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import { GettingStartedCard } from '@/data/first-steps/getting-started-card';
import { usePreferences } from '@/data/preferences/queries';
import { go } from '@/shell/go';
import { useIslandSpace } from '@/shell/tabs/island';
import { AppUpdateCard } from '@/shell/updater/app-update-card';
import { CardCell } from '@/ui/components/card-cell';
import { ChipRow } from '@/ui/components/chip';
import { EmptyState } from '@/ui/components/empty-state';
import { IconKey } from '@/ui/components/icon-key';
import { Key } from '@/ui/components/key';
import { LargeTitle } from '@/ui/components/large-title';
import { ListRow } from '@/ui/components/list-row';
import { Notice } from '@/ui/components/notice';
import { RowList } from '@/ui/components/row-list';
import { Screen } from '@/ui/components/screen';
import { SearchField } from '@/ui/components/search-field';
import { SectionHeader } from '@/ui/components/section-header';
import { SkeletonRows } from '@/ui/components/skeleton';
import { Surface } from '@/ui/components/surface';
import { SPACE } from '@/ui/theme/tokens';

import type { HomeItem } from './home-items';
import { homeItems } from './home-items';
import { homeSubtitle, sessionSections } from './home-sections';
import { NeedsYouCard } from './needs-you-card';
import { SearchResults } from './search-results';
import type { SessionItemProps } from './session-item';
import { SessionItem } from './session-item';
import { useSessionMenu } from './session-menu';
import { useNeedsYou } from './use-needs-you';
import { useProjectKey } from './use-project-key';
import { WhatsNewCard } from './whats-new-card';
import { YourDayCard } from './your-day-card';

/**
 * The selection that stands for no single project: the state at the start, the id of the "All"
 * chip, and the only selection under which the day card is shown.
 */
const ALL = '';
const SEARCH_AFTER_MS = 250;
/** Keeps the subtitle's place, so that nothing moves when it comes. */
const EMPTY_LINE = '\u00a0';
/**
 * Shared by all renders without data, so `threads` does not become a new array each time.
 */
const NO_THREADS: Thread[] = [];

/** The first tab: the sessions that need the person, those at work, and the rest in order. */
export function Sessions() {
  const islandSpace = useIslandSpace();
  const [project, setProject] = useState(ALL);
  // Holds the text exactly as typed, since the field shows it. Trimming here would swallow a space
  // as soon as it is typed between two words.
  const [search, setSearch] = useState('');
  // Trimmed before the wait, so a space at either end is no new search: "fix" and "fix " both give
  // "fix".
  const words = useDebounced(search.trim(), SEARCH_AFTER_MS);

  // The query listens only while this screen has the focus. Changes that reach the cache meanwhile
  // do not draw it anew behind another screen.
  const list = useQuery({ ...threadsQuery(project || undefined), subscribed: useIsFocused() });
  const threads = list.data ?? NO_THREADS;
  const { limited, reasons } = useNeedsYou(threads);
  const { session_sort } = usePreferences();
  // Each answer counts as a change: a snooze may have ended though the sessions are the same.
  const sections = sessionSections(splitThreads(threads, list.dataUpdatedAt, session_sort), limited);
  // `isPending` is true only as long as the query has neither data nor an error, so reading the
  // same list again does not count as loading.
  const items = homeItems({ searching: words !== '', loading: list.isPending, sections });

  const projectKey = useProjectKey();
  const menu = useSessionMenu();
  const startSession = () => go.startSession(project);
  // Made once and placed in both the `cards` and the `found` item, so a failure of the list can be
  // seen during a search too. Without an error it is null and draws nothing.
  const failure = list.error && <Notice message={list.error.message} />;

  // Each kind returns its own row, and nothing stands after the switch: a kind that is added to
  // `HomeItem` must get a case here.
  function draw(item: HomeItem) {
    switch (item.kind) {
      case 'cards':
        // Everything above the sections is one item of the list, so these cards scroll and are
        // spaced as one block. The sessions come from the item, but the reasons are handed over as
        // the whole map, for the card to look up.
        return (
          <View style={styles.cards}>
            <ProjectChips selected={project} onSelect={setProject} />
            {failure}
            <AppUpdateCard />
            <GettingStartedCard />
            <WhatsNewCard />
            {item.loading && <SkeletonRows />}
            <NeedsYouCard
              threads={item.needing}
              reasons={reasons}
              projectKey={projectKey}
              onAct={menu.run}
              onMenu={menu.open}
            />
            {project === ALL && <YourDayCard />}
          </View>
        );
      case 'section':
        return (
          <View style={styles.section}>
            <SectionHeader label={item.title} count={item.count} tone={item.live ? 'accent' : 'faint'} />
          </View>
        );
      case 'session':
        // The two handlers are passed on as they are. An arrow function written here would be new
        // on each render, and the `memo` of `SessionInCard` would then spare no row.
        return (
          <SessionInCard
            thread={item.thread}
            projectKey={projectKey(item.thread.project_id)}
            first={item.first}
            last={item.last}
            onAct={menu.run}
            onMenu={menu.open}
          />
        );
      case 'empty':
        return <NoSessions onStart={startSession} />;
      case 'archived':
        return <ArchivedRow />;
      case 'found':
        // The results get the debounced words and not the raw text, so they follow the same value
        // that made `homeItems` choose this item.
        return (
          <View style={styles.cards}>
            {failure}
            <SearchResults query={words} projectKey={projectKey} />
          </View>
        );
    }
  }

  // The field is bound to `search`, which changes with each key press; everything below the header
  // waits for `words`.
  const header = (
    <>
      <LargeTitle
        title="Sessions"
        subtitle={list.data ? homeSubtitle(threads, limited) : EMPTY_LINE}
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
      <SearchField
        testID="session-search"
        placeholder="Search names and messages"
        value={search}
        onChange={setSearch}
      />
    </>
  );

  // `isRefetching` leaves out the first load, so the list shows no refresh while the skeleton rows
  // stand for the missing sessions.
  return (
    <Screen>
      <RowList
        testID="sessions"
        header={header}
        items={items}
        draw={draw}
        refreshing={list.isRefetching}
        onRefresh={list.refetch}
        bottom={islandSpace}
      />
      {menu.sheet}
    </Screen>
  );
}

/** Every answer of the hub makes new items: `memo` spares the rows whose session is the same. */
const SessionInCard = memo(function SessionInCard({
  first,
  last,
  ...session
}: SessionItemProps & { first: boolean; last: boolean }) {
  // `first` and `last` go to the cell alone, the rest to the session. As `memo` compares them too,
  // a row is drawn again when a neighbour goes and it becomes the first or last of its card.
  return (
    <CardCell first={first} last={last}>
      <SessionItem {...session} />
    </CardCell>
  );
});

function ProjectChips({ selected, onSelect }: { selected: string; onSelect: (project: string) => void }) {
  // Until the projects are read the default is an empty list, which ends in null below, so no
  // chips are shown too early.
  const { data: projects = [] } = useQuery(projectsQuery);
  const own = projects.filter(({ member }) => member);
  // A choice needs two projects of which the person is a member. One gives no chips at all; two
  // give three, with "All" in front.
  if (own.length < 2) return null;
  const chips = [{ id: ALL, label: 'All' }, ...own.map(({ id, key }) => ({ id, label: key }))];
  return <ChipRow testID="project-chips" items={chips} selected={selected} onSelect={onSelect} />;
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
      onPress={() => router.push('/archived')}
    />
  </Surface>
);

/**
 * `cards` spaces both the `cards` and the `found` item, so a change to it moves the home cards and
 * the search results alike.
 */
const styles = StyleSheet.create({
  cards: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm, paddingBottom: SPACE.sm },
  section: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
  archived: { marginHorizontal: SPACE.lg, marginTop: SPACE.xl, overflow: 'hidden' },
});
