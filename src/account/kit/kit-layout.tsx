import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

/** A word that no line can hold, and that cannot be broken nicely. */
export const LONG_WORD = 'Grundstücksverkehrsgenehmigungszuständigkeitsübertragungsverordnung';

/** The `onPress` of samples that are only looked at. */
export const nothing = () => {};

/** Samples side by side. */
export const Line = ({ children }: { children: ReactNode }) => <View style={styles.line}>{children}</View>;

/** For samples that bring their own margins: takes those of the kit away. */
export const EdgeToEdge = ({ children }: { children: ReactNode }) => <View style={styles.edges}>{children}</View>;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.sm },
  edges: { marginHorizontal: -SPACE.lg },
});
