import { StyleSheet, View } from 'react-native';

import { HIT, SPACE } from '@/ui/theme/tokens';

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
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT + 8,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.sm,
  },
  words: { flex: 1 },
});
