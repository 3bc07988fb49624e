/*
 * Lets a person narrow a project's issues by words and by chips, and lists what is left. The words
 * and the chips are held in two states and merged on each render into one search, from which
 * listFilter makes the filter of the query. The same merged search decides which empty message
 * fits: one that offers to clear the filters, or one that suits the chosen tab.
 */
import { useQuery } from '@tanstack/react-query';
import type { ReactElement } from 'react';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IssueSearch, StateTab } from '@/data/issues/issue-search';
import { DEFAULT_STATE_TAB, isNarrowed } from '@/data/issues/issue-search';
import { issuesQuery } from '@/data/issues/queries';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { SearchBox } from '@/ui/components/fields/search-box';
import { Key } from '@/ui/components/keys/key';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { FilterChips } from './filter-chips';
import { listFilter, withoutFilters } from './issue-filters';
import { IssueSections } from './issue-sections';
import { useIssueLookups } from './use-issue-lookups';

const SEARCH_AFTER_MS = 300;

/** A project's issues, with the search box and the chips that narrow them. */
export function IssuesPane({ projectId, top }: { projectId: string; top: ReactElement }) {
  // Holds only what the chips set, and the chips get this object without the words. As long as no
  // tab is chosen, DEFAULT_STATE_TAB stands in for the empty message.
  const [chosen, setChosen] = useState<IssueSearch>({});
  // The search box reports its words here but does not get them back, so setting this state
  // changes the query and not what the box shows.
  const [words, setWords] = useState('');
  // Counts how often the filters were cleared. A new number makes a new search box, which is empty.
  const [clearings, setClearings] = useState(0);
  // Empty words become undefined, so an emptied box counts as no search.
  const search = { ...chosen, q: words || undefined };

  // The filter goes into the query, so another search is another query. While the screen is not
  // focused, `subscribed` is false and changes in the query do not redraw the pane.
  const issues = useQuery({ ...issuesQuery(projectId, listFilter(search)), subscribed: useFocused() });
  const lookups = useIssueLookups(projectId);

  // All three steps belong together. Without the new count the box would keep showing the old
  // words above a list that no longer follows them.
  function clear() {
    setChosen(withoutFilters(chosen));
    setWords('');
    setClearings(clearings + 1);
  }

  const header = (
    <>
      <PageBlocks>{top}</PageBlocks>
      <View style={styles.search}>
        <SearchBox
          key={clearings}
          testID="issue-search"
          placeholder="Search issues"
          afterMs={SEARCH_AFTER_MS}
          onWords={setWords}
        />
      </View>
      <View style={styles.chips}>
        <FilterChips search={chosen} lookups={lookups} onChange={setChosen} />
      </View>
    </>
  );

  return (
    <IssueSections
      issues={issues}
      labels={lookups.labels}
      members={lookups.members}
      header={header}
      empty={
        isNarrowed(search) ? (
          <NothingMatches onClear={clear} />
        ) : (
          <NoIssues projectId={projectId} tab={chosen.state ?? DEFAULT_STATE_TAB} />
        )
      }
      onRefresh={issues.refetch}
    />
  );
}

const NothingMatches = ({ onClear }: { onClear: () => void }) => (
  <EmptyState
    icon="filter"
    title="Nothing matches"
    body="No issue passes these filters."
    action={<Key testID="clear-filters" label="Clear filters" onPress={onClear} />}
  />
);

/**
 * The Record type demands a title for each tab, so a new tab does not compile until it has one.
 */
const EMPTY_TITLES: Record<StateTab, string> = {
  open: 'No open issues',
  done: 'Nothing done yet',
  cancelled: 'Nothing cancelled',
  all: 'No issues yet',
};

/**
 * Only the open tab invites the person to write an issue. The other tabs show their title alone.
 */
const NoIssues = ({ projectId, tab }: { projectId: string; tab: StateTab }) => (
  <EmptyState
    icon="issues"
    title={EMPTY_TITLES[tab]}
    body={tab === 'open' ? 'Write down what needs doing, then start a session on it.' : undefined}
    action={
      tab === 'open' && <Key icon="plus" label="New issue" kind="primary" onPress={() => go.newIssue(projectId)} />
    }
  />
);

const styles = StyleSheet.create({
  search: { paddingTop: SPACE.xs, paddingBottom: SPACE.sm },
  chips: { paddingHorizontal: SPACE.lg },
});
