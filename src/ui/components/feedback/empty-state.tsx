/*
 * Stacks an icon on a gradient tile, a title, a body and an action in one centred column. It holds
 * no state: everything comes from the props and the theme.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface EmptyStateProps {
  icon: IconName;
  title: string;
  body?: string;
  /**
   * Its wrapper brings the extra top margin, and is drawn only when there is an action, so that a
   * place without one ends at the words.
   */
  action?: ReactNode;
  testID?: string;
}

/** Says why a place is empty, and what to do about it. */
export function EmptyState({ icon, title, body, action, testID }: EmptyStateProps) {
  const { c } = useTheme();
  return (
    <View testID={testID} style={styles.column}>
      <LinearGradient
        colors={[c['color-accent-soft'], c['color-fill']]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.mark, { borderColor: c['color-border'] }]}
      >
        <Icon name={icon} size={24} color={c['color-accent-ink']} />
      </LinearGradient>
      <Txt variant="title" style={styles.words}>
        {title}
      </Txt>
      <Line variant="small" tone="muted" style={styles.words} text={body} />
      {action && <View style={styles.action}>{action}</View>}
    </View>
  );
}

/**
 * These are built once, when the module loads, so colours that depend on the theme are set in the
 * component instead. The tile's radius of 18 on 56 makes a rounded square; a circle would need 28.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACE.sm, paddingVertical: SPACE.xxl, paddingHorizontal: SPACE.xl },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 56,
    height: 56,
    marginBottom: SPACE.xs,
    borderRadius: 18,
    borderWidth: StyleSheet.hairlineWidth,
  },
  words: { maxWidth: 320, textAlign: 'center' },
  action: { marginTop: SPACE.md },
});
