import { StyleSheet, View } from 'react-native';

import type { SectionHeaderProps } from '@/ui/components/section-header';
import { SectionHeader } from '@/ui/components/section-header';
import { SPACE } from '@/ui/theme/tokens';

/** A heading between the cards of a long list, which has no margins of its own. */
export const ListHeading = (header: SectionHeaderProps) => (
  <View style={styles.heading}>
    <SectionHeader {...header} />
  </View>
);

const styles = StyleSheet.create({
  heading: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
});
