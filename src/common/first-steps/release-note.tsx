/*
 * Draws one release note: its date with an optional mark beside it, then the title and the items
 * as a bulleted list.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateFormat } from '@/core/hub/time-words';
import { dateOf } from '@/data/calendar/days';
import type { WhatsNewNote } from '@/data/whats-new/records';
import { Caps, Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

/**
 * Made once for the module, so all notes share one formatter.
 */
const fullDate = dateFormat({ day: 'numeric', month: 'long', year: 'numeric' });

export interface ReleaseNoteProps {
  note: WhatsNewNote;
  /** Stands beside the date. */
  mark?: ReactNode;
}

/**
 * Only the first ten characters of the date are used, its year, month and day, so a time behind
 * them plays no part. The items serve as their own keys and must differ within a note.
 */
export const ReleaseNote = ({ note: { date, title, items }, mark }: ReleaseNoteProps) => (
  <View style={styles.note}>
    <View style={styles.head}>
      <Caps>{fullDate(dateOf(date.slice(0, 10)))}</Caps>
      {mark}
    </View>
    <Txt variant="strong">{title}</Txt>
    {items.map((item) => (
      <View key={item} style={styles.item}>
        <Detail>•</Detail>
        <Detail style={styles.text}>{item}</Detail>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  note: { gap: SPACE.xxs },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm },
  item: { flexDirection: 'row', gap: SPACE.sm },
  text: { flex: 1 },
});
