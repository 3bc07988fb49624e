import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const TONES = {
  accent: { fill: 'color-accent-soft', ink: 'color-accent-ink' },
  warning: { fill: 'color-warning-soft', ink: 'color-warning' },
} as const;

interface WaitBoxProps {
  tone?: keyof typeof TONES;
  head?: { icon: IconName; text: string };
  children: ReactNode;
  /** Small, quiet keys. */
  keys?: ReactNode;
  testID: string;
}

/** Says why a session does not go on, and what can be done about it. */
export function WaitBox({ tone = 'accent', head, children, keys, testID }: WaitBoxProps) {
  const { c } = useTheme();
  const { fill, ink } = TONES[tone];
  return (
    <View testID={testID} style={[styles.box, { backgroundColor: c[fill] }]}>
      {head && (
        <View style={styles.head}>
          <Icon name={head.icon} size={16} color={c[ink]} />
          <Txt variant="smallStrong" tone={tone} style={styles.words}>
            {head.text}
          </Txt>
        </View>
      )}
      {children}
      {!!keys && <View style={styles.keys}>{keys}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: SPACE.xs, padding: SPACE.md, borderRadius: RADIUS.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
  keys: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: SPACE.xs,
    margin: -SPACE.xs,
    marginTop: 0,
  },
});
