/*
 * Lets the person choose between all of their devices and a picked few, with a switch for each
 * device in the second case. It keeps no state: the mode and the picked ids come in as props, and
 * each touch goes out through a callback, so nothing moves until the owner passes new values.
 */
import { StyleSheet, View } from 'react-native';

import { SettingSwitch } from '@/ui/components/keys/setting-switch';
import { ROW_LAYOUT } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { ChoiceRow } from './choice-row';

type Mode = 'all' | 'picked';

/**
 * Typed by `as const`, so that the ids match `Mode` and `onMode` can be handed to the row
 * directly.
 */
const MODES = [
  { id: 'all', label: 'All my devices' },
  { id: 'picked', label: 'Those I pick' },
] as const;

export interface DeviceChoiceRowsProps {
  label: string;
  /** The mode as the hub keeps it. Every word but "picked" means all devices. */
  on: string;
  /** Device ids. */
  picked: string[];
  /**
   * Only these get a row. An id in `picked` that isn't among them is neither shown nor dropped
   * here.
   */
  devices: { id: string; name: string; online: boolean }[];
  enabled: boolean;
  onMode: (mode: Mode) => void;
  /**
   * Tells the new state of one device. The owner works out the new list.
   */
  onPick: (id: string, on: boolean) => void;
  testID: string;
}

/** On which of the person's devices a setting holds. */
export function DeviceChoiceRows({
  label,
  on,
  picked,
  devices,
  enabled,
  onMode,
  onPick,
  testID,
}: DeviceChoiceRowsProps) {
  // "picked" stays as it is, while "", "some" and "all" become "all", so the control has a segment
  // to mark for a word it doesn't know.
  const mode = on === 'picked' ? 'picked' : 'all';
  // When not enabled, the rows stay visible with their values but are dimmed and take no touch.
  // `aria-disabled` tells the same to assistive technology.
  return (
    <View aria-disabled={!enabled} style={!enabled && styles.disabled}>
      <Rows inset={SPACE.lg}>
        <ChoiceRow label={label} testID={`${testID}-mode`} segments={MODES} value={mode} onChange={onMode} />
        {mode === 'picked' &&
          devices.map(({ id, name, online }) => (
            <View key={id} style={styles.device}>
              <View style={styles.words}>
                <Txt numberOfLines={1}>{name}</Txt>
                <Txt variant="small" tone={online ? 'success' : 'faint'}>
                  {online ? 'online' : 'offline'}
                </Txt>
              </View>
              <SettingSwitch
                testID={`${testID}-${id}`}
                label={name}
                value={picked.includes(id)}
                onChange={(chosen) => onPick(id, chosen)}
              />
            </View>
          ))}
      </Rows>
    </View>
  );
}

/**
 * `pointerEvents` on the outer view covers everything in it, so the controls need no disabled
 * state of their own.
 */
const styles = StyleSheet.create({
  disabled: { opacity: 0.5, pointerEvents: 'none' },
  device: ROW_LAYOUT,
  words: { flex: 1 },
});
