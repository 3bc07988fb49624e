/*
 * Draws the blocks of a parsed text. `BlockView` picks a view by the block's type and calls itself
 * for the blocks inside a list item, so lists can nest. Paragraphs, headings and quotes all end in
 * `BlockText`, which sets their words in one `Txt`. The exported gaps and margin also feed the
 * estimate in `markdownHeight`, so a change to them moves both.
 */
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import type { TxtProps } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { SPACE } from '@/ui/theme/tokens';

import { CodeBlock } from './code-block';
import { useHeadingRef } from './heading-links';
import { Inlines } from './markdown-inlines';
import { MarkdownTableView } from './markdown-table-view';
import type { MarkdownBlock, MarkdownInline, MarkdownItem } from './markdown-tree';
import { useSelectable } from './selectable';

export const BLOCK_GAP = SPACE.sm + 2;
/** The gap between the items of a list, and between a mark and its words. */
export const ITEM_GAP = SPACE.xs;
/**
 * The width of a mark and the gap behind it, which is where the words of an item start. The
 * marker's style derives its 16 from this sum, but the box of a task has a 16 of its own that must
 * follow.
 */
export const ITEM_MARGIN = 16 + SPACE.sm;

/**
 * Looked up by level less one: a heading of level 2 gets 18, and levels 4 to 6 look alike.
 */
const HEADING_SIZES = [20, 18, 16, 15, 15, 15];

export function BlockView({ block, c }: { block: MarkdownBlock; c: ColourTokens }) {
  switch (block.type) {
    case 'paragraph':
      return <BlockText inlines={block.inlines} c={c} />;
    case 'heading':
      return <Heading level={block.level} inlines={block.inlines} c={c} />;
    case 'code':
      return <CodeBlock lang={block.lang} text={block.text} />;
    case 'list': {
      // Items without a number count as 0. A list that runs from 9 to 10 gives 2, for the 9 as
      // well, so that the words of both start at the same place.
      const digits = block.items.reduce((most, { number = '' }) => Math.max(most, number.length), 0);
      return (
        <View style={{ gap: block.loose ? BLOCK_GAP : ITEM_GAP }}>
          {block.items.map((item, index) => (
            <View key={index} style={styles.item}>
              <Marker item={item} digits={digits} c={c} />
              <View style={[styles.rest, { gap: block.loose ? BLOCK_GAP : ITEM_GAP }]}>
                {item.blocks.map((part, place) => (
                  <BlockView key={place} block={part} c={c} />
                ))}
              </View>
            </View>
          ))}
        </View>
      );
    }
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

/**
 * The ref lets links scroll to this heading. Outside of `HeadingLinks` it is undefined, and the
 * heading is only drawn.
 */
function Heading({ level, inlines, c }: { level: number; inlines: MarkdownInline[]; c: ColourTokens }) {
  return (
    <BlockText
      ref={useHeadingRef(inlines)}
      variant="title"
      accessibilityRole="header"
      inlines={inlines}
      c={c}
      style={[styles.heading, { fontSize: HEADING_SIZES[level - 1] }]}
    />
  );
}

/** All marks of a list are as wide as its longest number, which has so many digits. */
function Marker({ item: { number, done }, digits, c }: { item: MarkdownItem; digits: number; c: ColourTokens }) {
  // An open task has `done` set to false, so only undefined means that there is no box. A task in
  // a numbered list shows its box in place of the number.
  if (done !== undefined) {
    return (
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={done ? 'Done' : 'Not done'}
        style={[styles.box, { borderColor: c['color-faint'] }]}
      >
        {done && <Icon name="check" size={12} strokeWidth={2.5} color={c['color-accent-ink']} />}
      </View>
    );
  }
  // A single digit keeps the style's 16. Two digits get 8 + 9 * 2 = 26, three get 35.
  return (
    <Txt tone="faint" style={[styles.marker, digits > 1 && { minWidth: 8 + 9 * digits }]}>
      {number === undefined ? '•' : `${number}.`}
    </Txt>
  );
}

/**
 * Variants that count as strong already. `Inlines` has to know, as an `em` part inside them needs
 * the font that is both semibold and italic.
 */
const HEAVY: TxtProps['variant'][] = ['heading', 'title', 'strong', 'smallStrong'];

/**
 * The caller's props are spread last, so a `selectable` among them wins over the one from the
 * hook.
 */
function BlockText({ inlines, c, ...text }: TxtProps & { inlines: MarkdownInline[]; c: ColourTokens }) {
  return (
    <Txt selectable={useSelectable()} {...text}>
      <Inlines nodes={inlines} c={c} face={{ strong: HEAVY.includes(text.variant) }} />
    </Txt>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: SPACE.xs },
  item: { flexDirection: 'row', gap: SPACE.sm },
  marker: { minWidth: ITEM_MARGIN - SPACE.sm, textAlign: 'right', fontVariant: ['tabular-nums'] },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 16,
    height: 16,
    marginTop: 3,
    borderWidth: 1.5,
    borderRadius: 4,
  },
  rest: { flex: 1, minWidth: 0 },
  quote: { flexDirection: 'row', gap: SPACE.md },
  bar: { width: 3, borderRadius: 2 },
  rule: { height: StyleSheet.hairlineWidth, marginVertical: SPACE.xs },
});
