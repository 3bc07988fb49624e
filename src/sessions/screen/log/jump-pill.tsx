import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { fadeIn, fadeOut } from '@/ui/theme/motion';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const HEIGHT = 34;

/** The way back to the newest row. */
export function JumpPill({ live, onPress }: { live: boolean; onPress: () => void }) {
  const { c, p } = useTheme();
  return (
    <Animated.View entering={fadeIn()} exiting={fadeOut()} style={styles.middle}>
      <Press
        testID="jump-latest"
        accessibilityLabel="Jump to the latest"
        hitSlop={touchSlop(HEIGHT)}
        onPress={onPress}
        style={[
          styles.pill,
          { backgroundColor: c['popover-solid'], borderColor: c['color-border'], boxShadow: `0 4px 12px ${p.sh1}` },
        ]}
      >
        <Icon name="chevronDown" size={ICON.sm} color={c[live ? 'color-accent-ink' : 'color-text']} />
        <Txt variant="smallStrong" tone={live ? 'accent' : 'text'} numberOfLines={1}>
          {live ? 'Latest · working' : 'Jump to latest'}
        </Txt>
      </Press>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  middle: { alignSelf: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
