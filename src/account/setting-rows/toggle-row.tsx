/*
 * Lays out one setting as its words on the left and a switch on the right.
 */
import { StyleSheet, View } from 'react-native';

import type { SettingSwitchProps } from '@/ui/components/keys/setting-switch';
import { SettingSwitch } from '@/ui/components/keys/setting-switch';
import { ROW_LAYOUT } from '@/ui/components/lists/list-row';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';

/**
 * `label` stays in `setting`, since the switch needs it as well as the text. Only `hint` is held
 * back from the switch.
 */
export const ToggleRow = ({ hint, ...setting }: SettingSwitchProps & { hint?: string }) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <Txt>{setting.label}</Txt>
      <Line variant="small" tone="faint" text={hint} />
    </View>
    <SettingSwitch {...setting} />
  </View>
);

const styles = StyleSheet.create({
  row: ROW_LAYOUT,
  words: { flex: 1 },
});
