import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { SectionHeaderProps } from '@/ui/components/lists/section-header';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { SPACE } from '@/ui/theme/tokens';

/** A heading on a page and what belongs under it, with a smaller gap than between the page's other blocks. */
export const PageSection = ({ children, ...header }: SectionHeaderProps & { children?: ReactNode }) => (
  <View style={styles.section}>
    <SectionHeader {...header} />
    <View style={styles.blocks}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  section: { gap: 6, paddingTop: SPACE.xs },
  blocks: { gap: SPACE.sm },
});
