import { useQueries } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { commitSuggestion } from '@/data/models/prefill';
import type { DiffSource } from '@/data/sessions/diff-source';
import { encodeSource, noChanges, sourceDetail, sourceLabel, sourceRepos } from '@/data/sessions/diff-source';
import { reviewDiffQuery } from '@/data/sessions/working-copy';
import { go } from '@/shell/go';
import { DiffCounts } from '@/ui/code/diff-counts';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { Chip } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { CardRow } from '@/ui/components/lists/card-cell';
import { RowList } from '@/ui/components/lists/row-list';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Aside, Detail } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { asAdvice } from '../git/git-advice';
import { NotThereYet } from '../not-there-yet';
import { PanelFrame } from '../panel-frame';
import { diffHref } from '../panel-links';
import { useSession } from '../use-session';
import { WithWorkingCopy } from '../with-working-copy';

import type { ChangeItem } from './change-items';
import { changeItems } from './change-items';
import { ChangedFileRow, FILE_INSET, RepoHeading } from './change-rows';
import { CommitKey, useCommitKeySpace } from './commit-key';
import { DiffSourceSheet } from './diff-source-sheet';
import { PullKey } from './pull-key';

const TRY_ANOTHER = 'Pick another source above to see what the agent did before.';

/** The files that a session changed, by repository. */
export function ChangesList({ id, source }: { id: string; source: DiffSource }) {
  const { c } = useTheme();
  const bottom = useCommitKeySpace();
  const [hideTests, setHideTests] = useState(false);
  const [picking, setPicking] = useState(false);

  const session = useSession(id);
  const repos = sourceRepos(source, session.repos);
  const diffs = useQueries({
    queries: repos.map((repo) => ({ ...reviewDiffQuery(id, source, repo), enabled: session.live })),
    subscribed: useFocused(),
  });
  const entries = repos.map((repo, at) => ({
    repo,
    info: session.t?.repos.find(({ name }) => name === repo),
    diff: diffs[at]?.data,
    error: asAdvice(diffs[at]?.error ?? null),
  }));
  const { items, added, removed, files, tests } = changeItems(entries, noChanges(source), hideTests);
  const against = entries.find(({ diff }) => diff?.against)?.diff?.against;
  const uncommitted = source.kind === 'uncommitted' && session.live;
  const clean = entries.flatMap(({ repo, diff }) => (diff?.files.length === 0 ? [{ repo, diff }] : []));

  function draw(item: ChangeItem) {
    switch (item.kind) {
      case 'repo':
        return <RepoHeading item={item} />;
      case 'file':
        return (
          <CardRow first={item.first} last={item.last} inset={FILE_INSET}>
            <ChangedFileRow
              file={item.file}
              counts={item.counts}
              onPress={() => go.to(diffHref(id, item.file.path, item.repo, source))}
            />
          </CardRow>
        );
      case 'note':
        return (
          <PageBlocks>
            <Aside>{item.text}</Aside>
          </PageBlocks>
        );
      case 'waiting':
        return <NotThereYet error={item.error} rows={3} />;
    }
  }

  const header = (
    <View style={styles.header}>
      <View style={styles.line}>
        <Key
          testID="diff-source"
          icon="diff"
          trailingIcon="chevronDown"
          label={sourceLabel(source)}
          size="sm"
          onPress={() => setPicking(true)}
        />
        {diffs.some(({ isLoading }) => isLoading) && (
          <ActivityIndicator accessibilityLabel="Loading" size="small" color={c['color-faint']} />
        )}
      </View>
      <View style={styles.line}>
        <Detail numberOfLines={2} style={styles.detail}>
          {sourceDetail(source, against)}
        </Detail>
        {files > 0 && <DiffCounts added={added} removed={removed} />}
      </View>
      {tests > 0 && (
        <View style={styles.line}>
          <Chip
            testID="hide-tests"
            icon="filter"
            label="Hide test files"
            count={tests}
            selected={hideTests}
            onPress={() => setHideTests(!hideTests)}
          />
        </View>
      )}
    </View>
  );

  return (
    <PanelFrame id={id} panel="changes" title="Changes">
      <WithWorkingCopy session={session} icon="diff" title="No changes to show">
        <RowList
          testID="changes-list"
          header={header}
          items={withStates(session.thread, () => items)}
          draw={draw}
          empty={<EmptyState icon="checkCircle" title={noChanges(source)} body={uncommitted ? TRY_ANOTHER : ''} />}
          onRefresh={() => [session.thread, ...diffs].map(({ refetch }) => refetch())}
          bottom={bottom}
        />
      </WithWorkingCopy>
      <CommitKey
        threadId={id}
        repos={uncommitted ? entries.filter(({ diff }) => diff?.files.length).map(({ repo }) => repo) : []}
        files={files}
        fallback={commitSuggestion(session.t?.title ?? '')}
      />
      {session.t && (
        <PullKey
          thread={session.t}
          projectKey={session.projectKey}
          copies={uncommitted && clean.length === repos.length ? clean : []}
        />
      )}
      <DiffSourceSheet
        open={picking}
        onClose={() => setPicking(false)}
        threadId={id}
        repos={session.repos}
        source={source}
        onPick={(picked) => router.setParams({ source: encodeSource(picked) })}
      />
    </PanelFrame>
  );
}

const styles = StyleSheet.create({
  header: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  detail: { flex: 1 },
});
