import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { CalendarScreen } from './calendar-screen';

const { client, hub, wrapper } = testPhone();

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  client.clear();
  jest.useRealTimers();
});

test('a day that has not come yet does not pass for a free one', async () => {
  hub.faults.on('GET /calendar', { delay: 1000 });
  render(<CalendarScreen />, { wrapper });
  fireEvent.press(screen.getByText('Day'));
  for (const press of ['Later', 'Earlier']) {
    expect(screen.queryByLabelText('Loading')).not.toBeNull();
    await act(() => jest.advanceTimersByTimeAsync(2000));
    expect(screen.queryByLabelText('Loading')).toBeNull();
    fireEvent.press(screen.getByLabelText(press));
  }
});
