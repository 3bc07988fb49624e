/*
 * Draws one row of the file tree. A note is plain text at the depth of its folder, and an entry is
 * a pressable file or folder with its marks. The row keeps no state: it hands the whole entry to
 * `onPress` and `onLongPress`, and the tree decides what they do. `ChangeDot` is used by the
 * search results too.
 */
import { StyleSheet, View } from 'react-native';

import type { EntryRow, TreeRow } from '@/ui/code/file-tree';
import { StatusMark } from '@/ui/code/status-mark';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Aside, Txt } from '@/ui/components/text/txt';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const INDENT = 16;

interface TreeRowViewProps {
  row: TreeRow;
  onPress: (row: EntryRow) => void;
  onLongPress: (row: EntryRow) => void;
}

export function TreeRowView({ row, onPress, onLongPress }: TreeRowViewProps) {
  const { c } = useTheme();
  // The indent grows with the depth: a row at depth 2 starts 32 further in than one at the root.
  const style = [styles.row, { paddingLeft: SPACE.lg + INDENT * row.depth }];
  // Checked first, which narrows `row` to an entry for the code below. The empty box is as wide as
  // a chevron, so the text starts where the icons of its neighbours do.
  if (row.kind === 'note') {
    return (
      <View style={style}>
        <View style={styles.chevron} />
        <Aside>{row.text}</Aside>
      </View>
    );
  }
  // Files without a `tint` are muted, so folders and files with a status stand out. A deleted file
  // is struck through and can still be pressed.
  const { path, name, dir, open, tint, changed } = row;
  return (
    <RowPress
      testID={`tree-${path}`}
      accessibilityLabel={dir ? `${name}, folder, ${open ? 'open' : 'closed'}` : name}
      aria-expanded={dir ? open : undefined}
      onPress={() => onPress(row)}
      onLongPress={() => onLongPress(row)}
      style={style}
    >
      <View style={styles.chevron}>
        {dir && <Icon name={open ? 'chevronDown' : 'chevronRight'} size={ICON.sm} color={c['color-faint']} />}
      </View>
      <Icon name={dir ? 'folder' : 'file'} color={c[dir ? 'color-accent-ink' : 'color-muted']} />
      <Txt
        numberOfLines={1}
        tone={dir || tint ? 'text' : 'muted'}
        style={[styles.name, tint === 'deleted' && styles.struck]}
      >
        {name}
      </Txt>
      {changed && <ChangeDot />}
      {!!tint && <StatusMark status={tint} size={18} />}
    </RowPress>
  );
}

/** Marks a folder in which something is not committed. */
export function ChangeDot() {
  const { c } = useTheme();
  return <View style={[styles.dot, { backgroundColor: c['color-accent'] }]} />;
}

/**
 * `row` has a fixed height, and `chevron` a width that files keep though they draw none, so names
 * at one depth line up. The dot takes 6 + 6 + 6 = 18 with its margins, the same as a `StatusMark`
 * of size 18.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, height: HIT, paddingRight: SPACE.lg },
  chevron: { width: ICON.sm },
  name: { flex: 1 },
  struck: { textDecorationLine: 'line-through' },
  // In line with the middle of the letter marks.
  dot: { width: 6, height: 6, marginHorizontal: 6, borderRadius: RADIUS.pill },
});
