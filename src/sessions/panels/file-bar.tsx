import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The line of facts above the lines of a file. */
export function FileBar({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return <View style={[styles.bar, { borderColor: c['color-hairline'] }]}>{children}</View>;
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT,
    paddingHorizontal: SPACE.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
