// What stands between the cards of a long list. The list has no margins of its own.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { SectionHeaderProps } from '@/ui/components/section-header';
import { SectionHeader } from '@/ui/components/section-header';
import { SPACE } from '@/ui/theme/tokens';

/** Blocks under one another, as a page has them. `roomBelow`: a card follows without a heading. */
export const ListBlock = ({ children, roomBelow }: { children: ReactNode; roomBelow?: boolean }) => (
  <View style={[styles.block, roomBelow && styles.room]}>{children}</View>
);

export const ListHeading = (header: SectionHeaderProps) => (
  <View style={styles.heading}>
    <SectionHeader {...header} />
  </View>
);

const styles = StyleSheet.create({
  block: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm },
  room: { paddingBottom: SPACE.sm },
  heading: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
});
