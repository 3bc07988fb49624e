/*
 * Runs the vitals queries and hooks against a local test hub. The first tests read its sample
 * computers and sessions; the later ones catch the calls that are sent and compare them. The test
 * of watching replaces both the clock and the app's state, so that it can step through time by
 * itself.
 */
import { QueryObserver } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';
import { AppState } from 'react-native';

import { useSetDeviceAlerts, useWatchDevice } from './manage/changes';
import { healthCount } from './health';
import { healthLabel } from './manage/health';
import { deviceVitalsQuery, threadVitalsQuery, vitalsOverviewQuery } from './queries';
import { vitalsHistoryQuery } from './manage/queries';

const phone = testPhone();
const { client, hub } = phone;
const { change } = testScreen(phone);

test('computers in every state of health', async () => {
  const devices = await client.fetchQuery(vitalsOverviewQuery);
  expect(Object.fromEntries(devices.map(({ machine, health }) => [machine.name, healthLabel(health)]))).toMatchObject({
    'Mara’s MacBook Pro': 'Healthy',
    'Jonas’s ThinkPad': 'Close to a limit',
    'bench-server': 'Needs attention',
    'workshop-desk': 'Offline',
    'calibration-rig': 'No vitals yet',
  });
  // `every` is in nanoseconds, so 10e9 is a reading every ten seconds.
  const bench = await client.fetchQuery(deviceVitalsQuery('m-bench'));
  expect(bench).toMatchObject({ why: '/srv/readings is 96% full', reading: { headless: true, every: 10e9 } });
  expect([healthCount('alert', 1), healthCount('alert', 2)]).toEqual(['needs attention', 'need attention']);
});

test('what a session uses, without a second try', async () => {
  await expect(client.fetchQuery(threadVitalsQuery('t-tidewater-7'))).resolves.toMatchObject({
    processes: expect.any(Number),
    reading: { host: { platform: 'macOS 26.1' } },
  });
  // Notes each call and answers it with a failure, so the length of the list is the number of
  // tries.
  const asked: string[] = [];
  hub.faults.follow((call) => {
    asked.push(call);
    return { status: 500 };
  });
  // `fetchQuery` does not retry unless told to, so it would prove little here. An observer's
  // `refetch` would retry by default, and one call shows that the query's `retry: false` holds.
  const gone = new QueryObserver(client, threadVitalsQuery('t-tidewater-8'));
  await expect(gone.refetch({ throwOnError: true })).rejects.toMatchObject({ status: 500 });
  expect(asked).toHaveLength(1);
  hub.faults.clear();
});

describe('what no screen does yet', () => {
  test('new limits of the alerts, and the history', async () => {
    // Puts an answer into the cache first, so that there is a vitals query for the change to make
    // stale.
    client.setQueryData(vitalsOverviewQuery.queryKey, []);
    const sent = catchCalls({});
    await change(() => useSetDeviceAlerts('m'), { disk: { over: 80 } });
    expect(new Set(staleKeys(client))).toEqual(new Set(['vitals']));
    await client.fetchQuery(vitalsHistoryQuery('m', '7d'));
    expect(sent).toEqual([
      { request: 'PUT /machines/m/vitals/alerts', body: { disk: { over: 80 } } },
      { request: 'GET /machines/m/vitals/history?range=7d' },
    ]);
  });

  test('a computer is watched while somebody looks', async () => {
    // Has to come before the hook is rendered, or its interval would run on the real clock.
    jest.useFakeTimers();
    const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove: () => {} } as never);
    // Sets the state and tells the listener that was registered last. Before the hook is rendered
    // there may be none, hence the `?.`.
    const appIs = (state: typeof AppState.currentState) => {
      AppState.currentState = state;
      listen.mock.calls.at(-1)?.[1](state);
    };
    const sent = catchCalls();
    // `splice(0)` empties the list as it counts, so each number covers only its own stretch of
    // time.
    const sentWithin = async (ms: number) => {
      await jest.advanceTimersByTimeAsync(ms);
      return sent.splice(0).length;
    };
    appIs('active');
    // An empty id counts as nobody looking, so nothing is sent until the id becomes "m".
    const { rerender, unmount } = renderHook(useWatchDevice, { initialProps: '' });
    await expect(sentWithin(0)).resolves.toBe(0);
    rerender('m');
    await expect(sentWithin(0)).resolves.toBe(1);
    // The call at the start is already counted, so 40 seconds at one call per 20 seconds give two.
    await expect(sentWithin(40_000)).resolves.toBe(2);
    appIs('background');
    await expect(sentWithin(40_000)).resolves.toBe(0);
    appIs('active');
    // Coming back sends a call at once, without waiting for the next 20 seconds.
    await expect(sentWithin(0)).resolves.toBe(1);
    unmount();
    await expect(sentWithin(40_000)).resolves.toBe(0);
    jest.useRealTimers();
  });
});
