import { StyleSheet, View } from 'react-native';

import { Txt } from '@/ui/components/text/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Icon } from './icon';
import type { IconName } from './icon-paths';

export type BadgeTone = keyof typeof BADGE_TONES;

export interface BadgeProps {
  label: string;
  tone?: BadgeTone;
  icon?: IconName;
  testID?: string;
}

export function Badge({ label, tone = 'neutral', icon, testID }: BadgeProps) {
  const { c, p } = useTheme();
  const ink = c[BADGE_TONES[tone].ink];
  // In light mode the neutral tone's own fill is white, and could not be seen on a card.
  const backgroundColor = tone === 'neutral' ? p.fillStrong : c[BADGE_TONES[tone].fill];
  return (
    <View testID={testID} style={styles.place}>
      <View style={[styles.badge, { backgroundColor }]}>
        {icon && <Icon name={icon} size={11} strokeWidth={2.2} color={ink} />}
        <Txt variant="caption" numberOfLines={1} style={[styles.label, { color: ink }]}>
          {label}
        </Txt>
      </View>
    </View>
  );
}

export const BADGE_TONES = {
  neutral: { fill: 'color-fill-strong', ink: 'color-muted' },
  accent: { fill: 'color-accent-soft', ink: 'color-accent-ink' },
  success: { fill: 'color-success-soft', ink: 'color-success' },
  warning: { fill: 'color-warning-soft', ink: 'color-warning' },
  danger: { fill: 'color-danger-soft', ink: 'color-danger' },
  review: { fill: 'color-accent-soft', ink: 'color-review-ink' },
} as const satisfies Record<string, Record<'fill' | 'ink', keyof ColourTokens>>;

const styles = StyleSheet.create({
  // Some containers stretch what they hold. This view is stretched then, and not the pill in it.
  place: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, maxWidth: '100%' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: SPACE.xs,
    minHeight: 22,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.pill,
  },
  label: { flexShrink: 1 },
});
