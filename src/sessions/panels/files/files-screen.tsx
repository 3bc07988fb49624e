/*
 * Shows one session's files in a panel and lets a person search them by name or by content.
 * `FileTree` reads the session and hands it to `Finder`, which holds the typed text, the mode, the
 * repository and the open folders. With a blank search box the folder tree is drawn. Otherwise the
 * mode picks the results: names follow the text as it is typed, while text in files follows
 * `submitted`, which changes on the keyboard's search key, on a switch to that mode, or on
 * clearing.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { toggled } from '@/lib/toggled';
import { TextBox } from '@/ui/components/fields/text-box';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Segmented } from '@/ui/components/keys/segmented';
import { HIT, SPACE } from '@/ui/theme/tokens';

import { PanelFrame } from '../panel-frame';
import { RepoChips } from '../repo-chips';
import { pickRepo, useSession } from '../use-session';
import { WithWorkingCopy } from '../with-working-copy';

import { Folders } from './folders';
import { NameResults, TextResults } from './search-results';

const MODES = [
  { id: 'names', label: 'File names' },
  { id: 'text', label: 'Text in files' },
] as const;

type Mode = (typeof MODES)[number]['id'];

interface FileTreeProps {
  id: string;
  wantedRepo?: string;
}

/** A session's working copy: its tree, or what a search finds in it. */
export function FileTree({ id, wantedRepo }: FileTreeProps) {
  const session = useSession(id);
  return (
    <PanelFrame id={id} panel="files" title="Files">
      <Finder id={id} wantedRepo={wantedRepo} session={session} />
    </PanelFrame>
  );
}

/** Holds what is typed, so that a letter does not draw the frame again. */
function Finder({ id, wantedRepo, session }: FileTreeProps & { session: ReturnType<typeof useSession> }) {
  // `wantedRepo` is just the starting value: a later change of the prop does not move a person who
  // is already here. The repository is settled by `pickRepo` on each draw, and is '' until the
  // session has its thread.
  const [chosen, setChosen] = useState(wantedRepo);
  const repo = session.t ? pickRepo(session.t, chosen) : '';
  // Kept here and not in `Folders`, which is unmounted during a search. So the same folders are
  // open when the search is cleared.
  const [open, setOpen] = useState<string[]>([]);

  const [text, setText] = useState('');
  const [mode, setMode] = useState<Mode>('names');
  const [submitted, setSubmitted] = useState('');
  const words = text.trim();

  // The open paths belong to the repository that was left, so they go with it. `NameResults` is
  // keyed by the repository for a like reason: its ranking outlives a change of query, and must
  // not outlive a change of repository.
  function showRepo(name: string) {
    setChosen(name);
    setOpen([]);
  }

  // Going to text counts as submitting, so words typed for a name search are looked for at once,
  // without another press on the keyboard.
  function searchIn(next: Mode) {
    setMode(next);
    if (next === 'text') setSubmitted(words);
  }

  function clear() {
    setText('');
    setSubmitted('');
  }

  const toggle = (folder: string) => setOpen(toggled(open, folder));

  return (
    <WithWorkingCopy session={session} icon="folder" title="No files to show">
      <View style={styles.head}>
        <View style={styles.search}>
          <View style={styles.box}>
            <TextBox
              testID="files-search"
              placeholder={mode === 'names' ? 'Find a file by name' : 'Find text in files'}
              autoCapitalize="none"
              autoCorrect={false}
              returnKeyType="search"
              value={text}
              onChangeText={setText}
              onSubmitEditing={() => setSubmitted(words)}
            />
          </View>
          {words !== '' && (
            <IconKey testID="files-search-clear" icon="close" label="Clear search" size={HIT - 4} onPress={clear} />
          )}
        </View>
        {words !== '' && <Segmented testID="files-search-mode" segments={MODES} value={mode} onChange={searchIn} />}
        <RepoChips testID="files-repos" repos={session.repos} shown={repo} onPick={showRepo} />
      </View>
      {words === '' && <Folders id={id} repo={repo} open={open} onToggle={toggle} />}
      {words !== '' && mode === 'names' && <NameResults key={repo} id={id} repo={repo} query={words} />}
      {words !== '' && mode === 'text' && <TextResults id={id} repo={repo} query={submitted} />}
    </WithWorkingCopy>
  );
}

const styles = StyleSheet.create({
  head: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.xs },
  search: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  box: { flex: 1 },
});
