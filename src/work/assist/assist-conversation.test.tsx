/*
 * Mounts the conversation screen with its neighbours and checks what a person still sees and can
 * press when the cache, the session or the network fails. Three tests go through `open`, where the
 * record is put into a query cache by hand and no read starts by itself. The last one uses the
 * test hub instead, with faults switched on and off, to follow a filing from the request to the
 * corrected label. Forms are kept by the id of their assist, so each test works with its own id.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AssistConversation } from './assist-conversation';
import { assistKeys } from '@/data/assists/queries';
import type { IssueAssistRecord } from '@/data/assists/records';

const { client: phoneCache, hub, wrapper } = testPhone();

/**
 * The empty lists of a draft, spread into each one here so that a test names only the key and the
 * words it is about.
 */
const NOTHING = { label_ids: [], repository_ids: [], related_issues: [], unresolved: [] };

const ASSIST: IssueAssistRecord = {
  id: 'assist',
  project_id: 'pay',
  state: 'open',
  thread_state: 'idle',
  working: false,
  provider: 'claude',
  messages: [],
  proposals: 1,
  proposal: { objections: [], drafts: [{ key: 'a', title: 'Refunds', description: '', ...NOTHING }] },
  created: [],
  usage: { tokens: 0 },
};

/** Its words are kept by its id. */
function open(assist: IssueAssistRecord) {
  jest.useFakeTimers();
  // With `enabled: false` the mounted query never reads on its own, so the screen shows just what
  // a test writes into the cache. The infinite `gcTime` keeps an unused entry from being
  // collected.
  const client = new QueryClient({ defaultOptions: { queries: { enabled: false, gcTime: Infinity } } });
  const queryKey = assistKeys.one(assist.id);
  client.setQueryData(queryKey, assist);
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <QueryClientProvider client={client}>
        <AssistConversation assistId={assist.id} />
      </QueryClientProvider>
    </SafeAreaInsetsContext>,
  );
  return { client, queryKey };
}

test('an edited draft is still there when the cache has dropped the assist and read it again', () => {
  const { client, queryKey } = open(ASSIST);
  fireEvent.changeText(screen.getByLabelText('Title'), 'Refunds take a week');

  act(() => {
    // A reset puts the query back to having no data, which unmounts the cards. The edited title
    // can therefore only come back from the forms, which are held above them.
    void client.resetQueries({ queryKey });
    jest.runOnlyPendingTimers();
  });
  expect(screen.queryAllByLabelText('Title').length).toBe(0);
  act(() => {
    client.setQueryData(queryKey, ASSIST);
    jest.runOnlyPendingTimers();
  });
  expect(screen.getByLabelText('Title')).toHaveDisplayValue('Refunds take a week');
});

test('when its session has failed at work, the assistant promises nothing and can be written to', () => {
  open({ ...ASSIST, id: 'stopped', thread_state: 'failed', working: true, proposals: 0, proposal: null });
  expect(screen.getByText(/The assistant stopped/)).toBeTruthy();
  expect(screen.queryByText(/The draft appears here/)).toBeNull();
  expect(screen.queryByTestId('assist-stop')).toBeNull();
  expect(screen.getByTestId('assist-send')).toBeTruthy();
});

test('the conversation stays while it cannot be read again', async () => {
  // An id of its own matters here: under the id of the first test, the title that was edited there
  // could be found again instead of "Refunds".
  const { client, queryKey } = open({ ...ASSIST, id: 'unread' });
  await act(async () => {
    // The failed fetch sets the error of the query and leaves its data, so notice and draft are
    // both on the screen. Without `retry: false` the rejection could wait for further tries.
    const read = client.fetchQuery({ queryKey, queryFn: () => Promise.reject(new Error('No network')), retry: false });
    await read.catch(() => {});
    jest.runOnlyPendingTimers();
  });
  expect(screen.getByText('No network')).toBeTruthy();
  expect(screen.getByLabelText('Title')).toHaveDisplayValue('Refunds');
});

test('what was filed although the answer was lost is left out of the next try', async () => {
  // `open` switches to fake timers and nothing switches back, while this test waits for requests
  // without moving any timer itself.
  jest.useRealTimers();
  const drafts = ['Fog', 'Flaky horn'].map((title) => ({ key: title, title, description: '', ...NOTHING }));
  const record = { ...ASSIST, id: 'fog', project_id: 'harbour', proposal: { objections: [], drafts } };
  hub.companies[0]!.assists.push({ ownerId: 'tidewater-mara', failed: [], record });
  render(<AssistConversation assistId="fog" />, { wrapper });
  await screen.findByTestId('assist-create');
  // The POST loses only its answer, and every other call gets a 503. So the screen cannot learn
  // yet what was filed, and the label still counts both drafts.
  hub.faults.follow((call) => (call.startsWith('POST') ? { lose: 'answer' } : { status: 503 }));
  fireEvent.press(screen.getByTestId('assist-create'));
  await screen.findByText(/^Could not reach the server/);
  expect(screen.getByTestId('assist-create')).toHaveTextContent('Create all 2');

  hub.faults.clear();
  // Now the read succeeds, and the record alone has to take the filed draft out of the count, from
  // two picked forms to one.
  await phoneCache.refetchQueries();
  await waitFor(() => expect(screen.getByTestId('assist-create')).toHaveTextContent('Create 1 of 2'));
});
