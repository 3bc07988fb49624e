import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { ADDRESSES } from 'local-hub/sample/addresses';
import { hub, live, setInFront, signIn } from 'local-hub/testing/whole-app';

test('a covered screen, and the app in the background, ask the hub for nothing', async () => {
  // The end of a snooze is looked for wherever the person is.
  for (const thread of hub.companies[0]!.threads) delete thread.snoozed_until;
  await signIn();
  renderRouter('src/app');
  /** By call, where it was first heard. */
  const asked: Record<string, string> = {};
  async function listen(when: string) {
    await live();
    // Presence goes on for as long as the app is in use.
    hub.faults.follow((call) => void (call.endsWith('/presence') || (asked[call] ??= when)));
    act(() => jest.advanceTimersByTime(65_000));
    await act(() => jest.advanceTimersByTimeAsync(100));
    hub.faults.clear();
  }
  for (const address of Object.values(ADDRESSES).flat()) {
    act(() => router.push(address as Href));
    await live();
    setInFront(false);
    await listen(`${address} in the background`);
    setInFront(true);
    act(() => router.push('/nowhere' as Href));
    await listen(`${address} covered`);
    act(() => router.dismissAll());
  }
  expect(asked).toEqual({});
});
