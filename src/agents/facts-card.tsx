/*
 * Stacks pairs of label and value in one card, where the values can be selected for copying. The
 * label is also the React key, so no two facts in a card may share one.
 */
import { StyleSheet, View } from 'react-native';

import { RowCard } from '@/ui/components/row-card';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

/** Texts of any length, each under its name. */
export const FactsCard = ({ facts }: { facts: { label: string; value: string }[] }) => (
  <RowCard inset={SPACE.lg}>
    {facts.map(({ label, value }) => (
      <View key={label} style={styles.fact}>
        <Txt variant="caption" tone="faint">
          {label}
        </Txt>
        <Txt selectable>{value}</Txt>
      </View>
    ))}
  </RowCard>
);

const styles = StyleSheet.create({
  fact: { gap: SPACE.xxs, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
});
