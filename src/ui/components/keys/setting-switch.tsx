import { Switch } from 'react-native';

import { useTheme } from '@/ui/theme/use-theme';

export interface SettingSwitchProps {
  /** What it switches, for a screen reader. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  testID?: string;
}

export function SettingSwitch({ label, value, onChange, testID }: SettingSwitchProps) {
  const { c, name } = useTheme();
  const thumb = c[name === 'dark' ? 'color-text' : 'popover-solid'];
  return (
    <Switch
      testID={testID}
      accessibilityLabel={label}
      value={value}
      onValueChange={onChange}
      trackColor={{ true: c['color-accent'], false: c['color-border-strong'] }}
      thumbColor={thumb}
      // A browser uses the property above only while the switch is off.
      {...{ activeThumbColor: thumb }}
    />
  );
}
