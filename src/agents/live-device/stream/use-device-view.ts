import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';

import { useOnScreen } from '@/ui/hooks/use-on-screen';

import type { OnShot } from './device-watch';
import { createDeviceWatch, viewOf } from './device-watch';
import { sessionDevicesPath } from './protocol';

/** The device last picked on each computer, until the app ends. */
const pickedDevices = new Map<string, string>();

export interface DeviceSource {
  /** The session through which the devices are watched. */
  threadId: string;
  machineId: string;
  /** The way to the devices of another computer than the session's own. */
  livePath?: string;
  /** The device that was chosen together with its computer. */
  device?: string;
}

/** Stays connected to a computer's devices for as long as the view is there. */
export function useDeviceView({ threadId, machineId, livePath, device }: DeviceSource, onShot: OnShot) {
  const [watch] = useState(() => createDeviceWatch(device || (pickedDevices.get(machineId) ?? '')));
  const path = livePath ?? sessionDevicesPath(threadId);
  const shotCame = useEffectEvent(onShot);
  useEffect(() => watch.open(path, (png, name) => shotCame(png, name)), [watch, path]);

  const onScreen = useOnScreen();
  useEffect(() => watch.setOnScreen(onScreen), [watch, onScreen]);

  function pick(id: string) {
    pickedDevices.set(machineId, id);
    watch.pick(id);
  }

  return { view: viewOf(useStore(watch.state)), watch, pick };
}
