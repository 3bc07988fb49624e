// All that one device view knows and does, outside React. It outlasts its connections.
import { createStore } from 'zustand';

import { connection, sessionHeaders } from '@/core/hub/client/connection';
import { openSocket } from '@/platform/socket';
import { liveAddress } from '@/shell/live/live-socket';

import type { DeviceConnection, DeviceHandlers, DeviceStatus } from './connect-devices';
import { connectDevices } from './connect-devices';
import { createPictures } from './pictures';
import type { DeviceButton, DeviceHolder, FrameFormat, LiveDevice, TouchPhase } from './protocol';

export const PROBLEM_SHOW_MS = 6000;
const MOST_UNANSWERED = 50;

interface WatchState {
  status: DeviceStatus;
  reason: string;
  /** A list of devices has arrived. */
  listed: boolean;
  devices: LiveDevice[];
  computer: string;
  listProblem: string;
  /** The id of the device to watch. */
  current: string;
  size?: FrameFormat;
  problem: string;
  /** A screenshot is on its way. */
  shooting: boolean;
  holder?: { id: string; holder: DeviceHolder | null; mine: boolean };
  /** Who was in the way of the last input. */
  busy?: { id: string; holder: DeviceHolder };
  /** Words that were typed while somebody was in the way. */
  refused?: { text: string };
}

export type OnShot = (png: string, deviceName: string) => void;
export type DeviceWatch = ReturnType<typeof createDeviceWatch>;

export function createDeviceWatch(firstDevice: string) {
  const state = createStore<WatchState>(() => ({
    status: 'connecting',
    reason: '',
    listed: false,
    devices: [],
    computer: '',
    listProblem: '',
    current: firstDevice,
    problem: '',
    shooting: false,
  }));
  const { getState: now, setState: set } = state;
  const pictures = createPictures(() => link?.ack());

  let link: DeviceConnection | undefined;
  let problemTimer: ReturnType<typeof setTimeout> | undefined;
  let takeOverWith: { id: string; token: string } | undefined;
  /** The words of each input, newest first, and none for a touch. Whoever holds the device is in the way of the newest. */
  let sent: string[] = [];
  let onScreen = true;
  /** Kept for a screenshot that arrives when its device has left the list. */
  let deviceName = '';
  state.subscribe(({ devices, current }) => {
    deviceName = devices.find(({ id }) => id === current)?.name ?? deviceName;
  });

  const handlers = (onShot: OnShot): DeviceHandlers => ({
    status(status, reason = '') {
      // The answer to a request for a screenshot comes over the same socket, or never.
      set({ status, reason, shooting: false });
      // A new socket has asked for the device again.
      if (status === 'open' && !onScreen) link?.watch('');
    },
    devices: (devices, computer, listProblem = '') => set({ listed: true, devices, computer, listProblem }),
    frameBytes: pictures.show,
    screen(size) {
      // A picture of the former device may have been on its way when this one was picked.
      if (size.id !== now().size?.id) pictures.drop();
      set({ size });
    },
    shotBase64(png) {
      set({ shooting: false });
      onShot(png, deviceName);
    },
    problem(problem) {
      set({ shooting: false, problem });
      clearTimeout(problemTimer);
      problemTimer = setTimeout(() => set({ problem: '' }), PROBLEM_SHOW_MS);
    },
    holder(id, holder, mine, token) {
      if (token) takeOverWith = { id, token };
      const { busy } = now();
      const handedOn = busy?.id === id && busy.holder.user_id !== holder?.user_id;
      set({ holder: { id, holder, mine }, busy: mine || !holder || handedOn ? undefined : busy });
    },
    busy(id, holder, token) {
      if (token) takeOverWith = { id, token };
      const [text, ...before] = sent;
      set({ busy: { id, holder }, ...(text && { refused: { text } }) });
      sent = before;
    },
  });

  function act(send: (device: DeviceConnection) => void, words = '') {
    sent = [words, ...sent].slice(0, MOST_UNANSWERED);
    if (link) send(link);
  }

  return {
    state,
    pictures,

    /** Connects, and gives the function that ends the connection. */
    open(path: string, onShot: OnShot) {
      const { hub, token } = connection();
      const headers = { Origin: hub, ...(token !== null && sessionHeaders(token)) };
      const opened = connectDevices(() => openSocket(liveAddress(hub, path), headers), handlers(onShot));
      link = opened;
      if (now().current) opened.watch(now().current);
      return () => {
        clearTimeout(problemTimer);
        link = undefined;
        opened.close();
      };
    },

    /** No pictures come while nobody can see them. */
    setOnScreen(seen: boolean) {
      if (seen === onScreen) return;
      onScreen = seen;
      const { current } = now();
      if (current) link?.watch(seen ? current : '');
    },

    pick(id: string) {
      set({ current: id, size: undefined });
      link?.watch(id);
      pictures.drop();
    },

    shot() {
      set({ shooting: now().status === 'open' });
      link?.shot();
    },

    /**
     * `from`: the holder about whom the person was asked. Somebody else may hold the device by now, and then the note
     * names them.
     */
    takeOver(from: DeviceHolder) {
      const { busy, holder } = viewOf(now());
      const holds = busy ?? holder?.holder ?? from;
      if (takeOverWith?.id !== now().current || holds.user_id !== from.user_id) return;
      link?.takeOver(takeOverWith.id, takeOverWith.token);
      takeOverWith = undefined;
      set({ busy: undefined });
    },

    touch: (phase: TouchPhase, x: number, y: number) => act((device) => device.touch(phase, x, y)),
    words: (text: string) => act((device) => device.text(text), text),
    key: (character: '\n' | '\b') => act((device) => device.text(character)),
    button: (name: DeviceButton) => act((device) => device.button(name)),
    boot: (id: string) => link?.boot(id),
    shutdown: (id: string) => link?.shutdown(id),
    retry: () => link?.retry(),
  };
}

export type WatchView = ReturnType<typeof viewOf>;

/** The state, with only what belongs to the watched device. */
export function viewOf({ current, holder, busy, ...rest }: WatchState) {
  return {
    ...rest,
    watched: rest.devices.find(({ id }) => id === current),
    holder: holder?.id === current ? holder : undefined,
    busy: busy?.id === current ? busy.holder : undefined,
  };
}
