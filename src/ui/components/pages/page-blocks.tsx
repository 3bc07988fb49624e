import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

/** Blocks with the margins and gaps of a `ScrollPage`, for what stands above or below the rows of a `RowList`. */
export const PageBlocks = ({ children }: { children?: ReactNode }) => <View style={styles.blocks}>{children}</View>;

const styles = StyleSheet.create({
  blocks: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
});
