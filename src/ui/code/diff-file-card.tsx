import { StyleSheet, View } from 'react-native';

import { Key } from '@/ui/components/keys/key';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { mostColumns } from './code-lines';
import { useCodeSize } from './code-size';
import { DiffLine, gutterColumns } from './diff-line';
import type { DiffRow } from './diff-rows';
import { diffRows, fileDeeds, lineCount } from './diff-rows';
import { baseNameOf } from './file-paths';
import type { DiffFile } from './parse-diff';
import { RowsInSight } from './rows-in-sight';
import { SideScroller } from './side-scroller';

const BINARY = 'A binary file: nothing to show line by line.';
const TOO_BIG = 'Too big to show here.';

/** How many rows are drawn until the person asks for all of them. */
const ROOM = 200;

/** How much of a file the person wants to see. */
export interface Unfolding {
  open: boolean;
  /** Whether all lines are shown, not only those of the first screens. */
  showAll: boolean;
}

export interface DiffFileCardProps extends Unfolding {
  file: DiffFile;
  /** How much of the card the page has scrolled past. */
  hidden: number;
  onChange: (unfolding: Unfolding) => void;
}

export function DiffFileCard({ file, open, showAll, hidden, onChange }: DiffFileCardProps) {
  const { c } = useTheme();
  const { path, added, removed, hunks } = file;
  // A line that is very long takes several rows.
  const rows = open ? diffRows(file) : [];
  const note = fileDeeds(file) || (hunks.length > 0 ? '' : file.binary ? BINARY : TOO_BIG);
  const name = baseNameOf(path);
  return (
    <View style={[styles.card, { backgroundColor: c['color-field'], borderColor: c['tile-border'] }]}>
      <RowPress
        testID={`diff-file-${path}`}
        accessibilityLabel={`${path}, ${added} added, ${removed} removed. ${open ? 'Fold' : 'Unfold'}`}
        onPress={() => onChange({ open: !open, showAll })}
        style={styles.head}
      >
        <Icon name={open ? 'chevronDown' : 'chevronRight'} size={ICON.sm} color={c['color-faint']} />
        <View style={styles.path}>
          <Txt variant="monoSmall" tone="faint" numberOfLines={1} ellipsizeMode="head" style={styles.folder}>
            {path.slice(0, path.length - name.length)}
          </Txt>
          <Txt variant="monoSmall" numberOfLines={1} ellipsizeMode="head" style={styles.name}>
            {name}
          </Txt>
        </View>
        <Txt variant="monoSmall" tone="success">{`+${added}`}</Txt>
        <Txt variant="monoSmall" tone="danger">{`−${removed}`}</Txt>
      </RowPress>
      <Line variant="small" tone="faint" style={styles.note} text={open && note} />
      {/* A card is used again for other files. Without the key it would stay scrolled as the last file was. */}
      {rows.length > 0 && <Lines key={path} rows={showAll ? rows : rows.slice(0, ROOM)} hidden={hidden} />}
      {!showAll && rows.length > ROOM && (
        <View style={styles.more}>
          <Key
            size="sm"
            kind="quiet"
            label={`Show all ${lineCount(file)} lines`}
            onPress={() => onChange({ open, showAll: true })}
            testID={`diff-all-${path}`}
          />
        </View>
      )}
    </View>
  );
}

function Lines({ rows, hidden }: { rows: DiffRow[]; hidden: number }) {
  const { c } = useTheme();
  const size = useCodeSize();
  const width = (gutterColumns('one') + mostColumns(rows)) * size.column;
  return (
    <SideScroller showsHorizontalScrollIndicator={false} contentContainerStyle={styles.wide}>
      <View style={{ flexGrow: 1, minWidth: width }}>
        <RowsInSight
          rows={rows}
          draw={(row, at) => <DiffLine key={at} row={row} numbers="one" size={size} c={c} />}
          rowHeight={size.row}
          top={hidden / size.row}
        />
      </View>
    </SideScroller>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: HIT, paddingHorizontal: SPACE.md },
  path: { flex: 1, flexDirection: 'row' },
  // When the path does not fit, its folder is cut first.
  folder: { flexShrink: 1 },
  name: { flexShrink: 0, maxWidth: '100%' },
  note: { paddingHorizontal: SPACE.md, paddingBottom: SPACE.md },
  wide: { minWidth: '100%' },
  more: { alignItems: 'center', padding: SPACE.xs },
});
