import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

/** The links by which agents on one device may reach another. */
export const DEVICE_LINKS = 'device-links';
/** The ports of devices that can be reached for a time. */
export const PORT_SHARES = 'port-shares';

export const testDeviceKeys = {
  all: ['test-devices'],
  computers: (thread: string) => ['test-devices', 'computers', thread],
  machine: (machine: string) => ['test-devices', 'machine', machine],
  settings: (machine: string) => ['test-devices', 'settings', machine],
  shares: (machine: string) => ['test-devices', 'shares', machine],
  uses: (machine: string) => ['test-devices', 'uses', machine],
  asks: (thread: string) => ['test-devices', 'asks', thread],
} as const;

const DEVICES_EVERY_MS = 10_000;
const ASKS_EVERY_MS = 4000;
export const LINKS_EVERY_MS = 30_000;

/** The computers whose test devices a session can use; those of the person when there is no session. */
export const deviceComputersQuery = (thread: string) =>
  hubListQuery(
    testDeviceKeys.computers(thread),
    'computers',
    () => api.GET('/devices/computers', { params: { query: { thread_id: thread || undefined } } }),
    { refetchInterval: DEVICES_EVERY_MS },
  );

// The queries below need the id of a computer or a session.

export const machineTestDevicesQuery = (machine: string) =>
  hubQuery(testDeviceKeys.machine(machine), () => api.GET('/machines/{id}/devices', pathOf(machine)), {
    refetchInterval: DEVICES_EVERY_MS,
    enabled: machine !== '',
  });

export const deviceHostSettingsQuery = (machine: string) =>
  hubQuery(testDeviceKeys.settings(machine), () => api.GET('/machines/{id}/devices/settings', pathOf(machine)), {
    enabled: machine !== '',
  });

export const testDeviceSharesQuery = (machine: string) =>
  hubListQuery(
    testDeviceKeys.shares(machine),
    'shares',
    () => api.GET('/machines/{id}/devices/shares', pathOf(machine)),
    { enabled: machine !== '' },
  );

export const testDeviceUsesQuery = (machine: string) =>
  hubListQuery(testDeviceKeys.uses(machine), 'uses', () => api.GET('/machines/{id}/devices/uses', pathOf(machine)), {
    refetchInterval: DEVICES_EVERY_MS,
    enabled: machine !== '',
  });

/** The other computers that a session asks for, or has been allowed to work on. */
export const deviceAsksQuery = (thread: string) =>
  hubListQuery(testDeviceKeys.asks(thread), 'asks', () => api.GET('/threads/{id}/device-asks', pathOf(thread)), {
    refetchInterval: ASKS_EVERY_MS,
    enabled: thread !== '',
  });

export const deviceLinksQuery = hubListQuery([DEVICE_LINKS], 'links', () => api.GET('/device-links'), {
  refetchInterval: LINKS_EVERY_MS,
});
