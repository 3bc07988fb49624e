import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { BlockView } from './markdown-block-view';
import { markdownReader } from './parse-markdown';
import { SelectableContext } from './selectable';

export const BLOCK_GAP = SPACE.sm + 2;

export interface MarkdownProps {
  text: string;
  selectable?: boolean;
  /** A screen reader reads the whole text at one stop. */
  accessible?: boolean;
  /** Runs when any place of the text is held. Such a text cannot be selected. */
  onLongPress?: () => void;
}

/** A text of people and agents. Memoised by hand: a session's log draws its rows often while an agent writes. */
export const Markdown = memo(function Markdown({ text, selectable = true, accessible, onLongPress }: MarkdownProps) {
  const { c } = useTheme();
  const [read] = useState(markdownReader);
  const blocks = (
    <SelectableContext value={selectable && !onLongPress}>
      <View accessible={accessible} style={styles.blocks}>
        {read(text).map((block, index) => (
          <BlockView key={index} block={block} c={c} />
        ))}
      </View>
    </SelectableContext>
  );
  if (!onLongPress) return blocks;
  return (
    <Pressable onLongPress={onLongPress} delayLongPress={350} accessibilityHint="Long press for more">
      {blocks}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  blocks: { gap: BLOCK_GAP },
});
