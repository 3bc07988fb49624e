import { act, render, screen } from '@testing-library/react-native';

import { setHubLost, setHubSilent } from '@/core/hub/reads/lost-hub';

import { LostLine } from './lost-line';

test('an app that starts before its socket is open says nothing of it at first, and nothing while reads are answered', () => {
  jest.useFakeTimers();
  setHubLost(true);
  render(<LostLine />);
  expect(screen.queryByTestId('hub-lost')).toBeNull();
  act(() => setHubSilent(true));
  expect(screen.queryByTestId('hub-lost')).toBeNull();
  act(() => jest.advanceTimersByTime(4000));
  expect(screen.getByTestId('hub-lost')).toBeTruthy();
  act(() => setHubSilent(false));
  expect(screen.queryByTestId('hub-lost')).toBeNull();
});
