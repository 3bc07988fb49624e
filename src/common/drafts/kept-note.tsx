import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Notice } from '@/ui/components/feedback/notice';
import { Key, KEY_HEIGHT } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { KeptForm } from './kept-form';

const LINES_OF_THEIRS = 8;

/**
 * A note at the top of a form, which says that its words are from before, or that somebody else has written there
 * meanwhile.
 */
export function KeptNote<Form>({ kept }: { kept: KeptForm<Form> }) {
  const { found, theirs, startAfresh, takeTheirs, keepMine } = kept;
  const [wasFound] = useState(found);
  if (theirs !== undefined) return <ChangedMeanwhile theirs={theirs} onTake={takeTheirs} onKeep={keepMine} />;
  if (found) return <FoundWords onStartAfresh={startAfresh} />;
  // Without its place the form would move under the finger, and its first field under the toast.
  return wasFound && <View style={styles.place} />;
}

interface ChangedMeanwhileProps {
  theirs: string;
  onTake: () => void;
  onKeep: () => void;
}

/** Asks whose words count, before the person's are put over somebody else's. */
export const ChangedMeanwhile = ({ theirs, onTake, onKeep }: ChangedMeanwhileProps) => (
  <View testID="changed-meanwhile" style={styles.question}>
    <Notice tone="warning" title="Changed meanwhile" message="Since you began to write, this was put here:" />
    <Surface kind="inset" style={styles.theirs}>
      <Txt variant="small" numberOfLines={LINES_OF_THEIRS}>
        {theirs || 'Nothing'}
      </Txt>
    </Surface>
    <Wrap>
      <Key testID="take-theirs" label="Take this" size="sm" onPress={onTake} />
      <Key testID="keep-mine" label="Keep mine" size="sm" onPress={onKeep} />
    </Wrap>
  </View>
);

export const FoundWords = ({ onStartAfresh }: { onStartAfresh: () => void }) => (
  <View testID="kept-words" style={styles.line}>
    <Detail style={styles.words}>Your words from before</Detail>
    <Key testID="start-afresh" label="Start afresh" kind="ghost" size="sm" onPress={onStartAfresh} />
  </View>
);

const styles = StyleSheet.create({
  question: { gap: SPACE.sm },
  theirs: { padding: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
  place: { height: KEY_HEIGHT.sm },
});
