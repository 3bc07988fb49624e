import { render } from '@testing-library/react-native';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import type { AppStateStatus } from 'react-native';
import { AppState } from 'react-native';

import { phonePresence } from './phone-presence';
import { PresenceBridge } from './presence-bridge';

let mockPath = '/chat/c-1';
jest.mock('expo-router', () => ({ usePathname: () => mockPath }));

const { hub } = testPhone('p-mara');
const heard = () =>
  Object.values(hub.companies[0]!.presence)
    .flat()
    .map(({ at, place, engaged }) => [at.slice(11, 16), place, engaged]);

test('the hub hears each minute where the person was, and at once when they leave', async () => {
  jest.useFakeTimers({
    doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'],
    now: Date.parse('2026-03-02T09:00Z'),
  });
  const listen = jest.spyOn(AppState, 'addEventListener');
  const turn = (state: AppStateStatus) => {
    AppState.currentState = state;
    listen.mock.calls.forEach(([, listener]) => listener(state));
  };
  AppState.currentState = 'active';

  const { rerender, unmount } = render(<PresenceBridge />);
  await pass(30_000);
  phonePresence.touched();
  // The timers go on where they are.
  mockPath = '/issue/p/i';
  rerender(<PresenceBridge />);
  await pass(20_000);
  expect(heard()).toEqual([]);
  await pass(11_000);
  expect(heard()).toEqual([
    ['09:00', 'issue', true],
    ['09:01', 'issue', true],
  ]);

  await pass(60_000);
  turn('background');
  await pass(300_000);
  expect(heard().map(([at]) => at)).toEqual(['09:00', '09:01', '09:02']);
  turn('active');
  unmount();
  await pass(0);
  expect(heard().at(-1)).toEqual(['09:07', 'issue', false]);
  jest.useRealTimers();
});
