import { StyleSheet, Text, View } from 'react-native';

import { drawnLine } from '@/ui/code/code-lines';
import { LINE_LOOKS } from '@/ui/code/line-looks';
import { CHARACTER_WIDTH, CODE_TEXT, LINE_HEIGHT, LineScroller } from '@/ui/code/line-scroller';
import { Txt } from '@/ui/components/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { DiffRow } from './diff-rows';
import { diffWidth } from './diff-rows';

/** Room for five digits, and a little between two numbers. */
const NUMBER_WIDTH = 40;
const SIGN_WIDTH = 2 * SPACE.sm;
const GUTTER = 2 * NUMBER_WIDTH + SIGN_WIDTH + SPACE.sm;

export function DiffLines({ rows }: { rows: DiffRow[] }) {
  const { c } = useTheme();
  return (
    <LineScroller
      testID="diff-lines"
      rows={rows}
      draw={(row, at) => <DiffLine key={at} row={row} c={c} />}
      width={diffWidth(rows, CHARACTER_WIDTH, GUTTER)}
    />
  );
}

function DiffLine({ row, c }: { row: DiffRow; c: ColourTokens }) {
  switch (row.kind) {
    case 'note':
      return (
        <Txt variant="small" tone="muted" style={styles.note}>
          {row.text}
        </Txt>
      );
    case 'hunk':
      return (
        <Text
          allowFontScaling={false}
          style={[styles.hunk, { color: c['color-accent-ink'], backgroundColor: c['color-fill'] }]}
        >
          {drawnLine(row.text)}
        </Text>
      );
  }
  const { sign, tone, ground } = LINE_LOOKS[row.kind];
  const faint = { color: c['color-faint'] };
  return (
    <View style={[styles.line, ground && { backgroundColor: c[ground] }]}>
      <Text allowFontScaling={false} style={[styles.number, faint]}>
        {row.oldNumber}
      </Text>
      <Text allowFontScaling={false} style={[styles.number, faint]}>
        {row.newNumber}
      </Text>
      <Text allowFontScaling={false} style={[styles.sign, { color: c[`color-${tone}`] }]}>
        {sign}
      </Text>
      <Text allowFontScaling={false} style={[styles.code, { color: c['color-text'] }]}>
        {drawnLine(row.text)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  note: { padding: SPACE.lg },
  hunk: { ...CODE_TEXT, height: LINE_HEIGHT, paddingLeft: SPACE.md },
  line: { flexDirection: 'row', height: LINE_HEIGHT, overflow: 'hidden' },
  number: { ...CODE_TEXT, width: NUMBER_WIDTH, textAlign: 'right' },
  sign: { ...CODE_TEXT, width: SIGN_WIDTH, textAlign: 'center' },
  code: CODE_TEXT,
});
