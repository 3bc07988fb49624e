import type { ReactNode } from 'react';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { KeyProps } from '@/ui/components/keys/key';
import { Key, KEY_HEIGHT } from '@/ui/components/keys/key';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';
import { SPACE } from '@/ui/theme/tokens';

import { CommitSheet } from '../git/commit-sheet';
import { commitLabel } from '../git/git-rows';

const useKeyBottom = () => useSafeAreaInsets().bottom + SPACE.md;

/** How much room a list leaves at its end for the key. */
export const useCommitKeySpace = () => useKeyBottom() + KEY_HEIGHT.lg + SPACE.lg;

/** The key for the next step, which floats at the bottom. The children stand above it. */
export function BottomKey({ children, ...key }: KeyProps & { children?: ReactNode }) {
  useTapsHeldFor(key.icon ?? '');
  return (
    <View style={[styles.place, { bottom: useKeyBottom() }]}>
      {children}
      <Key {...key} kind="primary" size="lg" wide />
    </View>
  );
}

interface RepoKeyProps extends Omit<KeyProps, 'onPress'> {
  /** The repositories in which the step can be taken. Without any there is no key. */
  repos: string[];
  /** The question that is asked when there are several. */
  question: string;
  onPick: (repo: string) => void;
}

/** The key for a step that is taken in one repository. */
export function RepoKey({ repos, question, onPick, ...key }: RepoKeyProps) {
  const [asking, setAsking] = useState(false);
  const [first, another] = repos;
  const pick = () => (another === undefined ? onPick(first ?? '') : setAsking(true));
  return (
    <>
      {repos.length > 0 && <BottomKey {...key} onPress={pick} />}
      <ActionMenu
        open={asking}
        onClose={() => setAsking(false)}
        title={question}
        actions={repos.map((name) => ({ id: name, label: name, icon: key.icon, onPress: () => onPick(name) }))}
      />
    </>
  );
}

interface CommitKeyProps {
  threadId: string;
  /** The repositories that have something to commit. */
  repos: string[];
  files: number;
  fallback: string;
}

export function CommitKey({ threadId, repos, files, fallback }: CommitKeyProps) {
  const [chosen, choose] = useState<string>();
  const repo = useKept(chosen);
  return (
    <>
      <RepoKey
        testID="changes-commit"
        icon="commit"
        label={commitLabel(files)}
        repos={repos}
        question="Commit which repository"
        onPick={choose}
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
  place: { position: 'absolute', left: SPACE.lg, right: SPACE.lg, gap: SPACE.sm },
});
