import { fireEvent, render, screen } from '@testing-library/react-native';

import { DeviceChoiceRows } from './device-choice-rows';

const devices = [
  { id: 'a', name: 'studio', online: true },
  { id: 'b', name: 'attic', online: false },
];
const onMode = jest.fn();
const onPicked = jest.fn();

const show = (on: string, enabled = true) =>
  render(
    <DeviceChoiceRows
      testID="on"
      label="Runs on"
      on={on}
      picked={['a', 'gone', 'a']}
      devices={devices}
      enabled={enabled}
      onMode={onMode}
      onPicked={onPicked}
    />,
  );

beforeEach(() => jest.clearAllMocks());

test.each(['all', '', 'some'])('%j means all devices', (on) => {
  show(on);
  expect(screen.queryByTestId('on-a')).toBeNull();
  fireEvent.press(screen.getByTestId('segment-picked'));
  expect(onMode).toHaveBeenCalledWith('picked');
});

test('devices are picked one by one, and one that is not listed stays picked', () => {
  show('picked');
  fireEvent(screen.getByTestId('on-b'), 'valueChange', true);
  expect(onPicked).toHaveBeenLastCalledWith(['a', 'gone', 'a', 'b']);
  fireEvent(screen.getByTestId('on-a'), 'valueChange', false);
  expect(onPicked).toHaveBeenLastCalledWith(['gone']);
});

test('a setting that is off takes no touch', () => {
  show('picked', false);
  fireEvent.press(screen.getByTestId('segment-all'));
  expect(onMode).not.toHaveBeenCalled();
});
