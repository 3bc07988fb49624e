// One connection to a computer's devices, over as many sockets as it takes. It keeps nothing of what it hears.
import { onlineManager } from '@tanstack/react-query';

import { subscribeReturn } from '@/platform/app-in-front';
import { steadySocket } from '@/shell/live/steady-socket';

import type { DeviceButton, DeviceHolder, FrameFormat, LiveDevice, PhoneMessage, TouchPhase } from './protocol';
import { readHubMessage } from './protocol';

/** "ended" offers to try again. Unless the hub has said no for good, the tries go on by themselves as well. */
export type DeviceStatus = 'connecting' | 'reconnecting' | 'open' | 'ended';

export interface DeviceHandlers {
  status(state: DeviceStatus, reason?: string): void;
  devices(list: LiveDevice[], computer: string, problem?: string): void;
  screen(format: FrameFormat): void;
  /** One whole JPEG. */
  frameBytes(bytes: Uint8Array): void;
  video?(bytes: Uint8Array, keyFrame: boolean): void;
  shotBase64(data: string): void;
  problem(message: string): void;
  holder?(id: string, holder: DeviceHolder | null, mine: boolean, token?: string): void;
  busy?(id: string, holder: DeviceHolder, token?: string): void;
}

export type DeviceConnection = ReturnType<typeof connectDevices>;

const CLOSE_TEXTS: Partial<Record<number, string>> = {
  4401: 'You were signed out.',
  4404: 'This session is not here any more.',
  4429: 'Too many are watching this computer now.',
  4503: 'The computer is offline.',
  4504: 'The computer did not answer. Is Orvane open there?',
};
const FINAL_CLOSE_CODES = [4401, 4404];
const ENDED_AFTER_FAILURES = 3;

/** What a frame of video begins with: "K" or "D". */
const KEY_FRAME = 75;
const DELTA_FRAME = 68;

/** Only the hub's own codes come with a reason that is written for people. */
function closeText(code: number, reason: string) {
  if (reason && code >= 4000 && code <= 4999) return reason;
  return CLOSE_TEXTS[code] ?? 'The connection to the computer ended.';
}

/** Whatever is sent while no socket is open is lost, but for the device to watch, which is remembered. */
export function connectDevices(makeSocket: () => WebSocket, handlers: DeviceHandlers, codecs: string[] = []) {
  let closed = false;
  let watched = '';
  let codec = 'jpeg';

  const socket = steadySocket(
    (failures) => {
      const opening = makeSocket();
      opening.binaryType = 'arraybuffer';
      handlers.status(failures > 0 ? 'reconnecting' : 'connecting');
      return opening;
    },
    {
      opened() {
        if (watched) watch(watched);
        handlers.status('open');
      },
      heard(data) {
        if (typeof data === 'string') receiveText(data);
        else if (data instanceof ArrayBuffer) receiveBytes(new Uint8Array(data));
      },
      lost({ code, reason }, failures) {
        const isFinal = FINAL_CLOSE_CODES.includes(code);
        const hasEnded = isFinal || failures >= ENDED_AFTER_FAILURES;
        handlers.status(hasEnded ? 'ended' : 'reconnecting', closeText(code, reason));
        return !isFinal;
      },
    },
  );

  function receiveText(text: string) {
    const message = readHubMessage(text);
    switch (message?.type) {
      case 'devices':
        return handlers.devices(message.devices, message.computer, message.problem);
      case 'screen': {
        const { type: _, ...format } = message;
        codec = format.codec ?? 'jpeg';
        return handlers.screen(format);
      }
      case 'shot':
        return handlers.shotBase64(message.data);
      case 'problem':
        return handlers.problem(message.message);
      case 'holder':
        return handlers.holder?.(message.id, message.holder, message.mine, message.token);
      case 'busy':
        return handlers.busy?.(message.id, message.holder, message.token);
    }
  }

  function receiveBytes(bytes: Uint8Array) {
    if (codec === 'jpeg') return handlers.frameBytes(bytes);
    const [kind] = bytes;
    if (kind === KEY_FRAME || kind === DELTA_FRAME) handlers.video?.(bytes.subarray(1), kind === KEY_FRAME);
  }

  const send = (message: PhoneMessage) => socket.send(JSON.stringify(message));

  /** An empty id pauses the pictures. The next socket asks for the last device again. */
  function watch(id: string) {
    if (id) watched = id;
    send({ type: 'watch', id, ...(codecs.length > 0 && { codecs }) });
  }

  /** The old socket may be dead, and would never say so. */
  const renew = () => socket.isThere() && socket.startAnew();

  const stops = [
    subscribeReturn((afterLong) => afterLong && renew()),
    onlineManager.subscribe((online) => online && renew()),
  ];

  return {
    watch,
    ack: () => send({ type: 'ack' }),
    boot: (id: string) => send({ type: 'boot', id }),
    shutdown: (id: string) => send({ type: 'shutdown', id }),
    touch: (phase: TouchPhase, x: number, y: number) => send({ type: 'touch', phase, x, y }),
    text: (text: string) => send({ type: 'text', text }),
    button: (name: DeviceButton) => send({ type: 'button', name }),
    shot: () => send({ type: 'shot' }),
    takeOver: (id: string, token: string) => send({ type: 'takeover', id, token }),

    /** Makes the next try now. */
    retry() {
      if (!closed && !socket.isThere()) socket.startAnew();
    },

    /** Closes the connection for good. Nothing is reported afterwards. */
    close() {
      closed = true;
      stops.forEach((stop) => stop());
      socket.close();
    },
  };
}
