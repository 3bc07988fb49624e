/*
 * Follows a person without a computer from a failed request for a pairing code to the two
 * commands, and checks what copying each of them puts on the clipboard.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { testPhone } from 'local-hub/testing/phone';

import { hideToast, toasts } from '@/ui/components/feedback/toasts';

import { NoDevice } from './no-device';

// `true` stands for a successful copy and is the answer unless a test queues another.
jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

const { hub, wrapper } = testPhone();

const press = (id: string) => fireEvent.press(screen.getByTestId(id));

test('a pairing code comes with the commands that use it', async () => {
  render(<NoDevice />, { wrapper });
  hub.faults.on('POST', { status: 500 });
  press('pair-code');
  expect(await screen.findByText('The hub has a bad day.')).toBeOnTheScreen();

  hub.faults.clear();
  press('pair-code');
  const command = await screen.findByText(/--code \w{8}$/);
  expect(screen.queryByTestId('pair-code')).not.toBeOnTheScreen();
  expect(screen.queryByText('The hub has a bad day.')).not.toBeOnTheScreen();

  // The queued answers are used in order: the first press gets `false`, the second an error. Both
  // must end in the same words, and each toast is hidden so that the next list holds just one.
  // Later presses get `true` again.
  jest.mocked(setStringAsync).mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('No clipboard'));
  for (const key of ['pair-command', 'pair-server']) {
    await act(async () => press(key));
    expect(toasts().map(({ text }) => text)).toEqual(['Could not copy']);
    act(() => hideToast(toasts()[0]!.id));
  }

  press('pair-command');
  await waitFor(() => expect(toasts().at(-1)).toMatchObject({ text: 'Command copied', tone: 'success' }));
  expect(setStringAsync).toHaveBeenLastCalledWith(command.props.children);

  press('pair-server');
  await waitFor(() => expect(toasts().at(-1)).toMatchObject({ text: 'On a server copied' }));
  expect(setStringAsync).toHaveBeenLastCalledWith(`${command.props.children} --server`);
});
