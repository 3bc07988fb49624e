import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

/** Filled keys in a `ScreenHeader`, which end at the page's margin. A plain icon brings that room itself. */
export const HeaderKeys = ({ children }: { children: ReactNode }) => <View style={styles.keys}>{children}</View>;

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs, paddingLeft: SPACE.sm, paddingRight: SPACE.md },
});
