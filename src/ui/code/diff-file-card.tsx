import { ScrollView, StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/icon';
import { Key } from '@/ui/components/key';
import { Press } from '@/ui/components/press';
import { Txt } from '@/ui/components/txt';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { baseNameOf } from './file-paths';
import { LINE_LOOKS } from './line-looks';
import type { DiffFile, HunkLine } from './parse-diff';
import { rowsOf, shownHunks } from './shown-hunks';

/** So many rows are drawn until the person asks for all of them. */
const ROOM = 200;

/** How much of a file the person wants to see. */
export interface Unfolding {
  open: boolean;
  /** Also the lines beyond the first screens. */
  showAll: boolean;
}

export interface DiffFileCardProps extends Unfolding {
  file: DiffFile;
  onChange: (unfolding: Unfolding) => void;
}

/** One file of a diff, folded or open. */
export function DiffFileCard({ file, open, showAll, onChange }: DiffFileCardProps) {
  const { c } = useTheme();
  const { path, added, removed, hunks } = file;
  const rows = rowsOf(hunks);
  const name = baseNameOf(path);
  return (
    <View style={[styles.card, { backgroundColor: c['color-field'], borderColor: c['tile-border'] }]}>
      <Press
        testID={`diff-file-${path}`}
        accessibilityLabel={`${path}, ${added} added, ${removed} removed. ${open ? 'Fold' : 'Unfold'}`}
        onPress={() => onChange({ open: !open, showAll })}
        scale={1}
        style={styles.head}
        pressedStyle={{ backgroundColor: c['color-fill-hover'] }}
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
      </Press>
      {open && hunks.length === 0 && (
        <Txt variant="small" tone="faint" style={styles.note}>
          {file.binary ? 'A binary file: nothing to show line by line.' : 'Too big to show here.'}
        </Txt>
      )}
      {open && hunks.length > 0 && (
        // The key keeps a card that is used again from being scrolled as the last file was.
        <ScrollView key={path} horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.wide}>
          <View style={styles.hunks}>
            {shownHunks(hunks, showAll ? rows : ROOM).map((hunk, index) => (
              <View key={index}>
                <Txt
                  variant="monoSmall"
                  tone="accent"
                  style={[styles.hunkHeader, { backgroundColor: c['color-accent-soft'] }]}
                >
                  {hunk.header}
                </Txt>
                {hunk.lines.map((line, row) => (
                  <DiffLine key={row} line={line} />
                ))}
              </View>
            ))}
          </View>
        </ScrollView>
      )}
      {open && !showAll && rows > ROOM && (
        <View style={styles.more}>
          <Key
            size="sm"
            kind="quiet"
            label={`Show all ${rows} lines`}
            onPress={() => onChange({ open, showAll: true })}
            testID={`diff-all-${path}`}
          />
        </View>
      )}
    </View>
  );
}

function DiffLine({ line: { kind, text, oldNumber, newNumber } }: { line: HunkLine }) {
  const { c } = useTheme();
  const { sign, tone, ground } = LINE_LOOKS[kind];
  return (
    <View style={[styles.line, ground && { backgroundColor: c[ground] }]}>
      <Txt variant="monoSmall" tone="faint" style={styles.number}>
        {kind === 'del' ? oldNumber : newNumber}
      </Txt>
      <Txt variant="monoSmall" tone={tone} style={styles.sign}>
        {sign}
      </Txt>
      <Txt variant="monoSmall" tone={kind === 'context' ? 'muted' : 'text'}>
        {/* An empty text would take the row's height away. */}
        {text || ' '}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: HIT, paddingHorizontal: SPACE.md },
  path: { flex: 1, flexDirection: 'row' },
  // Where the path does not fit, its folder gives way first.
  folder: { flexShrink: 1 },
  name: { flexShrink: 0, maxWidth: '100%' },
  note: { paddingHorizontal: SPACE.md, paddingBottom: SPACE.md },
  wide: { minWidth: '100%' },
  hunks: { flexGrow: 1, paddingBottom: SPACE.xs },
  hunkHeader: { paddingHorizontal: SPACE.sm, paddingVertical: SPACE.xxs },
  line: { flexDirection: 'row', paddingRight: SPACE.sm },
  // A large font needs more: a number must not break.
  number: { minWidth: 40, textAlign: 'right' },
  sign: { minWidth: 16, textAlign: 'center' },
  more: { alignItems: 'center', padding: SPACE.xs },
});
