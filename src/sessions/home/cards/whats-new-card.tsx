/*
 * Draws the unseen release notes as one card, or nothing when there are none. The query's answer
 * goes through `useHeldBack` before the unseen notes are picked from it. Dismissing is a mutation
 * without arguments, so it concerns the notes as a whole and not a single one.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { ReleaseNote } from '@/common/first-steps/release-note';
import { useDismissWhatsNew } from '@/data/whats-new/changes';
import { unseenNotes, whatsNewQuery } from '@/data/whats-new/queries';
import { go } from '@/shell/go';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { SPACE } from '@/ui/theme/tokens';

/** The release notes that the person has not seen yet. */
export function WhatsNewCard() {
  const { data } = useQuery(whatsNewQuery);
  const dismiss = useDismissWhatsNew();
  // This hook has to run before the early return below, since React needs the same hooks in the
  // same order on every render.
  const notes = unseenNotes(useHeldBack(data));
  // Heading and keys go together with the last note, so no empty frame is left on the tab.
  if (notes.length === 0) return null;
  return (
    <Surface kind="flat" testID="whats-new" style={styles.card}>
      <View style={styles.head}>
        <Txt variant="strong" numberOfLines={1} style={styles.title}>
          {"What's new in Orvane"}
        </Txt>
        <Key testID="whats-new-dismiss" label="Dismiss" kind="quiet" size="sm" onPress={() => dismiss.mutate()} />
      </View>
      <View style={styles.notes}>
        {notes.map((note) => (
          <ReleaseNote key={note.id} note={note} />
        ))}
      </View>
      <View style={styles.foot}>
        <Key
          testID="whats-new-all"
          icon="info"
          label="All release notes"
          kind="quiet"
          size="sm"
          onPress={() => go.to('/about')}
        />
      </View>
    </Surface>
  );
}

/**
 * `flex: 1` on the title takes the free width, which keeps the dismiss key at the far edge.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.xs, paddingVertical: SPACE.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingLeft: SPACE.lg, paddingRight: SPACE.xs },
  title: { flex: 1 },
  notes: { gap: SPACE.md, paddingHorizontal: SPACE.lg },
  foot: { flexDirection: 'row', paddingHorizontal: SPACE.xs },
});
