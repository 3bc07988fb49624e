/*
 * Writes routes into the watched file and checks which ones get opened.
 */
import { render } from '@testing-library/react-native';

import { writeDocument } from '@/platform/documents';

import { TEST_ROUTE_FILE, TestRoute } from './test-route';

const mockOpen = jest.fn();
jest.mock('./open-path', () => ({ openPath: (...args: unknown[]) => mockOpen(...args) }));

test('each new route in the file opens once', () => {
  jest.useFakeTimers();
  render(<TestRoute />);
  // The 1000 ms after each text hold two looks, so a route that stays in the file is seen
  // repeatedly. Blanks around it do not make it new.
  for (const text of ['', ' /work\n', '/work', '/inbox']) {
    writeDocument(TEST_ROUTE_FILE, text);
    jest.advanceTimersByTime(1000);
  }
  expect(mockOpen.mock.calls).toEqual([['/work'], ['/inbox']]);
});
