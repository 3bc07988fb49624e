/*
 * Draws what stands between messages: the label of a day and the line above the unread ones. Each
 * has a fixed height next to it, which `message-list` hands to the list, so a change to the
 * spacing or text size here needs the height changed with it.
 */
import { StyleSheet, View } from 'react-native';

import { counted } from '@/lib/counted';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Its height with the space above it. */
export const DAY_HEIGHT = 40;
/**
 * This too takes in the space above, which here is `paddingTop` and not a margin.
 */
export const UNREAD_HEIGHT = 26;

export function DaySeparator({ label }: { label: string }) {
  const { c } = useTheme();
  return (
    <View style={[styles.day, { backgroundColor: c['color-fill'] }]}>
      <Txt variant="caption" tone="muted" accessibilityRole="header">
        {label}
      </Txt>
    </View>
  );
}

export function UnreadLine({ count }: { count: number }) {
  const { c } = useTheme();
  // One element serves on both sides of the words. With `flex: 1` the two share the remaining
  // width evenly, which keeps the words in the middle.
  const rule = <View style={[styles.rule, { backgroundColor: c['color-accent'] }]} />;
  return (
    <View
      testID="unread-line"
      accessible
      role="group"
      accessibilityLabel={`${count} new messages`}
      style={styles.unread}
    >
      {rule}
      <Txt variant="caps" tone="accent">
        {counted(count, 'new message')}
      </Txt>
      {rule}
    </View>
  );
}

const styles = StyleSheet.create({
  day: {
    alignSelf: 'center',
    marginTop: SPACE.lg,
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.pill,
  },
  unread: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    paddingHorizontal: SPACE.lg,
    paddingTop: SPACE.md,
  },
  rule: { flex: 1, height: 1 },
});
