import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AssistConversation } from './assist-conversation';
import { assistKeys } from './queries';
import type { IssueAssistRecord } from './records';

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

test('an edited draft is still there when the cache has dropped the assist and read it again', () => {
  jest.useFakeTimers();
  const client = new QueryClient({ defaultOptions: { queries: { enabled: false, gcTime: Infinity } } });
  const queryKey = assistKeys.one(ASSIST.id);
  client.setQueryData(queryKey, ASSIST);
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <QueryClientProvider client={client}>
        <AssistConversation assistId={ASSIST.id} />
      </QueryClientProvider>
    </SafeAreaInsetsContext>,
  );
  fireEvent.changeText(screen.getByLabelText('Title'), 'Refunds take a week');

  act(() => {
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
