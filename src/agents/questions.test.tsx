/*
 * Puts two components through one scenario: a press on the key that takes a device from somebody
 * may call the handler only once `ask` has resolved to an answer.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { ask } from '@/platform/ask';

import { DeviceHolderNote } from './live-device/device-holder-note';
import { TestDevicePersonRow } from './sharing/test-device-person-row';

jest.mock('@/platform/ask');

const tom = { person: 'p-tom', user_id: 'tom', name: 'Tom', agent: false };
const goOn = jest.fn();

test.each([
  ['device-take-over', () => <DeviceHolderNote device="Pixel 9" holder={tom} watchOnly={false} onTakeOver={goOn} />],
  ['end', () => <TestDevicePersonRow testID="end" person={tom} deviceName="Pixel 9" onEnd={goOn} />],
])('nobody loses a device by "%s" before the question has a yes', async (key, draw) => {
  // Both cases share `goOn`, so the calls of the case before would be counted too.
  goOn.mockClear();
  render(draw());
  for (const answer of [null, 'yes']) {
    jest.mocked(ask).mockResolvedValueOnce(answer);
    await act(async () => fireEvent.press(screen.getByTestId(key)));
    // Not cleared between the answers: 0 calls after null, then 1 in all after 'yes'.
    expect(goOn).toHaveBeenCalledTimes(answer ? 1 : 0);
  }
});
