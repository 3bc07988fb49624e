import { StyleSheet, View } from 'react-native';

import type { EditLine } from '@/core/session/tools/tool-summary';
import { INLINE_DIFF_LINES } from '@/core/session/tools/tool-summary';
import { counted } from '@/lib/counted';
import { useCodeSize } from '@/ui/code/code-size';
import { DiffLine } from '@/ui/code/diff-line';
import { lineRows } from '@/ui/code/diff-rows';
import { SideScroller } from '@/ui/code/side-scroller';
import { Caption } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The lines that an edit removes and adds. `more` is the number of lines that are left out. */
export function DiffLines({ lines, more }: { lines: EditLine[]; more: number }) {
  const { c } = useTheme();
  const size = useCodeSize();
  const rows = lines.flatMap(lineRows);
  const left = more + Math.max(rows.length - INLINE_DIFF_LINES, 0);
  return (
    <View style={[styles.box, { backgroundColor: c['color-field'], borderColor: c['color-border'] }]}>
      <SideScroller showsHorizontalScrollIndicator={false} contentContainerStyle={styles.wide}>
        <View style={styles.wide}>
          {rows.slice(0, INLINE_DIFF_LINES).map((row, at) => (
            <DiffLine key={at} row={row} numbers="none" selectable size={size} c={c} />
          ))}
        </View>
      </SideScroller>
      {left > 0 && <Caption style={styles.more}>{`… ${counted(left, 'more line')}: see Changes`}</Caption>}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: RADIUS.md, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  wide: { flexGrow: 1 },
  more: { padding: SPACE.sm },
});
