/*
 * Renders the device list over a cache whose shares are old, and checks that the key to share
 * stays off until they have been read again.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { machineTestDevicesQuery, testDeviceSharesQuery } from '@/data/devices/queries';

import { DevicesHere } from './devices-here';

jest.mock('@/ui/hooks/use-on-screen', () => ({ useFocused: () => true }));

const { client, wrapper } = testPhone();
const MACHINE = 'm-mara-laptop';

test('shares that are left from an earlier visit are not saved over', async () => {
  await client.prefetchQuery(machineTestDevicesQuery(MACHINE));
  // An update time of 1 ms after the epoch makes the empty list stale, so rendering has data and a
  // refetch at once.
  client.setQueryData(testDeviceSharesQuery(MACHINE).queryKey, [], { updatedAt: 1 });
  render(<DevicesHere machineId={MACHINE} />, { wrapper });
  expect(screen.getByTestId('share-emu-9')).toBeDisabled();
  await waitFor(() => expect(screen.getByTestId('share-emu-9')).toBeEnabled());
});
