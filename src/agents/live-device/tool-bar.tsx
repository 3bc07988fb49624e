/*
 * Draws a row of keys for a live device: five for Android, four otherwise. Presses go straight to
 * the watch, except on the keyboard key, which only calls `onType`, because typing is the parent's
 * state. The bar keeps no state of its own.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { DeviceWatch } from './stream/device-watch';
import { DEVICE_BUTTONS } from './stream/protocol';

interface ToolBarProps {
  watch: DeviceWatch;
  android: boolean;
  typing: boolean;
  /**
   * Changes only the caption. The key can still be pressed meanwhile.
   */
  shooting: boolean;
  onType: () => void;
}

/**
 * Button presses count as input without words, so when one is refused because somebody else holds
 * the device, no text is handed back.
 */
export const ToolBar = ({ watch, android, typing, shooting, onType }: ToolBarProps) => (
  <View style={styles.bar}>
    <Tool testID="device-home" icon="home" label="Home" onPress={() => watch.button(DEVICE_BUTTONS.home)} />
    {android && (
      <Tool testID="device-back" icon="back" label="Back" onPress={() => watch.button(DEVICE_BUTTONS.back)} />
    )}
    <Tool testID="device-rotate" icon="rotate" label="Rotate" onPress={() => watch.button(DEVICE_BUTTONS.rotate)} />
    <Tool testID="device-keyboard" icon="keyboard" label="Type" active={typing} onPress={onType} />
    <Tool testID="device-shot" icon="camera" label={shooting ? 'Taking…' : 'Screenshot'} onPress={() => watch.shot()} />
  </View>
);

interface ToolProps {
  icon: IconName;
  label: string;
  active?: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * `active` sets the chosen mark, the well, the icon and the caption together, so they can't
 * disagree.
 */
function Tool({ icon, label, active = false, onPress, testID }: ToolProps) {
  const { c } = useTheme();
  return (
    <Press testID={testID} accessibilityLabel={label} chosen={active} onPress={onPress} style={styles.tool}>
      <View style={[styles.well, { backgroundColor: c[active ? 'color-accent-soft' : 'color-fill'] }]}>
        <Icon name={icon} size={ICON.lg} color={c[active ? 'color-accent-ink' : 'color-text']} />
      </View>
      <Txt variant="caption" tone={active ? 'accent' : 'muted'} numberOfLines={1}>
        {label}
      </Txt>
    </Press>
  );
}

/**
 * Each tool takes an equal share, so the row stays filled with or without Back. The negative
 * margin lets it reach past its parent's padding.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', marginHorizontal: -SPACE.sm },
  tool: { flex: 1, alignItems: 'center', gap: SPACE.xs },
  well: { alignItems: 'center', justifyContent: 'center', width: 46, height: 46, borderRadius: RADIUS.pill },
});
