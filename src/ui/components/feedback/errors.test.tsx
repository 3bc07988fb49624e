/*
 * Draws reads and changes against a test hub whose faults are switched on and off, and checks
 * which words, keys and toasts a person gets to see. Time is faked, so delays and repeated tries
 * pass only through `pass`. Hub and client are shared by the tests: the client is emptied before
 * each one, but a fault lasts until a test clears it.
 */
import { useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import { testPhone } from 'local-hub/testing/phone';
import { useEffect } from 'react';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { useSetMyName } from '@/core/hub/people/manage/changes';
import { meQuery } from '@/core/hub/people/queries';
import { Txt } from '@/ui/components/text/txt';

import { ErrorNotice, toastError, toastFailure } from './errors';
import { QueryState } from './query-states';
import { hideToast, toasts } from './toasts';

const { hub, client, wrapper } = testPhone();

function Screen() {
  // Without this the query's own retries, with their pauses, would hold back the failure that the
  // tests look for after 100 ms.
  const me = useQuery({ ...meQuery, retry: false });
  return <QueryState query={me}>{({ user }) => <Txt>{user.name}</Txt>}</QueryState>;
}

/**
 * The async variant lets promises settle between timers, and `act` has React draw the result
 * before the next check.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * The result keeps the order of this list, not that on the screen. `queryByText` throws on two
 * matches, so a failure shown twice fails the test as well.
 */
const shown = () =>
  ['The hub has a bad day.', 'Try again', 'Mara Lindqvist'].filter((words) => screen.queryByText(words));

beforeEach(() => {
  client.clear();
  jest.useFakeTimers();
});

test.each([
  ['a hub that is ill', 500, { key: true, byItself: true }],
  ['a refusal', 429, { key: true, byItself: false }],
  ['what is not there', 404, { key: false, byItself: false }],
])('after %s the read can be tried again as far as that helps', async (_name, status, { key, byItself }) => {
  hub.faults.on('GET', { status });
  render(<Screen />, { wrapper });
  await pass(100);
  const failed = ['The hub has a bad day.', ...(key ? ['Try again'] : [])];
  expect(shown()).toEqual(failed);

  // A try that takes long leaves the failure where it stands.
  hub.faults.on('GET', { status, delay: 500 });
  if (key) fireEvent.press(screen.getByText('Try again'));
  await pass(100);
  expect(shown()).toEqual(failed);
  // Longer than the delay of 500 ms, so the slow try has failed too before the hub recovers.
  await pass(1000);

  hub.faults.clear();
  await pass(10_000);
  // After ten good seconds only the 500 has been read again without a press. The 429 waits for the
  // key, and the 404 has none, so that case ends at the next line.
  expect(shown()).toEqual(byItself ? ['Mara Lindqvist'] : failed);
  if (!key) return;
  if (!byItself) fireEvent.press(screen.getByText('Try again'));
  await pass(100);
  expect(shown()).toEqual(['Mara Lindqvist']);
});

test('a read that takes longer than the pause between two tries comes through', async () => {
  hub.faults.clear();
  render(<Screen />, { wrapper });
  await pass(100);
  hub.faults.on('GET', { status: 500 });
  void client.invalidateQueries();
  await pass(100);
  // What was read before stays on the screen beside the notice.
  expect(shown()).toEqual(['The hub has a bad day.', 'Try again', 'Mara Lindqvist']);
  hub.faults.on('GET', { delay: 10_000 });
  await pass(10_000);
  // The try that began by itself is still under way after ten seconds, and has not been cut off by
  // a newer one. The key is not busy, since nobody pressed it.
  expect(client.isFetching()).toBe(1);
  expect(screen.getByTestId('try-again')).not.toBeBusy();
  await pass(10_000);
  expect(shown()).toEqual(['Mara Lindqvist']);
  hub.faults.clear();
});

test('a lost network is told where nothing was read yet, and not once more over what is there', async () => {
  const words = 'Could not reach the server. Try again.';
  hub.faults.on('', { lose: 'request' });
  render(<Screen />, { wrapper });
  await pass(100);
  screen.getByText(words);
  hub.faults.clear();
  await pass(10_000);
  hub.faults.on('', { lose: 'request' });
  void client.invalidateQueries();
  await pass(100);
  // With a name already on the screen, the same loss brings no notice here.
  expect(screen.queryByText(words)).toBeNull();
  expect(shown()).toEqual(['Mara Lindqvist']);
  hub.faults.clear();
});

/** Changes something as soon as it is drawn. */
function Changing({ notice, toast }: { notice?: boolean; toast?: boolean }) {
  const { mutateAsync, error } = useSetMyName();
  // The rejection is caught in either case, as an unhandled one could fail the test by itself.
  useEffect(() => void mutateAsync('M').catch(toast ? toastError : () => {}), [mutateAsync, toast]);
  return notice && <ErrorNotice error={error} />;
}

/**
 * Stands in for the navigation of a screen that lies under another: never focused, and with a
 * listener that can be removed but never fires.
 */
const covered = { isFocused: () => false, addListener: () => () => {} } as never;

test.each([
  ['a notice', <Changing key="" notice />, []],
  ['a toast', <Changing key="" toast />, ['The hub has a bad day.']],
  ['nothing', <Changing key="" />, ['Not saved: The hub has a bad day.']],
  [
    'a notice under another screen',
    <NavigationContext key="" value={covered}>
      <Changing notice />
    </NavigationContext>,
    ['Not saved: The hub has a bad day.'],
  ],
])('when %s shows a failure, the toasts are %j', async (_name, screenWith, told) => {
  // A failure that no notice or toast has claimed comes here, and gets the "Not saved" in front.
  // The notice on a covered screen does not count as heard, so the last case expects the toast as
  // well.
  onUnheardFailure(toastFailure);
  hub.faults.on('PUT /me/name', { status: 409 });
  render(screenWith, { wrapper });
  await pass(1000);
  expect(toasts().map(({ text }) => text)).toEqual(told);
  // Toasts are kept outside the drawn tree, so they would still be there in the next case.
  toasts().forEach(({ id }) => hideToast(id));
  hub.faults.clear();
});

test('a failure can be put away, and the next one is shown again', () => {
  render(<ErrorNotice error={new Error('First')} />, { wrapper });
  fireEvent.press(screen.getByLabelText('Put the message away'));
  expect(screen.queryByText('First')).toBeNull();
  // The notice remembers which error was put away, not merely that one was, so another error
  // object shows again.
  screen.rerender(<ErrorNotice error={new Error('Second')} />);
  screen.getByText('Second');
});
