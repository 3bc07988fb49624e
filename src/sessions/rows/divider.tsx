/*
 * Sets a short caption in the middle of a row with a hairline on each side, and stacks an optional
 * note and any children beneath it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Line } from '@/ui/components/text/line';
import type { TxtTone } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface DividerProps {
  text: string;
  tone?: TxtTone;
  note?: string;
  /** The most lines that the text takes; 0 for all of it. */
  lines?: number;
  /**
   * Stacked under the note with the same small gap; the rewind row puts its undo key and its error
   * here.
   */
  children?: ReactNode;
}

/** A few words between two hairlines. */
export function Divider({ text, tone = 'faint', note, lines = 4, children }: DividerProps) {
  const { c } = useTheme();
  // One element that is placed twice. Each use has flex 1, so the two hairlines share equally what
  // width the text leaves.
  const rule = <View style={[styles.rule, { backgroundColor: c['color-border'] }]} />;
  return (
    <View style={styles.divider}>
      <View style={styles.line}>
        {rule}
        <Txt variant="caption" tone={tone} numberOfLines={lines || undefined} style={styles.text}>
          {text}
        </Txt>
        {rule}
      </View>
      <Line variant="caption" tone="faint" numberOfLines={3} style={styles.note} text={note} />
      {children}
    </View>
  );
}

/**
 * The cap of 80% makes a long text wrap instead of pushing the hairlines out of the row.
 */
const styles = StyleSheet.create({
  divider: { gap: SPACE.xs, paddingVertical: SPACE.xxs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  rule: { flex: 1, height: StyleSheet.hairlineWidth },
  text: { maxWidth: '80%', textAlign: 'center' },
  note: { alignSelf: 'center', maxWidth: '86%', textAlign: 'center' },
});
