import { act, renderHook } from '@testing-library/react-native';

import { useToday } from './use-today';

test('the date moves on at midnight, and nothing is drawn for it before', () => {
  jest.useFakeTimers({ now: new Date(2026, 5, 30, 23, 50) });
  const drawn: string[] = [];
  renderHook(() => drawn.push(useToday()));
  act(() => jest.advanceTimersByTime(9 * 60_000));
  expect(drawn).toEqual(['2026-06-30']);
  act(() => jest.advanceTimersByTime(2 * 60_000));
  expect(drawn).toEqual(['2026-06-30', '2026-07-01']);
});
