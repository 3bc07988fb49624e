/*
 * Draws the attachments of one message as a column, with picture tiles on top and a row for each
 * other file below. `splitFiles` makes the two groups, and a press on a tile or a row goes to the
 * same `open`, together with the group the file came from. Leafing therefore stays among the
 * pictures or among the other files. The id of the file being opened comes back from the hook and
 * turns the icon of its row into a spinner; tiles show no such sign.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { attachmentUrl } from '@/core/hub/uploads/attachments';
import type { Attachment } from '@/core/session/attachment';
import { fileKind } from '@/data/attachments/file-kinds';
import { formatSize } from '@/lib/size-words';
import { Press } from '@/ui/components/keys/press';
import { HubImage } from '@/ui/components/marks/hub-image';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { splitFiles } from './split-files';
import { useOpenFile } from './use-open-file';

/**
 * Pictures past this number get no tile of their own. They stay in the group that a press hands
 * on, so they can still be reached by leafing.
 */
const MOST_PICTURES = 4;

/**
 * An empty list is allowed and draws nothing at all, not even the outer view with the test id.
 */
interface MessageFilesProps {
  files: readonly Attachment[];
  /** Part of the test id. */
  messageId: string;
  /** A file takes the touch for itself, so it needs to know what a long press on its message does. */
  onLongPress?: () => void;
}

/** The files of a message or an issue: pictures as tiles, the others as rows. */
export function MessageFiles({ files, messageId, onLongPress }: MessageFilesProps) {
  // The hook has to stay above the early return: React needs the same hooks on each render, and
  // the list may go from empty to filled.
  const { opening, open } = useOpenFile();
  if (files.length === 0) return null;
  const { pictures, others } = splitFiles(files);

  // The group must hold the very object that is passed as `file`, because `useOpenFile` looks up
  // its place with `indexOf`. A copy of the file would give -1.
  const pressOf = (group: Attachment[], file: Attachment): FileProps => ({
    file,
    onLongPress,
    onPress: () => open(file, group),
  });

  // With six pictures the first four become tiles, and the fourth carries 6 - 4 = 2, drawn as
  // "+2". With exactly four it carries 0, and with three no tile has that index, so neither case
  // shows a count.
  return (
    <View testID={`files-${messageId}`} style={styles.column}>
      {pictures.length > 0 && (
        <View style={styles.grid}>
          {pictures.slice(0, MOST_PICTURES).map((file, at) => (
            <Picture
              key={file.id}
              {...pressOf(pictures, file)}
              alone={pictures.length === 1}
              more={at === MOST_PICTURES - 1 ? pictures.length - MOST_PICTURES : 0}
            />
          ))}
        </View>
      )}
      {others.map((file) => (
        <FileRow key={file.id} {...pressOf(others, file)} opening={opening === file.id} />
      ))}
    </View>
  );
}

interface FileProps {
  file: Attachment;
  onPress: () => void;
  onLongPress?: () => void;
}

/**
 * The dark layer comes after the image, so it lies on top of it, and the tile's hidden overflow
 * cuts both to the round corners. `ON_SCRIM` is declared further down, which works because it is
 * read when a tile renders, after the whole module has run.
 */
function Picture({ file, alone, more, ...press }: FileProps & { alone: boolean; more: number }) {
  const { c } = useTheme();
  return (
    <Press
      {...press}
      testID={`picture-${file.id}`}
      accessibilityLabel={`View ${file.name}`}
      scale={1}
      style={[styles.tile, alone ? styles.large : styles.small, { backgroundColor: c['color-fill'] }]}
    >
      <HubImage path={attachmentUrl(file.id)} contentFit="cover" transition={150} style={StyleSheet.absoluteFill} />
      {more > 0 && (
        <View style={[StyleSheet.absoluteFill, styles.middle, { backgroundColor: c.scrim }]}>
          <Txt variant="title" style={{ color: ON_SCRIM }}>{`+${more}`}</Txt>
        </View>
      )}
    </Press>
  );
}

/** The colour of words on the dark layer over a picture, which is dark in every theme. */
const ON_SCRIM = '#ffffff';

/**
 * The row stays pressable while it shows the spinner. A second press does no harm, since `open`
 * returns early for the file that is already being opened.
 */
function FileRow({ file, opening, ...press }: FileProps & { opening: boolean }) {
  const { c } = useTheme();
  const size = formatSize(file.size);
  return (
    <Press
      {...press}
      testID={`file-${file.id}`}
      accessibilityLabel={`Open ${file.name}, ${size}`}
      scale={1}
      style={[styles.row, { borderColor: c['color-border'] }]}
      pressedStyle={{ backgroundColor: c['color-fill'] }}
    >
      <View style={[styles.well, styles.middle, { backgroundColor: c['color-accent-soft'] }]}>
        <Icon name="file" color={c['color-accent-ink']} />
      </View>
      <View style={styles.words}>
        <Txt variant="smallStrong" numberOfLines={1}>
          {file.name}
        </Txt>
        <Caption>{`${fileKind(file.name)} · ${size}`}</Caption>
      </View>
      {opening ? (
        <ActivityIndicator accessibilityLabel="Loading" color={c['color-faint']} />
      ) : (
        <Icon name="download" color={c['color-faint']} />
      )}
    </Press>
  );
}

/**
 * `words` takes the width that is left between the two icons, so a long file name is cut to its
 * one line and does not push the last icon out of the row.
 */
const styles = StyleSheet.create({
  column: { gap: SPACE.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.xs },
  tile: { borderRadius: RADIUS.lg, overflow: 'hidden' },
  large: { width: 248, maxWidth: '100%', height: 186 },
  small: { width: 120, height: 120 },
  middle: { alignItems: 'center', justifyContent: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    maxWidth: 320,
    padding: SPACE.sm,
    paddingRight: SPACE.md,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  well: { width: 34, height: 34, borderRadius: RADIUS.md },
  words: { flex: 1 },
});
