/*
 * Presses `Mark read` with a POST set to fail with status 503, and waits for a single toast in the
 * danger tone.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { digestsQuery } from '@/data/automations/queries';
import { toasts } from '@/ui/components/feedback/toasts';

import { AutomationInbox } from './automation-inbox';

const { hub, client, wrapper } = testPhone();

test('a digest that could not be marked as read says so', async () => {
  const { inbox } = await client.fetchQuery(digestsQuery);
  // One digest is enough, and `getByText` would throw if it found two `Mark read` keys.
  render(<AutomationInbox questions={[]} digests={inbox.slice(0, 1)} />, { wrapper });
  hub.faults.on('POST', { status: 503 });
  fireEvent.press(screen.getByText('Mark read'));
  await waitFor(() => expect(toasts()).toMatchObject([{ tone: 'danger' }]));
});
