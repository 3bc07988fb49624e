/*
 * Draws the two kinds of line in the list of touched files: a folder heading with its file count,
 * and a pressable row for each file. Both take what graph-groups has prepared and keep no state of
 * their own. Icon, label and colours all follow from the entry's kind.
 */
import { StyleSheet, View } from 'react-native';

import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { baseNameOf } from '@/ui/code/file-paths';
import { ListRow } from '@/ui/components/lists/list-row';
import { Badge, BADGE_TONES } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { GraphEntry, GraphGroup } from './graph-groups';
import { KIND_ICON, KIND_NAMES, KIND_TONE, touchedWords } from './touched-files';

/**
 * Sets both the icon square's size and, through TOUCHED_INSET, where the name starts, so changing
 * it moves the two together.
 */
const SQUARE = 28;
/** Where the name of a touched file starts. */
export const TOUCHED_INSET = SPACE.lg + SQUARE + SPACE.md;

/**
 * A long path is cut at its head, which keeps the innermost folder readable. An empty folder, the
 * repository's root, shows as a slash.
 */
export function FolderHeading({ group: { repo, folder, files } }: { group: GraphGroup }) {
  const { c } = useTheme();
  return (
    <View style={styles.heading}>
      <Icon name="folder" size={ICON.sm} color={c['color-faint']} />
      <Txt
        variant="monoSmall"
        tone="muted"
        numberOfLines={1}
        ellipsizeMode="head"
        accessibilityRole="header"
        style={styles.folder}
      >
        {dotted(repo, folder || '/')}
      </Txt>
      <Caption>{files.length}</Caption>
    </View>
  );
}

export function TouchedRow({ entry, onPress }: { entry: GraphEntry; onPress: () => void }) {
  const { c } = useTheme();
  const { file, kind, imports, importedBy } = entry;
  const label = KIND_NAMES[kind];
  const tone = KIND_TONE[kind];
  // The square uses the colours of the badge's tone, so the two ends of a row match.
  const { fill, ink } = BADGE_TONES[tone];
  // A count of 0 passes false instead of text, so a file without links is described by its touches
  // alone.
  const facts = dotted(
    touchedWords(file),
    imports.length > 0 && `imports ${imports.length}`,
    importedBy.length > 0 && `imported by ${importedBy.length}`,
  );
  // The spoken label holds the whole path, because the title shows only the file name and files in
  // different folders can share one.
  return (
    <ListRow
      testID={`graph-file-${file.path}`}
      accessibilityLabel={spoken(file.path, label, facts)}
      leading={
        <View style={[styles.square, { backgroundColor: c[fill] }]}>
          <Icon name={KIND_ICON[kind]} size={ICON.sm} color={c[ink]} />
        </View>
      }
      title={baseNameOf(file.path)}
      subtitle={facts}
      trailing={<Badge label={label} tone={tone} />}
      onPress={onPress}
    />
  );
}

/**
 * `folder` fills the free width, which pushes the count to the far edge.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    paddingHorizontal: SPACE.lg,
    paddingTop: SPACE.lg,
    paddingBottom: SPACE.sm,
  },
  folder: { flex: 1 },
  square: { alignItems: 'center', justifyContent: 'center', width: SQUARE, height: SQUARE, borderRadius: RADIUS.md },
});
