import { StyleSheet, View } from 'react-native';

import type { SegmentedProps } from '@/ui/components/segmented';
import { Segmented } from '@/ui/components/segmented';
import { SPACE } from '@/ui/theme/tokens';

import { SettingWords } from './setting-words';

export interface ChoiceRowProps<Id extends string> extends SegmentedProps<Id> {
  label: string;
  hint?: string;
}

export const ChoiceRow = <Id extends string>({ label, hint, ...choice }: ChoiceRowProps<Id>) => (
  <View style={styles.row}>
    <View>
      <SettingWords label={label} hint={hint} />
    </View>
    <Segmented {...choice} />
  </View>
);

const styles = StyleSheet.create({
  row: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
});
