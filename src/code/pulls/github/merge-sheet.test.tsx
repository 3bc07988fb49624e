import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { pullAbilitiesQuery, pullQuery } from '@/data/pulls/github/queries';

import { MergeSheet } from './merge-sheet';

let mockFocused = true;
jest.mock('@/ui/hooks/use-on-screen', () => ({
  ...jest.requireActual<object>('@/ui/hooks/use-on-screen'),
  useFocused: () => mockFocused,
}));

const { client } = testPhone();
const ID = 'pull-harbour-web-231';

test('the words come back with the sheet after another screen and in a new opening, until the person starts afresh', async () => {
  const [{ item }, abilities] = await Promise.all([
    client.fetchQuery(pullQuery(ID)),
    client.fetchQuery(pullAbilitiesQuery(ID)),
  ]);
  const onClose = jest.fn();
  const sheet = (open: boolean) => (
    <QueryClientProvider client={client}>
      <MergeSheet open={open} onClose={onClose} item={item} abilities={abilities} />
    </QueryClientProvider>
  );
  const { rerender } = render(sheet(true));
  const show = async (open: boolean, focused: boolean) => {
    mockFocused = focused;
    rerender(sheet(open));
    if (!open || !focused) await waitFor(() => expect(screen.queryByTestId('merge-message')).toBeNull());
  };
  fireEvent.changeText(screen.getByTestId('merge-message'), 'Half written');

  await show(true, false);
  await show(true, true);
  expect(screen.getByTestId('merge-message')).toHaveProp('value', 'Half written');
  expect(onClose).not.toHaveBeenCalled();

  await show(false, true);
  await show(true, true);
  expect(screen.getByTestId('merge-message')).toHaveProp('value', 'Half written');
  fireEvent.press(screen.getByTestId('start-afresh'));
  expect(screen.getByTestId('merge-message')).toHaveProp('value', '');
});
