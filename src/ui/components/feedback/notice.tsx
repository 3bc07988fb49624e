import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface NoticeProps {
  message: string;
  tone?: NoticeTone;
  title?: string;
  /** The notice tells a failure, so a screen reader reads it out at once. */
  failed?: boolean;
  /** A small key at the end of the notice. */
  action?: ReactNode;
}

export type NoticeTone = 'info' | 'success' | 'warning' | 'danger';

/** A message that stays, in the place that it is about. */
export function Notice({ message, tone = 'danger', title, failed, action }: NoticeProps) {
  const { c } = useTheme();
  const look = TONES[tone];
  const ink = c[look.ink];
  const isAlert = failed ?? tone === 'danger';
  return (
    <View
      // Without it Android lays the words beside this view, and nothing is read out.
      accessible={isAlert}
      accessibilityRole={isAlert ? 'alert' : undefined}
      aria-live={isAlert ? 'polite' : undefined}
      style={[styles.notice, { backgroundColor: c[look.fill] }]}
    >
      <View style={styles.icon}>
        <Icon name={look.icon} size={16} color={ink} />
      </View>
      <View style={styles.words}>
        <Line variant="smallStrong" style={{ color: ink }} text={title} />
        <Txt variant="small" style={tone !== 'info' && { color: ink }}>
          {message}
        </Txt>
      </View>
      {action && <View style={styles.action}>{action}</View>}
    </View>
  );
}

const TONES: Record<NoticeTone, { fill: keyof ColourTokens; ink: keyof ColourTokens; icon: IconName }> = {
  info: { fill: 'color-accent-soft', ink: 'color-accent-ink', icon: 'info' },
  success: { fill: 'color-success-soft', ink: 'color-success', icon: 'checkCircle' },
  warning: { fill: 'color-warning-soft', ink: 'color-warning', icon: 'alert' },
  danger: { fill: 'color-danger-soft', ink: 'color-danger', icon: 'alert' },
};

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: SPACE.sm,
    padding: SPACE.md,
    borderRadius: RADIUS.lg,
  },
  // Centres the icon on the first line.
  icon: { paddingVertical: 1 },
  words: { flex: 1, gap: SPACE.xxs },
  // The margin keeps the key from making a notice with a single line higher.
  action: { alignSelf: 'center', marginVertical: -SPACE.sm },
});
