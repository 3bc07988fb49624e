/*
 * Opens the release notes twice on one test client and hub, with the hub's calls kept in a list.
 */
import { render, screen, waitFor, within } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { whatsNewQuery } from '@/data/whats-new/queries';

import { ReleaseNotes } from './release-notes';

const { hub, client, wrapper } = testPhone();
const calls: string[] = [];
hub.faults.follow((call) => void calls.push(call));

function open() {
  render(<ReleaseNotes />, { wrapper });
}

// The refetch comes after the POST, so a badge that is still there rests on the visit's own list
// and not on the newer answer.
test('new notes stay marked for one visit, and the hub hears of it once', async () => {
  open();
  const note = within(await screen.findByTestId('note-note-4-2'));
  await waitFor(() => expect(calls).toContain('POST /whats-new/seen'));
  await client.refetchQueries(whatsNewQuery);
  expect(note.getByText('New')).toBeOnTheScreen();
  expect(screen.getAllByText('New')).toHaveLength(1);
  screen.unmount();

  open();
  await screen.findByTestId('note-note-4-2');
  expect(screen.queryByText('New')).toBeNull();
  expect(calls.filter((call) => call.startsWith('POST'))).toHaveLength(1);
});
