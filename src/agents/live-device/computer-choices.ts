// The computers whose devices can be watched from a session.
import type { Machine } from '@/core/hub/machine';
import { devicesShown } from '@/data/devices/device-facts';
import type { DeviceComputer } from '@/data/devices/records';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';

export const COMPUTER_GROUPS = [
  { key: 'session', label: "This session's computer" },
  { key: 'own', label: 'Your other computers' },
  { key: 'shared', label: 'Shared with you' },
] as const;

/** A whole computer, or one device that is shared on its own. */
export interface ComputerChoice {
  value: string;
  machineId: string;
  /** Empty for a whole computer. */
  device: string;
  group: DeviceComputer['relation'];
  label: string;
  computer: string;
  online: boolean;
  /** The person may watch the screen and not touch it. */
  watch: boolean;
}

export const choiceValue = (machineId: string, device = '') => (device ? `${machineId}|${device}` : machineId);

/** A device's id may hold a "|" of its own. */
export function parseChoice(value: string) {
  const [machineId = '', ...rest] = value.split('|');
  return { machineId, device: rest.join('|') };
}

export const computerChoices = (computers: DeviceComputer[]): ComputerChoice[] =>
  COMPUTER_GROUPS.flatMap(({ key }) => computers.filter(({ relation }) => relation === key)).flatMap(choicesOf);

function choicesOf({ relation, machine_id, name, owner_name, online, watch, devices }: DeviceComputer) {
  const choice = (device: string, label: string): ComputerChoice => ({
    value: choiceValue(machine_id, device),
    machineId: machine_id,
    device,
    group: relation,
    label,
    computer: name,
    online,
    watch: relation === 'shared' && watch,
  });
  if (relation !== 'shared') return [choice('', dotted(name, online ? counted(devices.length, 'device') : 'offline'))];
  const whose = owner_name ? `${owner_name}'s ${name}` : name;
  return devices.map((device) => choice(device.id, dotted(device.name, whose, watch && 'watch only')));
}

/**
 * What a session's panel shows: the person's choice while it is on offer, else the session's own computer, and when that
 * has nothing to show, the first other one that is online. `elsewhere` is missing for the session's own.
 */
export function shownComputer(
  choices: ComputerChoice[],
  chosen: string,
  ownId: string,
  own?: Pick<Machine, 'online' | 'live'>,
) {
  const ownShows = own !== undefined && devicesShown(own) === 'yes';
  const fallback = ownShows ? undefined : choices.find(({ group, online }) => group !== 'session' && online);
  const entry = choices.find(({ value }) => value === chosen) ?? fallback;
  return { choice: entry?.value ?? choiceValue(ownId), elsewhere: entry?.machineId === ownId ? undefined : entry };
}
