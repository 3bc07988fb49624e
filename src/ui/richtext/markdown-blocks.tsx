import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useKeepRow, useRowKeeper } from '@/ui/components/conversation/conversation-row';
import { Key } from '@/ui/components/keys/key';
import { useTheme } from '@/ui/theme/use-theme';

import { firstParts } from './first-parts';
import { BLOCK_GAP, BlockView } from './markdown-block-view';
import type { MarkdownBlock } from './markdown-tree';

/** More parts than nearly any text has, and few enough to be drawn in a moment. */
const PARTS = 1500;

interface MarkdownBlocksProps {
  blocks: MarkdownBlock[];
  growing?: boolean;
  /** A screen reader reads the whole text at one stop. */
  accessible?: boolean;
}

/** The blocks of a text. A very long one is drawn piece by piece, as its reader asks for more. */
export function MarkdownBlocks({ blocks, growing = false, accessible }: MarkdownBlocksProps) {
  const { c } = useTheme();
  const [pieces, setPieces] = useState(1);
  const shown = firstParts(blocks, growing ? Infinity : pieces * PARTS);
  const { stayInPlace } = useRowKeeper();
  useKeepRow(pieces > 1);

  function showMore() {
    stayInPlace();
    setPieces(pieces + 1);
  }

  return (
    <View style={styles.blocks}>
      <View accessible={accessible} style={styles.blocks}>
        {shown.blocks.map((block, index) => (
          <BlockView key={index} block={block} c={c} />
        ))}
      </View>
      {shown.more && <Key label="Show more" kind="quiet" size="sm" onPress={showMore} />}
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: BLOCK_GAP },
});
