import { StyleSheet, Text, View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';

import { drawnRow } from './code-lines';
import type { CodeSize } from './code-size';
import type { DiffRow } from './diff-rows';
import { GoesOn } from './side-scroller';

/** The width of the numbers, enough for five digits. */
const NUMBER_COLUMNS = 6;
const SIGN_COLUMNS = 3;

/** Which numbers of a line are shown: those of both sides, the one of the side on which it stands, or none. */
export type LineNumbers = 'both' | 'one' | 'none';

const NUMBERS = { both: 2, one: 1, none: 0 };

const columnsBefore = (numbers: LineNumbers) => NUMBERS[numbers] * NUMBER_COLUMNS + SIGN_COLUMNS;

/** How many columns a line takes besides its text. */
export const gutterColumns = (numbers: LineNumbers) => columnsBefore(numbers) + 1;

/** How each kind of line is marked. */
const LOOKS = {
  add: { sign: '+', tone: 'success', ground: 'color-success-soft' },
  del: { sign: '−', tone: 'danger', ground: 'color-danger-soft' },
  context: { sign: '', tone: 'faint', ground: undefined },
} as const;

interface DiffLineProps {
  row: DiffRow;
  numbers: LineNumbers;
  selectable?: boolean;
  size: CodeSize;
  c: ColourTokens;
}

/** One row of a diff, wherever one is shown. */
export function DiffLine({ row, numbers, selectable, size, c }: DiffLineProps) {
  if (row.kind === 'hunk') {
    return (
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[size.text, styles.hunk, { color: c['color-accent-ink'], backgroundColor: c['color-accent-soft'] }]}
      >
        {drawnRow(row.text)}
      </Text>
    );
  }
  const { kind, text, oldNumber, newNumber, goesOn } = row;
  const { sign, tone, ground } = LOOKS[kind];
  const drawn = drawnRow(text);
  const number = [size.text, styles.number, { width: NUMBER_COLUMNS * size.column, color: c['color-muted'] }];
  return (
    <View style={[styles.line, { height: size.row }, ground && { backgroundColor: c[ground] }]}>
      {numbers === 'both' && (
        <Text allowFontScaling={false} style={number}>
          {oldNumber}
        </Text>
      )}
      {numbers !== 'none' && (
        <Text allowFontScaling={false} style={number}>
          {numbers === 'one' && kind === 'del' ? oldNumber : newNumber}
        </Text>
      )}
      <Text
        allowFontScaling={false}
        style={[size.text, styles.sign, { width: SIGN_COLUMNS * size.column, color: c[`color-${tone}`] }]}
      >
        {!goesOn && sign}
      </Text>
      <Text allowFontScaling={false} selectable={selectable} style={[size.text, { color: c['color-text'] }]}>
        {drawn}
      </Text>
      <GoesOn drawn={'+'.repeat(columnsBefore(numbers)) + drawn} size={size} c={c} />
    </View>
  );
}

const styles = StyleSheet.create({
  hunk: { paddingHorizontal: SPACE.sm },
  line: { flexDirection: 'row', overflow: 'hidden' },
  number: { textAlign: 'right', fontVariant: ['tabular-nums'] },
  sign: { textAlign: 'center' },
});
