/*
 * Checks that a session's device panel hands `DeviceView` no computer but the session's own,
 * whichever of two reads answers last.
 */
import { act, render } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { DeviceView } from './device-view';
import { SessionDeviceScreen } from './session-device-screen';

jest.mock('./device-view', () => ({ DeviceView: jest.fn(() => null) }));

const { client, hub, wrapper } = testPhone();

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  client.clear();
  jest.useRealTimers();
});

test.each(['/machines', '/threads/t-tidewater-1'])(
  "the session's own computer is shown, however late %s is",
  async (late) => {
    // Only the named call is held back, by 1000 ms; the 2000 ms advanced below let it answer.
    hub.faults.follow((call) => ({ delay: call === `GET ${late}` ? 1000 : 0 }));
    render(<SessionDeviceScreen id="t-tidewater-1" />, { wrapper });
    await act(() => jest.advanceTimersByTimeAsync(2000));
    // Each render counts, so a wrong computer shown even for a moment fails the test.
    const shown = jest.mocked(DeviceView).mock.calls.map(([{ machineId }]) => machineId);
    expect([...new Set(shown)]).toEqual(['m-mara-laptop']);
  },
);
