import type { ReactNode } from 'react';

import type { Machine } from '@/core/hub/machine';
import { devicesShown } from '@/data/devices/device-facts';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { useDebounced } from '@/ui/hooks/use-debounced';

interface DeviceGateProps {
  machine?: Machine;
  /** Something to do about it when the devices cannot be shown. */
  action?: ReactNode;
  children: (machine: Machine) => ReactNode;
}

/**
 * For so long the view stays although the computer is away: it tells of a short trouble itself, and keeps what is being
 * typed.
 */
const AWAY_AFTER_MS = 8000;

/** Says why a computer's devices cannot be shown, or lets them show. */
export function DeviceGate({ machine, action, children }: DeviceGateProps) {
  const away = useDebounced(!!machine && devicesShown(machine) === 'offline', AWAY_AFTER_MS);
  if (!machine) {
    return <EmptyState icon="machine" title="No computer" body="This session has no computer to show devices of." />;
  }
  switch (devicesShown(machine)) {
    case 'offline':
      if (!away) return children(machine);
      return (
        <EmptyState
          icon="machine"
          title={`${machine.name} is offline`}
          body="Its simulators and emulators show here when Orvane is open there."
          action={action}
        />
      );
    case 'no-app':
      return (
        <EmptyState
          icon="smartphone"
          title="No devices to show"
          body={`Devices show here when ${machine.name} runs Orvane's desktop app with Xcode or the Android SDK.`}
          action={action}
        />
      );
    case 'yes':
      return children(machine);
  }
}
