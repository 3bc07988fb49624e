import { act, render, screen } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { PullsPane } from './pulls-pane';

jest.mock('@/ui/hooks/use-on-screen', () => ({
  ...jest.requireActual('@/ui/hooks/use-on-screen'),
  useFocused: () => true,
}));

const { client, hub, wrapper } = testPhone();
hub.companies[0]!.orvanePulls = [];

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  client.clear();
  jest.useRealTimers();
});

const NOTHING = 'No open pull requests';
const OURS = '/projects/harbour/repositories';

test.each([
  ["GitHub's are late", '/pull-requests', { delay: 3000 }],
  ["the project's repositories are late", OURS, { delay: 3000 }],
  ["the project's repositories could not be read", OURS, { status: 503 }],
])('nobody is told that there are no pull requests while %s', async (_name, path, fault) => {
  hub.faults.on(`GET ${path}`, fault);
  render(<PullsPane projectId="harbour" projectKey="HARB" top={<></>} />, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(screen.queryByText(NOTHING)).toBeNull();
  expect(screen.queryAllByText(/tidewater-instruments/)).toEqual([]);

  hub.faults.clear();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(screen.getAllByText(/tidewater-instruments/)).not.toEqual([]);
});
