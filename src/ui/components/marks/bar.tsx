import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { clamp } from '@/lib/clamp';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface BarProps {
  percent: number;
  colour: string;
  height: number;
  /** Marks that lie on it. */
  children?: ReactNode;
  /** The test id of the filled part. */
  testID?: string;
}

/** A track that is filled in part. It says nothing to a screen reader: the words around it do, or `ProgressBar`. */
export function Bar({ percent, colour, height, children, testID }: BarProps) {
  const { c } = useTheme();
  return (
    <View style={[styles.round, { height, backgroundColor: c['color-border'] }]}>
      <View
        testID={testID}
        style={[styles.round, { width: `${clamp(percent, 0, 100)}%`, height, backgroundColor: colour }]}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  round: { borderRadius: RADIUS.pill, overflow: 'hidden' },
});
