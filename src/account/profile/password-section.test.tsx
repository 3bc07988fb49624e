/*
 * Takes the form for a first password from typing to saving, with a test hub behind it, and then
 * checks both what the hub holds and what the phone still keeps.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { PasswordSection } from './password-section';

const { hub, client, wrapper } = testPhone('p-tom');

test('a first password needs eight characters, and once the hub has it the phone has forgotten it', async () => {
  render(<PasswordSection has={false} />, { wrapper });
  // Seven characters, one short of the minimum. The next text has exactly eight.
  fireEvent.changeText(screen.getByTestId('account-new-password'), 'ebb+flo');
  expect(screen.getByTestId('account-save-password')).toBeDisabled();
  fireEvent.changeText(screen.getByTestId('account-new-password'), 'ebb+flow');
  fireEvent.press(screen.getByTestId('account-save-password'));

  await screen.findByText('Password saved.');
  expect(hub.people.find(({ id }) => id === 'p-tom')?.password).toBe('ebb+flow');
  expect(screen.getByTestId('account-new-password')).toHaveDisplayValue('');
  // A mutation left in the cache would still hold the password among its variables. Its removal
  // may come after the message, hence the wait.
  await waitFor(() => expect(client.getMutationCache().getAll()).toEqual([]));
});
