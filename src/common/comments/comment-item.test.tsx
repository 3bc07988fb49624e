/*
 * Checks that the age shown on a comment moves on with the clock, without new props.
 */
import { act, render, screen } from '@testing-library/react-native';

import { MINUTE_MS } from '@/lib/durations';

import { CommentItem } from './comment-item';

jest.mock('@/ui/hooks/use-on-screen', () => ({ useFocused: () => true }));

test('a comment grows older while one looks at it', () => {
  // Must come before the render: the faked clock also gives the `Date` for `at`.
  jest.useFakeTimers();
  render(<CommentItem author="Mara" at={new Date().toISOString()} body="" />);
  expect(screen.queryByText('5m')).toBeNull();
  act(() => jest.advanceTimersByTime(5 * MINUTE_MS));
  screen.getByText('5m');
});
