import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spoken } from '@/lib/spoken';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Line } from '@/ui/components/text/line';
import type { TxtTone } from '@/ui/components/text/txt';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { RowPress } from './row-press';

/** A value up to this length is never cut, as the rest of it would say nothing. */
const SHORT_VALUE = 16;
/** The side of the square in which a row's icon stands. */
export const WELL = 32;
/** Where the title of a row with an icon starts. */
export const TITLE_INSET = SPACE.lg + WELL + SPACE.md;

export interface ListRowProps {
  title: string;
  titleLines?: number;
  subtitle?: string;
  subtitleLines?: number;
  /** Stands in a square at the left. */
  icon?: IconName;
  /** Stands in the place of the icon. */
  leading?: ReactNode;
  trailing?: ReactNode;
  /** The words of `trailing`, for a screen reader. */
  trailingLabel?: string | number | false;
  /** A word or two at the right. */
  value?: string;
  /** The row leads somewhere. */
  chevron?: boolean;
  tone?: TxtTone;
  /** Without a press or a long press the row is only read. */
  onPress?: () => void;
  onLongPress?: () => void;
  selected?: boolean;
  disabled?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

/** The one row of lists, menus and settings. It runs from edge to edge and keeps its own margins. */
export function ListRow(props: ListRowProps) {
  const { title, subtitle, trailingLabel, value, onPress, onLongPress, selected = false, disabled = false } = props;
  const { testID, accessibilityLabel = spoken(title, value, trailingLabel, subtitle) } = props;
  if (!onPress && !onLongPress) {
    return (
      <View testID={testID} style={styles.row}>
        <RowContent {...props} />
      </View>
    );
  }
  return (
    <RowPress
      testID={testID}
      onPress={onPress}
      onLongPress={onLongPress}
      disabled={disabled}
      chosen={selected}
      accessibilityLabel={accessibilityLabel}
      style={styles.row}
    >
      <RowContent {...props} />
    </RowPress>
  );
}

function RowContent({
  title,
  titleLines = 1,
  subtitle,
  subtitleLines = 2,
  icon,
  leading,
  trailing,
  value,
  chevron = false,
  tone = 'text',
  selected = false,
  disabled = false,
}: ListRowProps) {
  const { c } = useTheme();
  const danger = tone === 'danger';
  const below = useLargeText();
  const valueStyle = !below && ((value?.length ?? 0) <= SHORT_VALUE ? styles.wholeValue : styles.value);
  const shownValue = !!value && (
    <Detail numberOfLines={below ? 2 : 1} style={valueStyle}>
      {value}
    </Detail>
  );
  return (
    <>
      {leading ??
        (icon && (
          <View style={[styles.well, { backgroundColor: c[danger ? 'color-danger-soft' : 'color-fill'] }]}>
            <Icon name={icon} color={c[danger ? 'color-danger' : 'color-muted']} />
          </View>
        ))}
      <View style={styles.words}>
        <Txt numberOfLines={below ? Math.max(2, titleLines) : titleLines} tone={disabled ? 'faint' : tone}>
          {title}
        </Txt>
        <Line variant="small" tone="faint" numberOfLines={subtitleLines} text={subtitle} />
        {below && shownValue}
      </View>
      {!below && shownValue}
      {!!trailing && <View style={styles.trailing}>{trailing}</View>}
      {selected && <Icon name="check" color={c['color-accent-ink']} />}
      {chevron && <Icon name="chevronRight" color={c['color-faint']} />}
    </>
  );
}

/** The hairline between two rows. It starts where the title of a row with an icon does. */
export function RowDivider({ inset = TITLE_INSET }: { inset?: number }) {
  const { c } = useTheme();
  return <View style={[styles.divider, { marginLeft: inset, backgroundColor: c['color-hairline'] }]} />;
}

/** How a row is laid out. For what stands among rows and is no `ListRow`. */
export const ROW_LAYOUT = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: SPACE.md,
  minHeight: HIT + 8,
  paddingHorizontal: SPACE.lg,
  paddingVertical: SPACE.sm,
} as const;

const styles = StyleSheet.create({
  row: ROW_LAYOUT,
  well: { alignItems: 'center', justifyContent: 'center', width: WELL, height: WELL, borderRadius: RADIUS.md },
  // The title keeps its room. A long value becomes narrower, but does not disappear.
  words: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
  value: { flexShrink: 3, minWidth: 64, maxWidth: '45%' },
  wholeValue: { flexShrink: 0 },
  // A badge or a date is cut only when it would take most of the row.
  trailing: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, maxWidth: '60%' },
  divider: { height: StyleSheet.hairlineWidth },
});
