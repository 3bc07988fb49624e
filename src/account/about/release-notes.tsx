/*
 * Lists the release notes and marks those the person had not seen. The first answer fixes the list
 * of new ones in state, an effect then tells the hub they are seen, and the badges go on reading
 * the state. A later refetch therefore takes no badge away while the screen is open.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ReleaseNote } from '@/common/first-steps/release-note';
import { useDismissWhatsNew } from '@/data/whats-new/changes';
import { unseenNotes, whatsNewQuery } from '@/data/whats-new/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { SPACE } from '@/ui/theme/tokens';

/** What changed in each release. Reading it counts as having seen it. */
export function ReleaseNotes() {
  const { data, error, isPending } = useQuery(whatsNewQuery);
  const { mutate: markSeen } = useDismissWhatsNew();
  // Those that were new when the notes came: they stay marked for this visit, though the hub counts them as seen.
  const [fresh, setFresh] = useState<string[]>();
  // Set while rendering, so the badges are there the first time the notes are painted. An empty
  // list is truthy too, which ends the loop when nothing is new.
  if (data && !fresh) setFresh(unseenNotes(data).map(({ id }) => id));
  useEffect(() => {
    // With nothing new there is no call. `fresh` is set once a visit, so the effect does not send
    // again after a refetch.
    if (fresh?.length) markSeen();
  }, [fresh, markSeen]);

  return (
    <>
      <SectionHeader label="Release notes" count={data?.notes.length} />
      {isPending && <SkeletonRows rows={3} />}
      <ErrorNotice error={error} />
      <Line variant="small" tone="faint" text={data?.notes.length === 0 && 'No release notes yet.'} />
      <View style={styles.notes}>
        {data?.notes.map((note) => (
          <Surface key={note.id} kind="flat" testID={`note-${note.id}`} gap={0}>
            <ReleaseNote note={note} mark={fresh?.includes(note.id) && <Badge label="New" tone="accent" />} />
          </Surface>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  notes: { gap: SPACE.sm },
});
