import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { DayTimeField } from './day-time-field';

jest.mock('@react-native-community/datetimepicker', () => ({ DateTimePickerAndroid: { open: jest.fn() } }));
const open = jest.mocked(DateTimePickerAndroid.open);

test('one dialog opens at a time, and the field outlives one that could not open', async () => {
  const onTime = jest.fn();
  render(
    <DayTimeField testID="start" label="Starts" day="2026-03-26" time="09:05" onDay={jest.fn()} onTime={onTime} />,
  );
  const press = () => fireEvent.press(screen.getByTestId('start-time'));
  press();
  press();
  expect(open).toHaveBeenCalledTimes(1);

  await act(async () => open.mock.lastCall?.[0].onError?.(new Error('No activity')));
  press();
  await act(async () => open.mock.lastCall?.[0].onValueChange?.({} as never, new Date('2026-03-26T07:05')));
  expect(onTime.mock.calls).toEqual([['07:05']]);
});
