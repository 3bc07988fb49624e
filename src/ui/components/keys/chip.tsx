/*
 * Draws small choices as pills, alone or in a line that scrolls sideways. The line keeps its
 * scroll offset, its width and the place of each chip in refs, filled in by layout and scroll
 * events, so that scrolling draws nothing anew. From these it works out whether the chosen or
 * pressed chip is cut off, and scrolls just far enough to show it.
 */
import type { ComponentPropsWithRef, ReactNode } from 'react';
import { useRef } from 'react';
import type { LayoutRectangle } from 'react-native';
import { ScrollView, StyleSheet } from 'react-native';

import { spoken } from '@/lib/spoken';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { PressProps } from './press';
import { Press } from './press';
import { touchSlop } from './touch-slop';

const CHIP_HEIGHT = 34;
/**
 * The line of chips uses the upper part of this as its padding too, so a change of the height
 * moves both together.
 */
const SLOP = touchSlop(CHIP_HEIGHT);

export interface ChipProps {
  label: string;
  selected?: boolean;
  icon?: IconName;
  /** Stands in the place of the icon. */
  leading?: ReactNode;
  onPress?: () => void;
  testID?: string;
  /**
   * Replaces the spoken text that is otherwise made of the label and the count.
   */
  accessibilityLabel?: string;
  /** Only shown when it is above 0. */
  count?: number;
  /**
   * `ChipRow` learns through this where the chip stands in the line.
   */
  onLayout?: PressProps['onLayout'];
  style?: PressProps['style'];
}

/** One choice of a few. */
export function Chip({
  label,
  selected = false,
  icon,
  leading,
  count = 0,
  accessibilityLabel = spoken(label, count),
  style,
  ...press
}: ChipProps) {
  const { p } = useTheme();
  // The icon, the label and the count share this colour. What is passed as `leading` has to bring
  // its own.
  const ink = selected ? p.fg : p.muted;
  return (
    <Press
      {...press}
      hitSlop={SLOP}
      accessibilityLabel={accessibilityLabel}
      chosen={selected}
      style={[
        styles.chip,
        { backgroundColor: selected ? p.raised : p.fill, borderColor: selected ? p.fg : p.border },
        style,
      ]}
    >
      {leading ?? (icon && <Icon name={icon} size={ICON.sm} color={ink} />)}
      <Txt variant="smallStrong" numberOfLines={1} style={[styles.label, { color: ink }]}>
        {label}
      </Txt>
      {count > 0 && (
        <Txt variant="caption" style={[styles.count, { color: ink }]}>
          {count}
        </Txt>
      )}
    </Press>
  );
}

export interface ChipRowProps<Id extends string> {
  items: readonly { id: Id; label: string; icon?: IconName; count?: number }[];
  /**
   * Any string will do. If no item has this ID, no chip is drawn as chosen and the line stays
   * where it is.
   */
  selected: string;
  onSelect: (id: Id) => void;
  testID?: string;
}

/**
 * Chips on one line that scrolls. It stands among blocks with margins of `SPACE.lg`, and scrolls beyond these to the
 * edges of the screen.
 */
export const ChipLine = (line: ComponentPropsWithRef<typeof ScrollView>) => (
  <ScrollView
    {...line}
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    style={styles.row}
    contentContainerStyle={styles.chips}
  />
);

/** A line of chips of which one is chosen, and in sight. */
export function ChipRow<Id extends string>({ items, selected, onSelect, testID }: ChipRowProps<Id>) {
  const line = useRef<ScrollView>(null);
  // The part of the content that can be seen: `from` is the scroll offset, and a `width` of 0
  // means that the line has not been laid out.
  const sight = useRef({ from: 0, width: 0 });
  const places = useRef(new Map<string, LayoutRectangle>());

  function bringIntoSight(id: string, animated: boolean) {
    const { from, width } = sight.current;
    const place = places.current.get(id);
    // The line and its chips report their layouts separately. Both handlers call this function,
    // and it does nothing until both measures are there.
    if (!place || width === 0) return;
    const end = place.x + place.width + SPACE.lg;
    if (place.x < from) line.current?.scrollTo({ x: place.x - SPACE.lg, animated });
    else if (end > from + width) line.current?.scrollTo({ x: end - width, animated });
  }

  return (
    <ChipLine
      ref={line}
      testID={testID}
      onScroll={({ nativeEvent }) => void (sight.current.from = nativeEvent.contentOffset.x)}
      onLayout={({ nativeEvent }) => {
        // The width has to be stored first, or the call below would work with the old one, which
        // is 0 at the first layout.
        sight.current.width = nativeEvent.layout.width;
        bringIntoSight(selected, false);
      }}
    >
      {items.map(({ id, label, icon, count }) => (
        <Chip
          key={id}
          testID={`chip-${id || 'all'}`}
          label={label}
          icon={icon}
          count={count}
          selected={id === selected}
          onLayout={({ nativeEvent }) => {
            places.current.set(id, nativeEvent.layout);
            if (id === selected) bringIntoSight(id, false);
          }}
          onPress={() => {
            // A chip that is half in sight can be pressed too, and slides into full view. Only
            // this scroll is animated; those after a layout jump.
            bringIntoSight(id, true);
            onSelect(id);
          }}
        />
      ))}
    </ChipLine>
  );
}

/**
 * `flexGrow: 0` keeps the line as high as its chips, since a `ScrollView` would otherwise take the
 * free room of its column. The content's side padding puts the first chip back in line with the
 * blocks around it.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    minHeight: CHIP_HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  label: { flexShrink: 1 },
  count: { fontVariant: ['tabular-nums'] },
  row: { flexGrow: 0, marginHorizontal: -SPACE.lg },
  // The padding belongs to the content, as a scroller takes no touches outside itself.
  chips: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SLOP.top },
});
