import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TxtTone } from '@/ui/components/text/txt';
import { Caps, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

export interface SectionHeaderProps {
  label: string;
  count?: number;
  action?: ReactNode;
  tone?: TxtTone;
}

export function SectionHeader({ label, count, action, tone = 'faint' }: SectionHeaderProps) {
  return (
    <View style={styles.header}>
      <Txt variant="caps" tone={tone} numberOfLines={1} accessibilityRole="header" style={styles.label}>
        {label}
        {count !== undefined && <Caps>{`  ${count}`}</Caps>}
      </Txt>
      {/* When there is little room, the label is cut first. */}
      <View style={styles.action}>{action}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.sm,
    minHeight: 32,
    // It stands nearer to what it names than to what is above it.
    marginTop: SPACE.xs,
    marginBottom: -SPACE.xs,
  },
  label: { flexShrink: 1 },
  action: { flexShrink: 0 },
});
