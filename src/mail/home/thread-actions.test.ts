import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { mailThreadsQuery } from '@/data/mail/queries';
import type { ThreadAction } from '@/data/mail/thread-lists';
import { toasts } from '@/ui/components/feedback/toasts';

import type { MailHome } from './thread-actions';
import { useThreadActions } from './thread-actions';

const { hub, client, wrapper } = testPhone();
const inbox = mailThreadsQuery({ view: 'inbox' });

async function make(done: ThreadAction, home?: MailHome) {
  const { result } = renderHook(useThreadActions, { wrapper });
  const last = toasts().at(-1)?.id ?? 0;
  const told = () => toasts().filter((toast) => toast.id > last);
  act(() => void result.current(done, home));
  await waitFor(() => expect(client.isMutating()).toBe(0));
  await waitFor(() => expect(told()).not.toEqual([]));
  return told();
}

test.each<[string, ThreadAction['action'], MailHome]>([
  ['mail-2', 'archive', { view: 'inbox' }],
  ['mail-5', 'archive', { folder: 'box-mara-travel' }],
  ['mail-5', 'trash', { view: 'archive' }],
])('an undo brings %s, which was put away by "%s", back to %j', async (id, action, home) => {
  const { mails, mailboxes } = hub.companies[0]!;
  const roles = new Map(
    mailboxes.flatMap(({ folders }) => folders.map((folder) => [folder.id, folder.role || folder.id])),
  );
  const lies = () => roles.get(mails.find(({ thread_id }) => thread_id === id)!.folder_id);
  const place = home.folder ?? home.view;
  const [toast] = await make({ id, action }, home);
  expect(lies()).toBe(action);
  act(() => void toast?.action?.onPress());
  await waitFor(() => expect(lies()).toBe(place));
});

test('what fails is told in one sentence, and the conversation stays in its place', async () => {
  const { threads: before } = await client.fetchQuery({ ...inbox, staleTime: 0 });
  hub.faults.on('', { status: 409 });
  await expect(make({ id: before[1]!.id, action: 'archive' })).resolves.toMatchObject([{ tone: 'danger' }]);
  hub.faults.clear();
  expect(client.getQueryData(inbox.queryKey)?.threads).toEqual(before);
});
