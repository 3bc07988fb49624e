import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { dotted } from '@/lib/dotted';
import { SessionPress } from '@/sessions/home/session-press';
import { titleOf } from '@/sessions/home/session-words';
import { go } from '@/shell/go';
import { CardCell } from '@/ui/components/card-cell';
import { EmptyState } from '@/ui/components/empty-state';
import { QueryState } from '@/ui/components/query-states';
import { SectionHeader } from '@/ui/components/section-header';
import { SkeletonRows } from '@/ui/components/skeleton';
import { Txt } from '@/ui/components/txt';
import { plainText } from '@/ui/richtext/plain-text';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import type { HitGroup } from './session-search';
import { bestHit, groupHits, hitPlace, sessionSearchQuery } from './session-search';
import { Snippet } from './snippet';

export interface SearchResultsProps {
  /** Without blanks around it, and never empty. */
  query: string;
  projectKey: (projectId: string | undefined) => string | undefined;
}

/** The sessions in which the words were found, each with the place where they stand. */
export function SearchResults({ query, projectKey }: SearchResultsProps) {
  const found = useQuery({ ...sessionSearchQuery(query), select: groupHits, subscribed: useFocused() });
  return (
    <QueryState
      query={found}
      flush
      loading={<SkeletonRows rows={4} />}
      empty={
        <EmptyState
          icon="search"
          title="Nothing found"
          body={`No session says “${query}” in its name, branch or messages.`}
        />
      }
    >
      {(groups) => (
        <View testID="search-results">
          <View style={styles.inset}>
            <SectionHeader label="Found" count={groups.length} />
          </View>
          {groups.map((group, place) => (
            <CardCell key={group.thread.id} first={place === 0} last={place === groups.length - 1}>
              <Found group={group} projectKey={projectKey(group.thread.project_id)} />
            </CardCell>
          ))}
        </View>
      )}
    </QueryState>
  );
}

function Found({ group, projectKey }: { group: HitGroup; projectKey?: string }) {
  const { thread, hits } = group;
  const hit = bestHit(group);
  const place = hitPlace(hit);
  const inTitle = hit.field === 'title';

  function open() {
    const at = hit.seq ? { at: String(hit.seq) } : {};
    go.to({ pathname: '/session/[id]', params: { id: thread.id, ...at } });
  }

  return (
    <SessionPress
      testID={`found-${thread.id}`}
      accessibilityLabel={`${thread.title}, found in ${place}`}
      state={thread.state}
      onPress={open}
    >
      {inTitle ? (
        <Snippet text={hit.snippet} variant="strong" lines={1} />
      ) : (
        <Txt variant="strong" numberOfLines={1}>
          {titleOf(thread)}
        </Txt>
      )}
      <Txt variant="caption" tone="faint" numberOfLines={1}>
        {dotted(projectKey, place, hits.length > 1 && `${hits.length} matches`)}
      </Txt>
      {!inTitle && <Snippet text={hit.field === 'message' ? plainText(hit.snippet) : hit.snippet} />}
    </SessionPress>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SPACE.lg },
});
