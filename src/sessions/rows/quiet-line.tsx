import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { touchSlop } from '@/ui/components/keys/touch-slop';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Aside, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const WELL = 22;
export const QUIET_LINE_HEIGHT = 34;

const INKS = {
  muted: 'color-faint',
  faint: 'color-faint',
  accent: 'color-accent-ink',
  warning: 'color-warning',
  danger: 'color-danger',
} as const;

export interface QuietLineProps {
  icon: IconName;
  text: string;
  tone?: keyof typeof INKS;
  /** Faint words after the text. */
  after?: string;
  trailing?: ReactNode;
  onPress?: () => void;
  /** The most lines that the text takes; 0 for all of it. */
  lines?: number;
  testID?: string;
  accessibilityLabel?: string;
}

/** A thing that happened, on one quiet line. Most rows of a log are such lines. */
export function QuietLine({
  icon,
  text,
  tone = 'muted',
  after,
  trailing,
  onPress,
  lines = 2,
  testID,
  accessibilityLabel = text,
}: QuietLineProps) {
  const { c } = useTheme();
  const content = (
    <>
      <View style={[styles.well, { backgroundColor: c['color-fill'] }]}>
        <Icon name={icon} size={ICON.sm - 1} color={c[INKS[tone]]} />
      </View>
      <Txt variant="small" tone={tone} numberOfLines={lines || undefined} style={styles.text}>
        {text}
        {!!after && <Aside>{` · ${after}`}</Aside>}
      </Txt>
      {trailing}
    </>
  );
  if (!onPress) {
    return (
      <View testID={testID} style={styles.line}>
        {content}
      </View>
    );
  }
  return (
    <RowPress
      testID={testID}
      hitSlop={touchSlop(QUIET_LINE_HEIGHT)}
      onPress={onPress}
      accessibilityLabel={accessibilityLabel}
      style={styles.line}
    >
      {content}
    </RowPress>
  );
}

/** Stands at the end of a line that leads somewhere or unfolds. */
export function LineChevron({ name = 'chevronRight', size = ICON.sm }: { name?: IconName; size?: number }) {
  const { c } = useTheme();
  return <Icon name={name} size={size} color={c['color-faint']} />;
}

const styles = StyleSheet.create({
  // The background that shows while a finger holds the line reaches a little beyond its icon.
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: QUIET_LINE_HEIGHT,
    marginHorizontal: -SPACE.xs,
    padding: SPACE.xs,
    borderRadius: RADIUS.md,
  },
  well: { alignItems: 'center', justifyContent: 'center', width: WELL, height: WELL, borderRadius: RADIUS.sm },
  text: { flex: 1 },
});
