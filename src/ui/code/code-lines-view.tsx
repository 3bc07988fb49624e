import { StyleSheet, Text, View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { CodeRow } from './code-lines';
import { codeRows, columnsOf, drawnRow, highlightParts, mostColumns } from './code-lines';
import type { CodeSize } from './code-size';
import { useCodeSize } from './code-size';
import { LineScroller } from './line-scroller';

/** The width of the numbers, enough for five digits. */
const NUMBER_COLUMNS = 6;
const ROWS_ABOVE = 3;

export interface CodeLinesProps {
  text: string;
  /** Words that are marked wherever they stand. */
  mark?: string;
  /** The line at which the file opens, which is tinted. If the line has a mark, the first one is in sight. */
  line?: number;
}

/** A text file in numbered lines. */
export function CodeLines({ text, mark = '', line }: CodeLinesProps) {
  const { c } = useTheme();
  const size = useCodeSize();
  const rows = codeRows(text);
  const gutter = NUMBER_COLUMNS * size.column + 2 * SPACE.md;
  const { opensAt, marked } = placeOf(rows, line, mark);
  return (
    <LineScroller
      testID="code-lines"
      rows={rows}
      draw={(row, at) => <CodeLine key={at} row={row} mark={mark} tinted={row.n === line} size={size} c={c} />}
      rowHeight={size.row}
      width={gutter + mostColumns(rows) * size.column}
      opensAt={opensAt}
      showsUntil={marked > 0 ? gutter + marked * size.column : 0}
    />
  );
}

/**
 * The row at which the file opens, somewhat above the line, and the column at which the first mark in the line ends.
 */
function placeOf(rows: CodeRow[], line: number | undefined, mark: string) {
  const first = rows.findIndex(({ n }) => n === line);
  for (let at = first; at >= 0 && rows[at]?.n === line; at++) {
    const parts = highlightParts(rows[at]!.text, mark);
    const match = parts.findIndex((part) => part.match);
    if (match < 0) continue;
    const untilMark = parts.slice(0, match + 1).map(({ text }) => text);
    return { opensAt: Math.max(at - ROWS_ABOVE, 0), marked: columnsOf(untilMark.join('')) };
  }
  return { opensAt: Math.max(first - ROWS_ABOVE, 0), marked: 0 };
}

interface CodeLineProps {
  row: CodeRow;
  mark: string;
  tinted: boolean;
  size: CodeSize;
  c: ColourTokens;
}

function CodeLine({ row, mark, tinted, size, c }: CodeLineProps) {
  const number = { width: NUMBER_COLUMNS * size.column, borderColor: c['color-hairline'] };
  return (
    <View style={[styles.row, { height: size.row }, tinted && { backgroundColor: c['color-accent-soft'] }]}>
      <View style={[styles.number, number]}>
        <Text allowFontScaling={false} style={[size.text, { color: c['color-faint'] }]}>
          {!row.goesOn && row.n}
        </Text>
      </View>
      <Text allowFontScaling={false} style={[size.text, { color: c['color-text'] }]}>
        {highlightParts(drawnRow(row.text), mark).map((part, index) => (
          <Text key={index} style={part.match && { backgroundColor: c['color-warning-soft'] }}>
            {part.text}
          </Text>
        ))}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, overflow: 'hidden' },
  number: { alignItems: 'flex-end', paddingRight: SPACE.xs, borderRightWidth: StyleSheet.hairlineWidth },
});
