import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ActionMenu } from '@/ui/components/action-menu';
import { Key, KEY_HEIGHT } from '@/ui/components/key';
import { useKept } from '@/ui/hooks/use-kept';
import { SPACE } from '@/ui/theme/tokens';

import { CommitSheet } from '../git/commit-sheet';
import { commitLabel } from '../git/git-rows';

const useKeyBottom = () => useSafeAreaInsets().bottom + SPACE.md;

/** The room that a list leaves for the key. */
export const useCommitKeySpace = () => useKeyBottom() + KEY_HEIGHT.lg + SPACE.lg;

export interface CommitKeyProps {
  threadId: string;
  /** Those that have something to commit. Without any there is no key. */
  repos: string[];
  files: number;
  fallback: string;
}

/** Floats at the bottom and opens the commit sheet, after asking for which repository when there are several. */
export function CommitKey({ threadId, repos, files, fallback }: CommitKeyProps) {
  const bottom = useKeyBottom();
  const [asking, setAsking] = useState(false);
  const [chosen, choose] = useState<string>();
  const repo = useKept(chosen);
  return (
    <>
      {repos.length > 0 && (
        <View style={[styles.place, { bottom }]}>
          <Key
            testID="changes-commit"
            icon="commit"
            label={commitLabel(files)}
            kind="primary"
            size="lg"
            wide
            onPress={() => (repos.length === 1 ? choose(repos[0]) : setAsking(true))}
          />
        </View>
      )}
      <ActionMenu
        open={asking}
        onClose={() => setAsking(false)}
        title="Commit which repository"
        actions={repos.map((name) => ({ id: name, label: name, icon: 'commit', onPress: () => choose(name) }))}
      />
      <CommitSheet
        open={repo.open}
        onClose={() => choose(undefined)}
        threadId={threadId}
        repo={repo.value ?? ''}
        fallback={fallback}
      />
    </>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: SPACE.lg, right: SPACE.lg },
});
