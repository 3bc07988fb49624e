// The simulators and emulators of a computer, as lists and menus name them.
import type { IconName } from '@/ui/components/marks/icon-paths';

import type { DeviceButton, LiveDevice } from './stream/protocol';
import { DEVICE_BUTTONS } from './stream/protocol';

const STATE_LABELS = new Map([
  ['on', 'On'],
  ['booting', 'Starting'],
  ['stopping', 'Stopping'],
  ['off', 'Off'],
]);

export const stateLabel = (state: string) => STATE_LABELS.get(state) ?? state;

/** Real phones are not watched from here. */
export function deviceGroups(devices: LiveDevice[]) {
  const virtual = devices.filter(({ physical }) => !physical);
  const off = (system: string) => virtual.filter(({ state, platform }) => state === 'off' && platform === system);
  return [
    { key: 'running', label: 'Running', devices: virtual.filter(({ state }) => state !== 'off') },
    { key: 'ios', label: 'iOS Simulators', devices: off('ios') },
    { key: 'android', label: 'Android', devices: off('android') },
  ].filter((group) => group.devices.length > 0);
}

interface MoreKey {
  button: DeviceButton;
  label: string;
  icon: IconName;
}

const LOCK: MoreKey = { button: DEVICE_BUTTONS.lock, label: 'Lock', icon: 'lock' };

const ANDROID_KEYS: MoreKey[] = [
  { button: DEVICE_BUTTONS.apps, label: 'Recent apps', icon: 'recents' },
  { button: DEVICE_BUTTONS.volumeUp, label: 'Volume up', icon: 'volumeUp' },
  { button: DEVICE_BUTTONS.volumeDown, label: 'Volume down', icon: 'volumeDown' },
  LOCK,
];

/** The hardware keys that have no place in the tool bar. */
export const moreKeys = (platform: string) => (platform === 'android' ? ANDROID_KEYS : [LOCK]);
