import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { shortAgo } from '@/core/hub/time-words';
import { shortSha } from '@/data/repositories/words';
import type { DiffSource } from '@/data/sessions/diff-source';
import { BRANCH, LAST_TURN, sameSource, sourceDetail, sourceLabel, UNCOMMITTED } from '@/data/sessions/diff-source';
import { threadCommitsQuery, threadTurnsQuery } from '@/data/sessions/working-copy';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow, RowDivider } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { SheetList } from '@/ui/components/sheets/sheet-list';
import { Line } from '@/ui/components/text/line';
import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

interface Choosing {
  threadId: string;
  /** The changes that are on show. */
  source: DiffSource;
  onPick: (source: DiffSource) => void;
}

interface DiffSourceSheetProps extends Choosing {
  open: boolean;
  onClose: () => void;
  repos: string[];
}

/** Turns and commits are read only while the sheet is open. */
export function DiffSourceSheet({ open, onClose, threadId, repos, source, onPick }: DiffSourceSheetProps) {
  const choosing: Choosing = {
    threadId,
    source,
    onPick(picked) {
      onClose();
      onPick(picked);
    },
  };
  return (
    <Sheet testID="diff-source-sheet" open={open} onClose={onClose} title="Which changes" scroll={false}>
      <Turns {...choosing}>
        <SheetRows inset={SPACE.lg}>
          {[UNCOMMITTED, LAST_TURN, BRANCH].map((own) => (
            <SourceRow key={own.kind} testID={`source-${own.kind}`} own={own} {...choosing} />
          ))}
        </SheetRows>
        <SectionHeader label="Commits on this branch" />
        {repos.map((repo) => (
          <Commits key={repo} repo={repo} named={repos.length > 1} {...choosing} />
        ))}
      </Turns>
    </Sheet>
  );
}

/** The last part of the sheet, as there may be hundreds. The others scroll along above it. */
function Turns({ children, ...choosing }: Choosing & { children: ReactNode }) {
  const turns = useQuery(threadTurnsQuery(choosing.threadId));
  return (
    <SheetList
      data={turns.data?.toReversed()}
      keyOf={({ seq }) => String(seq)}
      initialNumToRender={12}
      header={
        <View style={styles.above}>
          {children}
          <SectionHeader label="Turns" count={turns.data?.length} />
          <QueryState query={turns} loading={<Aside>Loading…</Aside>} empty={<Aside>No turns yet.</Aside>}>
            {() => null}
          </QueryState>
        </View>
      }
      renderItem={({ item: { seq, n, text, at }, index }) => (
        <>
          {index > 0 && <RowDivider inset={SPACE.lg} />}
          <SourceRow testID={`source-turn-${n}`} own={{ kind: 'turn_at', seq, n, text }} at={at} {...choosing} />
        </>
      )}
    />
  );
}

function Commits({ repo, named, ...choosing }: Choosing & { repo: string; named: boolean }) {
  const commits = useQuery(threadCommitsQuery(choosing.threadId, repo));
  return (
    <>
      <Line variant="caps" tone="muted" text={named && repo} />
      <QueryState
        query={commits}
        loading={<Aside>Loading…</Aside>}
        empty={<Aside>No commits beyond its base yet.</Aside>}
      >
        {(all) => (
          <SheetRows inset={SPACE.lg}>
            {all.map(({ sha, summary, at }) => (
              <SourceRow
                key={sha}
                testID={`source-commit-${shortSha(sha)}`}
                own={{ kind: 'commit', repo, sha, summary }}
                at={at}
                {...choosing}
              />
            ))}
          </SheetRows>
        )}
      </QueryState>
    </>
  );
}

function SourceRow({ own, at, testID, source, onPick }: Choosing & { own: DiffSource; at?: string; testID: string }) {
  return (
    <ListRow
      testID={testID}
      title={own.kind === 'commit' ? own.summary : sourceLabel(own)}
      subtitle={own.kind === 'commit' ? shortSha(own.sha) : sourceDetail(own)}
      subtitleLines={1}
      trailing={!!at && <Aside>{shortAgo(at)}</Aside>}
      selected={sameSource(own, source)}
      onPress={() => onPick(own)}
    />
  );
}

const styles = StyleSheet.create({ above: { gap: SPACE.sm, paddingHorizontal: SPACE.lg } });
