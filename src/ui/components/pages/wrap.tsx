import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

/** Chips or small keys side by side, in as many lines as they need. */
export const Wrap = ({ children }: { children: ReactNode }) => <View style={styles.wrap}>{children}</View>;

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.sm },
});
