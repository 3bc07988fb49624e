/*
 * Shows the release notes that `unseenNotes` picks out of the query's data, each with its date,
 * title and points, and draws nothing when there are none. Dismiss only starts a mutation: the
 * card keeps no hidden flag of its own, so it stays until the query's data changes and
 * `unseenNotes` gives back an empty list. The key at the foot leads to the about page and leaves
 * the notes unseen.
 */
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { UI_LOCALE } from '@/core/hub/time-words';
import { dateOf } from '@/data/calendar/days';
import { useDismissWhatsNew } from '@/data/whats-new/changes';
import { unseenNotes, whatsNewQuery } from '@/data/whats-new/queries';
import type { WhatsNewNote } from '@/data/whats-new/records';
import { Key } from '@/ui/components/key';
import { Surface } from '@/ui/components/surface';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

// Made once: making a format takes a phone milliseconds.
const fullDate = new Intl.DateTimeFormat(UI_LOCALE, { day: 'numeric', month: 'long', year: 'numeric' });

/** The release notes that the person has not seen yet. */
export function WhatsNewCard() {
  const { data } = useQuery(whatsNewQuery);
  const dismiss = useDismissWhatsNew();
  // `data` is undefined until the query has a result and is handed over as it is, so `unseenNotes`
  // has to answer with an array in that case too.
  const notes = unseenNotes(data);
  // This return has to stay below both hooks, as React needs the same hooks in the same order on
  // each render.
  if (notes.length === 0) return null;
  return (
    <Surface kind="flat" testID="whats-new" style={styles.card}>
      <View style={styles.head}>
        <Txt variant="strong" numberOfLines={1} style={styles.title}>
          {"What's new in Orvane"}
        </Txt>
        <Key testID="whats-new-dismiss" label="Dismiss" kind="quiet" size="sm" onPress={() => dismiss.mutate()} />
      </View>
      {notes.map((note) => (
        <Note key={note.id} note={note} />
      ))}
      <View style={styles.foot}>
        <Key
          testID="whats-new-all"
          icon="info"
          label="All release notes"
          kind="quiet"
          size="sm"
          onPress={() => router.push('/about')}
        />
      </View>
    </Surface>
  );
}

/**
 * The text of an item is also its React key, so the items within one note have to differ.
 */
const Note = ({ note: { date, title, items } }: { note: WhatsNewNote }) => (
  <View style={styles.note}>
    <Txt variant="caps" tone="faint">
      {fullDate.format(dateOf(date))}
    </Txt>
    <Txt variant="smallStrong">{title}</Txt>
    {items.map((item) => (
      <View key={item} style={styles.item}>
        <Txt variant="small" tone="muted">
          •
        </Txt>
        <Txt variant="small" tone="muted" style={styles.text}>
          {item}
        </Txt>
      </View>
    ))}
  </View>
);

/**
 * `title` takes the width that the Dismiss key leaves, and `text` the width beside the bullet, so
 * a long item wraps without running under its bullet.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.md, paddingVertical: SPACE.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingLeft: SPACE.lg, paddingRight: SPACE.xs },
  title: { flex: 1 },
  note: { gap: SPACE.xxs, paddingHorizontal: SPACE.lg },
  item: { flexDirection: 'row', gap: SPACE.sm },
  text: { flex: 1 },
  foot: { flexDirection: 'row', paddingHorizontal: SPACE.xs },
});
