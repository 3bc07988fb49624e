/*
 * Checks how the device rows read the stored mode, report picks and behave when turned off. The
 * callbacks are bare mocks and the props stay fixed, so a press is seen in the calls and not in a
 * changed screen.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { DeviceChoiceRows } from './device-choice-rows';

const devices = [
  { id: 'a', name: 'studio', online: true },
  { id: 'b', name: 'attic', online: false },
];
const onMode = jest.fn();
const onPick = jest.fn();

/**
 * Device "a" starts picked and "b" doesn't, which lets one render try a switch in both directions.
 */
const show = (on: string, enabled = true) =>
  render(
    <DeviceChoiceRows
      testID="on"
      label="Runs on"
      on={on}
      picked={['a']}
      devices={devices}
      enabled={enabled}
      onMode={onMode}
      onPick={onPick}
    />,
  );

// The two mocks are shared, and calls left from one test would break the `not.toHaveBeenCalled` of
// another.
beforeEach(() => jest.clearAllMocks());

// In these modes the device rows must be missing, though `picked` still names "a".
test.each(['all', '', 'some'])('%j means all devices', (on) => {
  show(on);
  expect(screen.queryByTestId('on-a')).toBeNull();
  fireEvent.press(screen.getByTestId('segment-picked'));
  expect(onMode).toHaveBeenCalledWith('picked');
});

test('devices are picked one by one', () => {
  show('picked');
  fireEvent(screen.getByTestId('on-b'), 'valueChange', true);
  expect(onPick).toHaveBeenLastCalledWith('b', true);
  fireEvent(screen.getByTestId('on-a'), 'valueChange', false);
  expect(onPick).toHaveBeenLastCalledWith('a', false);
});

test('a setting that is off takes no touch', () => {
  show('picked', false);
  fireEvent.press(screen.getByTestId('segment-all'));
  expect(onMode).not.toHaveBeenCalled();
});
