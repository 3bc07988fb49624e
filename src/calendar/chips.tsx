import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

/** Chips or small keys side by side, in as many lines as they need. */
export const Chips = ({ children }: { children: ReactNode }) => <View style={styles.chips}>{children}</View>;

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.sm },
});
