/*
 * Checks that a failed addition is still told when the sheet was closed before the hub answered.
 * The sheet is drawn open, an add key is pressed, the sheet is drawn again closed, and only then
 * does the failure arrive.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { membersQuery } from '@/core/hub/people/queries';
import { channelsQuery } from '@/data/chat/queries';

import { MembersSheet } from './members-sheet';

const { client, hub, wrapper } = testPhone();
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('whoever has closed the sheet hears that somebody was not added', async () => {
  const [channels, members] = await Promise.all([client.fetchQuery(channelsQuery()), client.fetchQuery(membersQuery)]);
  const channel = channels.find(({ kind }) => kind === 'private')!;
  const sheet = (open: boolean) => (
    <MembersSheet
      open={open}
      onClose={() => {}}
      channel={channel}
      members={members}
      viewerId=""
      title=""
      leaving={false}
      onLeaving={() => {}}
    />
  );
  const told = jest.fn();
  onUnheardFailure(told);
  // From here on timers move only through `pass`, so the data has to be fetched before this.
  jest.useFakeTimers();
  const { rerender } = render(sheet(true), { wrapper });
  await pass(1000);

  // The answer is held back for five seconds: one second after the press nothing may have been
  // told, six seconds after it the 409 must have been.
  hub.faults.on('PUT', { delay: 5000, status: 409 });
  fireEvent.press(screen.getAllByTestId(/^member-add-key-/)[0]!);
  rerender(sheet(false));
  await pass(1000);
  expect(told).not.toHaveBeenCalled();
  await pass(5000);
  expect(told).toHaveBeenCalledWith('Not saved', expect.objectContaining({ status: 409 }));
});
