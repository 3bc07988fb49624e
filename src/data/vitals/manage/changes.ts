// No screen uses these yet.
import { useEffect } from 'react';

import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

import { vitalsKeys } from '../queries';

/** Sets from which share on the hub raises an alert. */
export const useSetDeviceAlerts = (id: string) =>
  useManagedChange([vitalsKeys.all], (rules: object) =>
    api.PUT('/machines/{id}/vitals/alerts', { ...pathOf(id), body: rules }),
  );

export const WATCH_EVERY_MS = 20_000;

/** Asks the computer for frequent readings as long as somebody looks at them. */
export function useWatchDevice(id: string, enabled = true) {
  const looking = useOnScreen() && enabled && id !== '';
  useEffect(() => {
    if (!looking) return;
    const watch = () => void api.POST('/machines/{id}/vitals/watch', pathOf(id)).catch(() => {});
    watch();
    const timer = setInterval(watch, WATCH_EVERY_MS);
    return () => clearInterval(timer);
  }, [id, looking]);
}
