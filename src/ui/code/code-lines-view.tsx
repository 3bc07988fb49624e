import { useRef } from 'react';
import { FlatList, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import type { ColourTokens } from '@/ui/theme/color-tokens';
import { FONT, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { CodeLine } from './code-lines';
import { codeLines, highlightParts } from './code-lines';

const ROW_HEIGHT = 20;
const NUMBER_WIDTH = 44;
const CHARACTER_WIDTH = 0.6 * TYPE.caption;
const LINES_ABOVE = 3;

export interface CodeLinesProps {
  text: string;
  /** Words to mark wherever they stand. */
  mark?: string;
  /** The line to open at, tinted. */
  line?: number;
}

/** A text file in numbered lines. Each row has the same height, so that a long file opens in its middle at once. */
export function CodeLines({ text, mark = '', line }: CodeLinesProps) {
  const { c } = useTheme();
  const { width, height } = useWindowDimensions();
  const lines = codeLines(text);
  const longest = lines.reduce((max, { text: { length } }) => Math.max(max, length), 0);
  const contentWidth = Math.max(width, Math.ceil(NUMBER_WIDTH + 2 * SPACE.md + longest * CHARACTER_WIDTH));
  const opensAt = line !== undefined && line >= 1 && line <= lines.length ? Math.max(line - 1 - LINES_ABOVE, 0) : 0;
  // A list that starts at an index draws the rows above it only once it has scrolled, which a short one may never do.
  const short = lines.length * ROW_HEIGHT <= height;
  const list = useRef<FlatList<CodeLine>>(null);
  const scrollToLine = () => list.current?.scrollToOffset({ offset: opensAt * ROW_HEIGHT, animated: false });
  return (
    <ScrollView horizontal bounces={false} overScrollMode="never" testID="code-lines">
      <FlatList
        ref={list}
        style={{ width: contentWidth }}
        data={lines}
        keyExtractor={({ n }) => String(n)}
        renderItem={({ item }) => <CodeRow line={item} mark={mark} tinted={item.n === line} c={c} />}
        getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
        initialScrollIndex={short ? 0 : opensAt}
        onContentSizeChange={short ? scrollToLine : undefined}
        initialNumToRender={60}
        windowSize={11}
      />
    </ScrollView>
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
        <Text allowFontScaling={false} style={[styles.text, { color: c['color-faint'] }]}>
          {line.n}
        </Text>
      </View>
      <Text allowFontScaling={false} style={[styles.text, { color: c['color-text'] }]}>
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
  row: { flexDirection: 'row', height: ROW_HEIGHT, gap: SPACE.md, overflow: 'hidden' },
  number: {
    width: NUMBER_WIDTH,
    alignItems: 'flex-end',
    // Leaves room for five digits.
    paddingRight: SPACE.xs,
    borderRightWidth: StyleSheet.hairlineWidth,
  },
  // The text does not follow the system's font size: the rows could not.
  text: { fontFamily: FONT.mono, fontSize: TYPE.caption, lineHeight: ROW_HEIGHT },
});
