import { StyleSheet, View } from 'react-native';

import { Line } from '@/ui/components/line';
import { ROW_LAYOUT } from '@/ui/components/list-row';
import type { SettingSwitchProps } from '@/ui/components/setting-switch';
import { SettingSwitch } from '@/ui/components/setting-switch';
import { Txt } from '@/ui/components/txt';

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
