/*
 * Tests what becomes of a sheet's content and outcome when the sheet goes away. The first test
 * hides the merge sheet by a change of screen and then by closing it, and looks for the typed
 * words each time. The second closes either sheet while its request is under way and expects the
 * failure to be told elsewhere. Both read the pull request and its abilities through `read` first,
 * as the sheets take them as props.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { pullAbilitiesQuery, pullQuery } from '@/data/pulls/github/queries';

import { MergeSheet } from './merge-sheet';
import { ReviewSheet } from './review-sheet';

/**
 * Jest lifts `jest.mock` above this line and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
let mockFocused = true;
jest.mock('@/ui/hooks/use-on-screen', () => ({
  ...jest.requireActual<object>('@/ui/hooks/use-on-screen'),
  useFocused: () => mockFocused,
}));

const { client, hub, wrapper } = testPhone();
/**
 * Stands in for the screen. The empty `catch` keeps a refused request from ending the test as an
 * unhandled rejection.
 */
const sends = { sending: false, onSend: (send: () => Promise<unknown>) => void send().catch(() => {}) };
const ID = 'pull-harbour-web-231';
const read = async () => {
  const { item } = await client.fetchQuery(pullQuery(ID));
  return { ...sends, item, abilities: await client.fetchQuery(pullAbilitiesQuery(ID)) };
};

test('the words come back with the sheet after another screen and in a new opening, until the person starts afresh', async () => {
  const known = await read();
  const onClose = jest.fn();
  const sheet = (open: boolean) => <MergeSheet {...known} open={open} onClose={onClose} />;
  const { rerender } = render(sheet(true), { wrapper });
  const show = async (open: boolean, focused: boolean) => {
    // Set before the render, since `useFocused` reads it while rendering.
    mockFocused = focused;
    rerender(sheet(open));
    // Waits until the field is really gone. Otherwise the next check could find the old field and
    // prove nothing about words coming back.
    if (!open || !focused) await waitFor(() => expect(screen.queryByTestId('merge-message')).toBeNull());
  };
  fireEvent.changeText(screen.getByTestId('merge-message'), 'Half written');

  await show(true, false);
  await show(true, true);
  expect(screen.getByTestId('merge-message')).toHaveProp('value', 'Half written');
  // Going to another screen only hides the sheet; its owner must not be told that it closed.
  expect(onClose).not.toHaveBeenCalled();

  await show(false, true);
  await show(true, true);
  expect(screen.getByTestId('merge-message')).toHaveProp('value', 'Half written');
  fireEvent.press(screen.getByTestId('start-afresh'));
  expect(screen.getByTestId('merge-message')).toHaveProp('value', '');
});

test.each([
  ['merge', MergeSheet],
  ['review', ReviewSheet],
])('whoever has closed the sheet of a %s hears that it failed', async (name, Sheet) => {
  const known = await read();
  const sheet = (open: boolean) => <Sheet {...known} open={open} onClose={() => {}} />;
  const told = jest.fn();
  onUnheardFailure(told);
  hub.faults.on('POST', { delay: 5000, status: 409 });
  jest.useFakeTimers();
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const { rerender } = render(sheet(true), { wrapper });
  await pass(1000);
  fireEvent.press(screen.getByTestId(`${name}-send`));
  rerender(sheet(false));
  await pass(1000);
  // The request was sent 1000 ms ago and is answered after 5000, so the refusal comes in this
  // step, long after the sheet was closed.
  await pass(5000);
  expect(told).toHaveBeenCalledWith('Not done on GitHub', expect.objectContaining({ status: 409 }));
  jest.useRealTimers();
  hub.faults.clear();
});
