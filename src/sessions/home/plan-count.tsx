/*
 * Draws a small chip with an icon and a count. `done` alone picks the icon and both colours, and
 * the count is shown as it comes.
 */
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface PlanCountProps {
  /** "3/7" */
  count: string;
  /**
   * Not derived from `count`: "7/7" with false here still gets the list icon and the muted ink.
   */
  done: boolean;
  testID?: string;
}

export function PlanCount({ count, done, testID }: PlanCountProps) {
  const { c } = useTheme();
  const ink = c[done ? 'color-success' : 'color-muted'];
  return (
    <View
      accessible
      testID={testID}
      accessibilityLabel={`Plan ${count.replace('/', ' of ')} done`}
      style={[styles.chip, { backgroundColor: c[done ? 'color-success-soft' : 'color-fill'] }]}
    >
      <Icon name={done ? 'check' : 'list'} size={11} strokeWidth={2.2} color={ink} />
      <Txt variant="caption" style={[styles.count, { color: ink }]}>
        {count}
      </Txt>
    </View>
  );
}

/**
 * Digits of equal width keep the chip from changing size when "3/7" becomes "4/7".
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.sm,
    paddingVertical: SPACE.xxs,
    borderRadius: RADIUS.pill,
  },
  count: { fontVariant: ['tabular-nums'] },
});
