import { act, render, screen } from '@testing-library/react-native';

import { MINUTE_MS } from '@/lib/durations';

import { Age } from './age';

jest.mock('@/ui/hooks/use-on-screen', () => ({ useFocused: () => true }));

test('an age grows while one looks at it', () => {
  jest.useFakeTimers();
  render(<Age at={new Date().toISOString()} />);
  expect(screen.queryByText('5m')).toBeNull();
  act(() => jest.advanceTimersByTime(5 * MINUTE_MS));
  screen.getByText('5m');
});
