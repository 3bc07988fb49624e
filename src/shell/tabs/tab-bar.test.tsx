/*
 * Drives the tab bar against a test hub and checks how often it is drawn, what a press does and
 * how much room screens must leave. `drawBar` puts the real bar inside a `Profiler`, so `redrawn`
 * hears of a commit in the bar or in one of its keys. Navigation is a pair of mocks, so a press is
 * judged by what it emits and whether it navigates.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { Profiler } from 'react';

import { api, unwrap } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import { connectLive } from '@/shell/live/live-socket';

import { islandSpace } from './island';
import { TabBar } from './tab-bar';
import { TAB_ORDER } from './tab-key';

const { hub, client } = testPhone('p-mara');
const [tidewater] = hub.companies;

const emit = jest.fn(() => ({ defaultPrevented: false }));
const navigate = jest.fn();
const redrawn = jest.fn();

function drawBar(shown = 'index') {
  const routes = TAB_ORDER.map((name) => ({ name, key: `${name}-key` }));
  const state = { routes, index: routes.findIndex(({ name }) => name === shown) };
  render(
    <QueryClientProvider client={client}>
      <Profiler id="bar" onRender={redrawn}>
        <TabBar {...({ state, navigation: { emit, navigate } } as unknown as BottomTabBarProps)} />
      </Profiler>
    </QueryClientProvider>,
  );
}

const labels = () => screen.getAllByRole('tab').map((key) => key.props.accessibilityLabel);

// These three stay real, so that work queued through them goes on while the fake clock stands
// still.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] }));
afterEach(() => jest.useRealTimers());

test('while an agent writes, the bar is drawn again only when a count changes', async () => {
  const { hub: address, token } = connection();
  const handlers = { onThreadState: jest.fn(), onSignedOut: jest.fn(), onCompanyChanged: jest.fn() };
  const disconnect = connectLive(client, address, token!, handlers);
  drawBar();
  await act(() => pass(1000));
  const waiting = tidewater!.threads.filter(({ state }) => state === 'waiting').length;
  // At least one thing must wait behind the tab, but the exact number is left open. Calendar reads
  // no count, so its label is the bare word.
  const counted = (tab: string) => expect.stringMatching(new RegExp(`^${tab}, [1-9]`));
  expect(labels()).toEqual([`Sessions, ${waiting}`, counted('Chat'), counted('Mail'), 'Calendar', counted('More')]);

  // 50 words a second, and in between what changes the session's record.
  hub.agent.pace = 20;
  // An idle session is not yet among the waiting ones, so it can raise the count by one later on.
  const { id } = tidewater!.threads.find(({ state }) => state === 'idle')!;
  const say = (text: string) =>
    unwrap(api.POST('/threads/{id}/messages', { params: { path: { id } }, body: { text } }));
  // Drops the draws of the first load, so that what follows counts only those the agent causes.
  redrawn.mockClear();
  await act(() => say('Tidy the tide tables'));
  await act(() => pass(20_000));
  expect(handlers.onThreadState).toHaveBeenLastCalledWith(id, 'idle');
  expect(redrawn).not.toHaveBeenCalled();

  await act(() => say('Which tables?'));
  await act(() => pass(20_000));
  // The second message leaves the session waiting, which adds one to the number taken from the hub
  // at the start.
  expect(labels()[0]).toBe(`Sessions, ${waiting + 1}`);
  expect(redrawn.mock.calls.length).toBeLessThanOrEqual(2);
  disconnect();
});

test('a tab is opened unless somebody objects or it is shown already', () => {
  drawBar('chat');
  expect(screen.getByTestId('tab-chat')).toBeSelected();
  fireEvent.press(screen.getByTestId('tab-chat'));
  expect(emit).toHaveBeenLastCalledWith({ type: 'tabPress', target: 'chat-key', canPreventDefault: true });
  // Objects once only: the first press on Mail is stopped, the second goes through. The single
  // call to `navigate` also shows that the press on the open Chat tab led nowhere.
  emit.mockReturnValueOnce({ defaultPrevented: true });
  fireEvent.press(screen.getByTestId('tab-mail'));
  expect(navigate).not.toHaveBeenCalled();
  fireEvent.press(screen.getByTestId('tab-mail'));
  expect(navigate).toHaveBeenCalledTimes(1);
});

// Without a system bar it is 12 + 62 + 24 = 98. A bar of 24 replaces the 12, which gives 24 + 62 +
// 24 = 110.
test.each([
  [0, 98],
  [24, 110],
])('with a system bar of %d, screens leave %d free', (inset, space) => expect(islandSpace(inset)).toBe(space));
