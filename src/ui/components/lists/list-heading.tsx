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
  // The room below keeps a key in the heading off the next card, which would cover its lower edge.
  heading: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm, paddingBottom: SPACE.xs },
});
