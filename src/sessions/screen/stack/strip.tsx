import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { fadeIn } from '@/ui/theme/motion';
import { HIT, MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface StripProps {
  label: string;
  chevron: IconName;
  onPress: () => void;
  children: ReactNode;
  testID: string;
}

/** One line above the composer that opens a sheet with more. */
export function Strip({ label, chevron, onPress, children, testID }: StripProps) {
  const { c } = useTheme();
  return (
    <Animated.View entering={fadeIn(MOTION.base)}>
      <Press
        testID={testID}
        accessibilityLabel={label}
        scale={0.99}
        onPress={onPress}
        style={[styles.strip, { backgroundColor: c['color-fill'], borderColor: c['color-hairline'] }]}
      >
        {children}
        <Icon name={chevron} size={16} color={c['color-faint']} />
      </Press>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT,
    paddingHorizontal: SPACE.md,
    paddingVertical: 6,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
