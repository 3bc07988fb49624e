import { StyleSheet, View } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

import type { SectionHeaderProps } from './section-header';
import { SectionHeader } from './section-header';

/** A heading between the cards of a long list, which has no margins of its own. */
export const ListHeading = (header: SectionHeaderProps) => (
  <View style={styles.heading}>
    <SectionHeader {...header} />
  </View>
);

const styles = StyleSheet.create({
  heading: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
});
