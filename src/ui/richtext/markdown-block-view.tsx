import { StyleSheet, View } from 'react-native';

import type { TxtProps } from '@/ui/components/txt';
import { Txt } from '@/ui/components/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';

import { CodeBlock } from './code-block';
import { Inlines } from './markdown-inlines';
import { MarkdownTableView } from './markdown-table-view';
import type { MarkdownBlock, MarkdownInline } from './markdown-tree';
import { useSelectable } from './selectable';

/** Between the items of a list, and beside their words. */
export const ITEM_GAP = SPACE.xs;
export const ITEM_MARGIN = 16 + SPACE.sm;

const HEADING_SIZES = [20, 18, 16, 15, 15, 15];

export function BlockView({ block, c }: { block: MarkdownBlock; c: ColourTokens }) {
  switch (block.type) {
    case 'paragraph':
      return <BlockText inlines={block.inlines} c={c} />;
    case 'heading':
      return (
        <BlockText
          variant="title"
          accessibilityRole="header"
          inlines={block.inlines}
          c={c}
          style={[styles.heading, { fontSize: HEADING_SIZES[block.level - 1] }]}
        />
      );
    case 'code':
      return <CodeBlock lang={block.lang} text={block.text} />;
    case 'list':
      return (
        <View style={styles.list}>
          {block.items.map((item, index) => (
            <View key={index} style={styles.item}>
              <Txt tone="faint" style={[styles.marker, block.ordered && block.items.length > 9 && styles.wideMarker]}>
                {block.ordered ? `${index + 1}.` : '•'}
              </Txt>
              <BlockText inlines={item} c={c} style={styles.rest} />
            </View>
          ))}
        </View>
      );
    case 'quote':
      return (
        <View style={styles.quote}>
          <View style={[styles.bar, { backgroundColor: c['color-accent'] }]} />
          <BlockText tone="muted" inlines={block.inlines} c={c} style={styles.rest} />
        </View>
      );
    case 'table':
      return <MarkdownTableView table={block} c={c} />;
    case 'rule':
      return <View style={[styles.rule, { backgroundColor: c['color-hairline'] }]} />;
  }
}

const HEAVY: TxtProps['variant'][] = ['heading', 'title', 'strong', 'smallStrong'];

function BlockText({ inlines, c, ...text }: TxtProps & { inlines: MarkdownInline[]; c: ColourTokens }) {
  return (
    <Txt selectable={useSelectable()} {...text}>
      <Inlines nodes={inlines} c={c} face={{ strong: HEAVY.includes(text.variant) }} />
    </Txt>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: SPACE.xs },
  list: { gap: ITEM_GAP },
  item: { flexDirection: 'row', gap: SPACE.sm },
  marker: { minWidth: ITEM_MARGIN - SPACE.sm, textAlign: 'right', fontVariant: ['tabular-nums'] },
  wideMarker: { minWidth: 26 },
  rest: { flex: 1, minWidth: 0 },
  quote: { flexDirection: 'row', gap: SPACE.md },
  bar: { width: 3, borderRadius: 2 },
  rule: { height: StyleSheet.hairlineWidth, marginVertical: SPACE.xs },
});
