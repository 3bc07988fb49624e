/*
 * Lays out one setting as its label and hint above a segmented control. What isn't a word for the
 * row goes on to that control unchanged, the test id included.
 */
import { StyleSheet, View } from 'react-native';

import type { SegmentedProps } from '@/ui/components/keys/segmented';
import { Segmented } from '@/ui/components/keys/segmented';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

export interface ChoiceRowProps<Id extends string> extends SegmentedProps<Id> {
  label: string;
  hint?: string;
}

/**
 * `Id` is inferred from the segments, so `onChange` gets one of their ids and not just a string.
 */
export const ChoiceRow = <Id extends string>({ label, hint, ...choice }: ChoiceRowProps<Id>) => (
  <View style={styles.row}>
    <View>
      <Txt>{label}</Txt>
      <Line variant="small" tone="faint" text={hint} />
    </View>
    <Segmented {...choice} />
  </View>
);

const styles = StyleSheet.create({
  row: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
});
