/*
 * Shows what a search found, by name or by text. Both searches turn their data into `FoundItem`
 * rows and give them to `Found`, which draws a row by its kind and opens the file when a person
 * presses it. Names are ranked here from a list of all files, with a new ranking for each query;
 * text is looked up by a request for each submitted query. Loading and errors pass through
 * `withAdvice` and `withStates` in both.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { fileListQuery, fileSearchQuery } from '@/data/sessions/working-copy';
import { go } from '@/shell/go';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import type { RowListProps } from '@/ui/components/lists/row-list';
import { RowList } from '@/ui/components/lists/row-list';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { withAdvice } from '../git/git-advice';
import { fileHref } from '../panel-links';

import type { FoundItem } from './found-items';
import { foundText, matchItems, nameItems } from './found-items';
import { ChangeDot } from './tree-row-view';
import { useRanked } from './use-ranked';
import { useStatuses } from './use-statuses';

/** Every letter draws all rows again, so few are drawn beyond those in sight. */
const NAMES_AHEAD = 100;

interface ResultsProps {
  id: string;
  repo: string;
  query: string;
}

/** Ranked on the phone, while the person types. */
export function NameResults({ id, repo, query }: ResultsProps) {
  // The list does not depend on the query, so typing ranks the same data again and asks for
  // nothing new. `ranked` lags behind the typing and carries its own query, so a "No file matches"
  // row names the words that were really ranked.
  const { data, error } = useQuery({ ...fileListQuery(id, repo), subscribed: useFocused() });
  const ranked = useRanked(data, query);
  const items = withStates(withAdvice({ data: ranked, error }), nameItems);
  return <Found id={id} repo={repo} items={items} ahead={NAMES_AHEAD} />;
}

/** Searched on the device, for a query that was submitted. */
export function TextResults({ id, repo, query }: ResultsProps) {
  // The hook has to run before the early return below, as hooks must be called in the same order
  // on every draw. `enabled` keeps it from asking for an empty query.
  const search = useQuery({ ...fileSearchQuery(id, repo, { query }), enabled: query !== '', subscribed: useFocused() });
  if (query === '') {
    return (
      <EmptyState
        icon="search"
        title="Search in files"
        body="Press search on the keyboard: the session's device looks through every file."
      />
    );
  }
  return (
    <Found
      id={id}
      repo={repo}
      query={query}
      items={withStates(withAdvice(search), (found) => matchItems(found, query))}
    />
  );
}

/** `query` is the text that was found. */
type FoundProps = Omit<ResultsProps, 'query'> &
  Partial<Pick<ResultsProps, 'query'>> &
  Pick<RowListProps<FoundItem>, 'items' | 'ahead'>;

/**
 * `query` is passed for text results and goes into the link of a found line, together with its
 * line number. Name results leave it out and set `ahead` instead.
 */
function Found({ id, repo, query, items, ahead }: FoundProps) {
  const statuses = useStatuses(id, repo);

  function draw(item: FoundItem) {
    switch (item.kind) {
      case 'file':
        return <FoundFile id={id} repo={repo} path={item.path} changed={statuses.has(item.path)} />;
      case 'heading':
        return (
          <View style={styles.heading}>
            <Txt variant="monoSmall" tone="muted" numberOfLines={1} ellipsizeMode="head" accessibilityRole="header">
              {item.path}
            </Txt>
          </View>
        );
      // `foundText` picks the part of the line to show. In a line indented by 4, a match at column
      // 51 gives a start of 51 - 1 - 12 = 38, which is past 4 + 12, so the row begins there with
      // "…". At column 20 the start would be 7, so the row begins after the indent.
      case 'match': {
        const { path, line } = item.match;
        return (
          <ListRow
            testID={`match-${path}:${line}`}
            leading={
              <Txt variant="monoSmall" tone="faint" style={styles.line}>
                {line}
              </Txt>
            }
            title={foundText(item.match)}
            onPress={() => go.to(fileHref(id, path, repo, line, query))}
          />
        );
      }
      // This row comes from the search's own answer, so it stands for a finished search without a
      // match and not for one under way.
      case 'none':
        return <EmptyState icon="search" title={item.text} />;
      case 'cut':
        return (
          <PageBlocks>
            <Aside>{item.text}</Aside>
          </PageBlocks>
        );
    }
  }

  return <RowList testID="files-found" items={items} draw={draw} ahead={ahead} />;
}

/**
 * The title is just the last part of the path, so files of the same name sound alike. The label
 * therefore reads the whole path aloud. `changed` is true for a file with an uncommitted change.
 */
const FoundFile = ({ id, repo, path, changed }: { id: string; repo: string; path: string; changed: boolean }) => (
  <ListRow
    testID={`found-${path}`}
    icon="file"
    title={baseNameOf(path)}
    subtitle={parentOf(path)}
    subtitleLines={1}
    accessibilityLabel={path}
    trailing={changed && <ChangeDot />}
    onPress={() => go.to(fileHref(id, path, repo))}
  />
);

const styles = StyleSheet.create({
  heading: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.lg, paddingBottom: SPACE.xs },
  line: { minWidth: 32, textAlign: 'right' },
});
