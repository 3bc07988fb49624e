// The socket on which a computer's simulators and emulators are watched and driven. The hub relays in both directions:
// JSON texts each way, and from the computer the pictures of one device as bytes.
import { API_BASE_PATH } from '@/core/hub/client/api';
import { isRecord, jsonOf, listOf, numberOf, recordOf, textOf } from '@/lib/wire-data';

export interface LiveDevice {
  id: string;
  name: string;
  /** "on", "booting", "stopping" or "off". */
  state: string;
  os: string;
  /** "ios" or "android". */
  platform: string;
  /** A real phone at the computer. */
  physical: boolean;
  shape?: DeviceShape;
}

/** The size of a device's screen and its corners, all in one unit. */
export interface DeviceShape {
  width: number;
  height: number;
  radius: number;
}

export interface DeviceHolder {
  name: string;
  user_id: string;
  /** An agent that works for this person. */
  agent?: boolean;
  session_title?: string;
}

/** How to draw the pictures that follow. */
export interface FrameFormat {
  id: string;
  /** The size of the picture as it is sent. */
  width: number;
  height: number;
  /** How many quarter turns clockwise set the picture upright. */
  turn: number;
  codec?: 'jpeg' | 'h264';
}

export type TouchPhase = 'down' | 'move' | 'up';

export const DEVICE_BUTTONS = {
  home: 'home',
  back: 'back',
  apps: 'apps',
  lock: 'lock',
  rotate: 'rotate',
  volumeUp: 'volume_up',
  volumeDown: 'volume_down',
} as const;

export type DeviceButton = (typeof DEVICE_BUTTONS)[keyof typeof DEVICE_BUTTONS];

export type PhoneMessage =
  /** An empty id pauses the pictures. */
  | { type: 'watch'; id: string; codecs?: string[] }
  /** The last picture has been drawn. Only then does the next one come. */
  | { type: 'ack' }
  | { type: 'boot' | 'shutdown'; id: string }
  /** Where the finger is, in fractions of the picture as it was sent. */
  | { type: 'touch'; phase: TouchPhase; x: number; y: number }
  | { type: 'text'; text: string }
  | { type: 'button'; name: DeviceButton }
  | { type: 'shot' }
  | { type: 'takeover'; id: string; token: string };

export type HubMessage =
  | { type: 'devices'; devices: LiveDevice[]; computer: string; problem?: string }
  | ({ type: 'screen' } & FrameFormat)
  /** A PNG in Base64. */
  | { type: 'shot'; data: string }
  | { type: 'problem'; message: string }
  /** The token lets the person take the device over. */
  | { type: 'holder'; id: string; holder: DeviceHolder | null; mine: boolean; token?: string }
  /** Input was refused: somebody else holds the device. */
  | { type: 'busy'; id: string; holder: DeviceHolder; token?: string };

/** The devices of a session's own computer. */
export const sessionDevicesPath = (threadId: string) =>
  `${API_BASE_PATH}/threads/${encodeURIComponent(threadId)}/live?kind=device`;

/** The path of all devices of a computer, or of one that is shared. */
export function machineDevicesPath(machineId: string, threadId: string, deviceId = '') {
  const query = new URLSearchParams({ ...(threadId && { thread: threadId }), ...(deviceId && { device: deviceId }) });
  return [`${API_BASE_PATH}/machines/${encodeURIComponent(machineId)}/devices/live`, query.toString()]
    .filter(Boolean)
    .join('?');
}

/** Undefined for a message that this app does not understand. */
export function readHubMessage(text: string): HubMessage | undefined {
  const message = recordOf(jsonOf(text));
  const { type, id } = message;
  const token = textOrNothing(message.token);
  const holder = holderOf(message.holder);
  switch (type) {
    case 'devices': {
      const devices = listOf(message.devices).flatMap((entry) => deviceOf(entry) ?? []);
      return { type, devices, computer: textOf(message.computer), problem: textOrNothing(message.problem) };
    }
    case 'screen': {
      const { width, height, turn, codec } = message;
      if (typeof id !== 'string' || typeof width !== 'number' || typeof height !== 'number') return undefined;
      const known = codec === 'jpeg' || codec === 'h264';
      return { type, id, width, height, turn: quarterTurns(numberOf(turn)), ...(known && { codec }) };
    }
    case 'shot':
      return typeof message.data === 'string' ? { type, data: message.data } : undefined;
    case 'problem':
      return typeof message.message === 'string' ? { type, message: message.message } : undefined;
    case 'holder':
      return typeof id === 'string' ? { type, id, holder, mine: message.mine === true, token } : undefined;
    case 'busy':
      return typeof id === 'string' && holder ? { type, id, holder, token } : undefined;
    default:
      return undefined;
  }
}

/** From 0 to 3. */
export const quarterTurns = (turn: number) => ((turn % 4) + 4) % 4;

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : undefined);

function deviceOf(entry: unknown): LiveDevice | undefined {
  const { id, name, state, os, platform, physical, shape } = recordOf(entry);
  if (typeof id !== 'string' || typeof name !== 'string' || typeof state !== 'string') return undefined;
  const device = { id, name, state, os: textOf(os), platform: textOf(platform), physical: !!physical };
  if (!isRecord(shape)) return device;
  return {
    ...device,
    shape: { width: numberOf(shape.width), height: numberOf(shape.height), radius: numberOf(shape.radius) },
  };
}

function holderOf(value: unknown): DeviceHolder | null {
  const { name, user_id, agent, session_title } = recordOf(value);
  if (typeof name !== 'string' || typeof user_id !== 'string') return null;
  return { name, user_id, agent: !!agent, session_title: textOrNothing(session_title) };
}
