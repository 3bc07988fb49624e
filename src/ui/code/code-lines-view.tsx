import { StyleSheet, Text, View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { CodeLine } from './code-lines';
import { codeLines, highlightParts } from './code-lines';
import { CHARACTER_WIDTH, CODE_TEXT, LINE_HEIGHT, LineScroller } from './line-scroller';

const NUMBER_WIDTH = 44;
const LINES_ABOVE = 3;

export interface CodeLinesProps {
  text: string;
  /** Words to mark wherever they stand. */
  mark?: string;
  /** The line to open at, tinted. */
  line?: number;
}

/** A text file in numbered lines. */
export function CodeLines({ text, mark = '', line }: CodeLinesProps) {
  const { c } = useTheme();
  const lines = codeLines(text);
  const longest = lines.reduce((max, { text: { length } }) => Math.max(max, length), 0);
  const opensAt = line !== undefined && line >= 1 && line <= lines.length ? Math.max(line - 1 - LINES_ABOVE, 0) : 0;
  return (
    <LineScroller
      testID="code-lines"
      rows={lines}
      draw={(row) => <CodeRow key={row.n} line={row} mark={mark} tinted={row.n === line} c={c} />}
      width={Math.ceil(NUMBER_WIDTH + 2 * SPACE.md + longest * CHARACTER_WIDTH)}
      opensAt={opensAt}
    />
  );
}

interface CodeRowProps {
  line: CodeLine;
  mark: string;
  tinted: boolean;
  c: ColourTokens;
}

function CodeRow({ line, mark, tinted, c }: CodeRowProps) {
  return (
    <View style={[styles.row, tinted && { backgroundColor: c['color-accent-soft'] }]}>
      <View style={[styles.number, { borderColor: c['color-hairline'] }]}>
        <Text allowFontScaling={false} style={[CODE_TEXT, { color: c['color-faint'] }]}>
          {line.n}
        </Text>
      </View>
      <Text allowFontScaling={false} style={[CODE_TEXT, { color: c['color-text'] }]}>
        {highlightParts(line.text, mark).map((part, index) => (
          <Text key={index} style={part.match && { backgroundColor: c['color-warning-soft'] }}>
            {part.text}
          </Text>
        ))}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: LINE_HEIGHT, gap: SPACE.md, overflow: 'hidden' },
  number: {
    width: NUMBER_WIDTH,
    alignItems: 'flex-end',
    // Leaves room for five digits.
    paddingRight: SPACE.xs,
    borderRightWidth: StyleSheet.hairlineWidth,
  },
});
