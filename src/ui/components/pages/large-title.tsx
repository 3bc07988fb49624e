import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { useTitlePlace } from './bar-title';

export interface LargeTitleProps {
  title: string;
  subtitle?: string;
  subtitleLines?: number;
  actions?: ReactNode;
  eyebrow?: ReactNode;
}

/** The top of a tab's first screen. */
export function LargeTitle({ title, subtitle, subtitleLines = 1, actions, eyebrow }: LargeTitleProps) {
  const onLayout = useTitlePlace(title);
  return (
    <View style={styles.row} onLayout={onLayout}>
      <View style={styles.words}>
        {eyebrow}
        <Txt variant="display" numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header">
          {title}
        </Txt>
        <Line variant="small" tone="muted" numberOfLines={subtitleLines} text={subtitle} />
      </View>
      {actions && <View style={styles.actions}>{actions}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  // With large texts a key with words stands under the title, not beside it.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    gap: SPACE.md,
    paddingHorizontal: SPACE.lg,
    paddingTop: SPACE.md,
    paddingBottom: SPACE.md,
  },
  words: { flex: 1, minWidth: 160 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
});
