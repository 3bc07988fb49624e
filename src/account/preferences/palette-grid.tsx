/*
 * Shows palettes or themes as a grid of radio cards, each with a small picture of its light and
 * its dark half. The grid keeps no choice of its own: the caller says which id is picked and gets
 * the whole card back on a press. The pictures use the colours of each card, while the frame, fill
 * and words around them use the theme now in use.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { PaletteCard } from './palette-cards';
import { Swatch } from './swatch';

/**
 * Generic over the card so that onPick returns the caller's own type: a theme card comes back with
 * its document, which a plain palette card does not have.
 */
interface PaletteGridProps<Card> {
  title: string;
  hint: string;
  cards: Card[];
  /** The id of the card in use. */
  picked?: string;
  /**
   * Also called when the card already in use is pressed, as the grid does not compare them first.
   */
  onPick: (card: Card) => void;
  testID: string;
}

/** Palettes or themes to pick from, two in a row. */
export function PaletteGrid<Card extends PaletteCard>(props: PaletteGridProps<Card>) {
  // Without a picked id no card is marked, which is how the palettes look while a theme is in use.
  const { title, hint, cards, picked, onPick, testID } = props;
  return (
    <>
      <View style={styles.head}>
        <Txt variant="strong">{title}</Txt>
        <Aside>{hint}</Aside>
      </View>
      <View testID={testID} accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.grid}>
        {cards.map((card) => (
          <View key={card.id} style={styles.cell}>
            <PaletteCardView card={card} picked={card.id === picked} onPick={() => onPick(card)} />
          </View>
        ))}
      </View>
    </>
  );
}

/**
 * The label joins name and mood, such as "Night: Calm", so that a screen reader says both in one
 * go; the checked state tells which one is in use.
 */
function PaletteCardView({ card, picked, onPick }: { card: PaletteCard; picked: boolean; onPick: () => void }) {
  const { c } = useTheme();
  const { id, name, mood, light, dark } = card;
  return (
    <Press
      testID={`palette-${id}`}
      accessibilityRole="radio"
      aria-checked={picked}
      accessibilityLabel={`${name}: ${mood}`}
      onPress={onPick}
      style={[styles.card, { backgroundColor: c['color-fill'] }]}
    >
      <View style={styles.halves}>
        <Swatch colours={light} />
        <Swatch colours={dark} />
      </View>
      <View style={styles.words}>
        <View style={styles.name}>
          <Txt variant="smallStrong" numberOfLines={1} style={styles.shrinks}>
            {name}
          </Txt>
          {picked && <Icon name="checkCircle" size={ICON.sm} color={c['color-accent-ink']} />}
        </View>
        <Caption numberOfLines={2}>{mood}</Caption>
      </View>
      {/* The frame lies over the card, so that nothing moves when the frame grows. */}
      <View
        style={[
          styles.frame,
          {
            borderWidth: picked ? 2 : StyleSheet.hairlineWidth,
            borderColor: c[picked ? 'color-accent' : 'color-border'],
          },
        ]}
      />
    </Press>
  );
}

/**
 * The negative side margin cancels the padding of the outer cells, so the cards line up with the
 * heading above. Growing makes both cards of a row equally tall when one mood takes two lines. The
 * name may shrink, which leaves room for the tick beside a long one.
 */
const styles = StyleSheet.create({
  head: { marginTop: SPACE.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -SPACE.xs },
  cell: { width: '50%', padding: SPACE.xs },
  card: { flexGrow: 1, borderRadius: RADIUS.lg, overflow: 'hidden' },
  frame: { position: 'absolute', inset: 0, borderRadius: RADIUS.lg, pointerEvents: 'none' },
  halves: { flexDirection: 'row' },
  words: { gap: SPACE.xxs, paddingHorizontal: SPACE.md, paddingVertical: SPACE.sm },
  name: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  shrinks: { flexShrink: 1 },
});
