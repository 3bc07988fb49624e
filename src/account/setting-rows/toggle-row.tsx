import { StyleSheet, View } from 'react-native';

import { ROW_LAYOUT } from '@/ui/components/list-row';
import type { SettingSwitchProps } from '@/ui/components/setting-switch';
import { SettingSwitch } from '@/ui/components/setting-switch';
import { SettingWords } from './setting-words';

export const ToggleRow = ({ hint, ...setting }: SettingSwitchProps & { hint?: string }) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <SettingWords label={setting.label} hint={hint} />
    </View>
    <SettingSwitch {...setting} />
  </View>
);

const styles = StyleSheet.create({
  row: ROW_LAYOUT,
  words: { flex: 1 },
});
