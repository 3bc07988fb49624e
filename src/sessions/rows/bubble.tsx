import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** A message to the agent, on screens where it can only be read. */
export function RightBubble({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return (
    <View style={[bubbles.shape, bubbles.right, bubbles.alone, { backgroundColor: c['color-accent-soft'] }]}>
      {children}
    </View>
  );
}

export const bubbles = StyleSheet.create({
  shape: {
    gap: SPACE.xs,
    maxWidth: '100%',
    paddingHorizontal: SPACE.md + 2,
    paddingVertical: SPACE.sm + 2,
    borderRadius: RADIUS.xl + 2,
  },
  right: { borderBottomRightRadius: RADIUS.sm },
  left: { borderBottomLeftRadius: RADIUS.sm },
  alone: { alignSelf: 'flex-end', maxWidth: '88%' },
});
