/*
 * Draws the bar that names the watched device and opens the picker. The bar holds no choice
 * itself: a press only calls onPick, and the device comes back in as a prop. Rarer keys sit in a
 * menu that is there only for a drivable device, and its actions go straight to the watch object.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { dotted } from '@/lib/dotted';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Press } from '@/ui/components/keys/press';
import { Dot } from '@/ui/components/marks/dot';
import { Icon } from '@/ui/components/marks/icon';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Txt } from '@/ui/components/text/txt';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { moreKeys, stateLabel } from './device-words';
import type { DeviceWatch } from './stream/device-watch';
import type { LiveDevice } from './stream/protocol';

interface DeviceBarProps {
  /**
   * Missing until a device is watched; the bar then invites the person to pick one.
   */
  watched?: LiveDevice;
  /**
   * May be empty, and the texts then do without it.
   */
  computer: string;
  /** The device is on, and the person may use it. */
  drivable: boolean;
  watch: DeviceWatch;
  onPick: () => void;
}

/** Which device is watched, the way to another, and its rarer keys. */
export function DeviceBar({ watched, computer, drivable, watch, onPick }: DeviceBarProps) {
  const { c } = useTheme();
  // Undefined while nothing is watched, so the dot falls through to the faint colour, as it does
  // for any state but "on" and "booting".
  const state = watched?.state;
  // With the computer "mini" this reads "On mini"; with an empty name it says what kinds of device
  // to expect.
  const nothingPicked = computer ? `On ${computer}` : 'Simulators and emulators';
  return (
    <View style={styles.bar}>
      <Press
        testID="device-pick"
        accessibilityLabel={watched ? `Device: ${watched.name}. Pick another` : 'Pick a device'}
        scale={0.985}
        onPress={onPick}
        style={[styles.pick, { backgroundColor: c['color-fill'], borderColor: c['color-border'] }]}
      >
        <Dot ink={state === 'on' ? 'color-success' : state === 'booting' ? 'color-warning' : 'color-faint'} />
        <View style={styles.words}>
          <Txt variant="smallStrong" numberOfLines={1}>
            {watched?.name ?? 'Pick a device'}
          </Txt>
          <Txt variant="caption" tone="muted" numberOfLines={1}>
            {watched ? dotted(watched.os, stateLabel(watched.state)) : nothingPicked}
          </Txt>
        </View>
        <Icon name="chevronsUpDown" color={c['color-faint']} />
      </Press>
      {watched && drivable && <More device={watched} computer={computer} watch={watch} />}
    </View>
  );
}

/**
 * The menu's open state lives here and not in the bar. When the device goes or may no longer be
 * driven, this unmounts, the menu goes with it, and it starts out closed the next time.
 */
function More({ device, computer, watch }: { device: LiveDevice; computer: string; watch: DeviceWatch }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <IconKey
        testID="device-more"
        icon="more"
        label="More for this device"
        kind="glass"
        onPress={() => setOpen(true)}
      />
      <ActionMenu
        open={open}
        onClose={() => setOpen(false)}
        title={device.name}
        subtitle={computer ? `${device.os} on ${computer}` : device.os}
        actions={[
          ...moreKeys(device.platform).map(({ button, ...key }) => ({
            id: button,
            ...key,
            // The button's name is also the action's id, so moreKeys must not give the same button
            // twice for a platform. No device is named in this call.
            onPress: () => watch.button(button),
          })),
          {
            id: 'stop',
            icon: 'power',
            label: 'Stop this device',
            detail: 'Shuts it down on the Mac',
            danger: true,
            // Names the device this menu was drawn for, unlike the buttons above. It is sent on
            // the press, with no question asked here first.
            onPress: () => watch.shutdown(device.id),
          },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  pick: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT + 4,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  words: { flex: 1 },
});
