// Who watches which computer's devices, and what they are told. Like a real computer, it sends a picture only when the
// last one has been acknowledged.
import type { HubMessage, LiveDevice } from '@/agents/live-device/stream/protocol';

import { HEIGHT, PretendScreen, WIDTH } from './pretend-screen';
import { shownPerson } from '../areas/test-devices';
import type { Company } from '../company';
import type { DuplexSocket } from '../hub-records';
import type { HubTestDevice } from '../sample/devices';
import type { OwnedMachine } from '../sample/machines';

export interface DeviceView {
  socket: DuplexSocket;
  company: Company;
  userId: string;
  machine: OwnedMachine;
  /** The devices that the person may see. */
  devices: HubTestDevice[];
  watchOnly: boolean;
  watched?: HubTestDevice;
  /** The last picture that went out, and whether it has been acknowledged. */
  sent?: Uint8Array;
  awaitsAck: boolean;
  /** A token to take over a device. Only the newest one works. */
  token?: string;
}

const views = new WeakMap<Company, Set<DeviceView>>();
const screens = new WeakMap<HubTestDevice, PretendScreen>();

export function viewsOf(company: Company) {
  if (!views.has(company)) views.set(company, new Set());
  return views.get(company)!;
}

export function screenOf(device: HubTestDevice) {
  if (!screens.has(device)) screens.set(device, new PretendScreen(device.name));
  return screens.get(device)!;
}

export const watchersOf = (company: Company, device: HubTestDevice) =>
  [...viewsOf(company)].filter(({ watched }) => watched === device);

export const tell = ({ socket }: DeviceView, message: HubMessage) => socket.send(JSON.stringify(message));

function liveDevice({ id, name, state, os, physical }: HubTestDevice): LiveDevice {
  const platform = /^i/.test(os) ? 'ios' : 'android';
  const shape = { width: 390, height: 844, radius: platform === 'ios' ? 55 : 32 };
  return { id, name, state, os, physical, platform, shape };
}

export const tellDevices = (view: DeviceView) =>
  tell(view, { type: 'devices', devices: view.devices.map(liveDevice), computer: view.machine.name });

/** Says who holds the device: as news, or as the reason for refusing input. */
export function tellHolder(view: DeviceView, device: HubTestDevice, type: 'holder' | 'busy' = 'holder') {
  const { id } = device;
  if (!device.holder) return tell(view, { type: 'holder', id, holder: null, mine: false });
  const { person, name, agent, session_title } = shownPerson(view, device.holder);
  const mine = person === view.userId;
  view.token = mine || view.watchOnly ? undefined : crypto.randomUUID();
  tell(view, { type, id, holder: { user_id: person, name, agent, session_title }, mine, token: view.token });
}

/** Begins the stream: the format, and the picture even if it is the one that was sent last. */
export function tellScreen(view: DeviceView) {
  const { watched } = view;
  if (watched?.state !== 'on') return;
  tell(view, { type: 'screen', id: watched.id, width: WIDTH, height: HEIGHT, turn: screenOf(watched).turn });
  view.sent = undefined;
  sendPicture(view);
}

export function sendPicture(view: DeviceView) {
  if (view.awaitsAck || view.watched?.state !== 'on') return;
  const picture = screenOf(view.watched).jpeg();
  if (picture === view.sent) return;
  view.sent = picture;
  view.awaitsAck = true;
  view.socket.send(picture);
}

export function setState(company: Company, device: HubTestDevice, state: string) {
  device.state = state;
  [...viewsOf(company)].filter(({ devices }) => devices.includes(device)).forEach(tellDevices);
  watchersOf(company, device).forEach(tellScreen);
}

export function setHolder(company: Company, device: HubTestDevice, person?: string) {
  device.holder = person ? { person } : undefined;
  for (const view of watchersOf(company, device)) tellHolder(view, device);
}

/** Changes the device's screen, as a film would. */
export function rollScreen(company: Company, device: HubTestDevice) {
  screenOf(device).roll();
  watchersOf(company, device).forEach(sendPicture);
}
