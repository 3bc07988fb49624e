import { render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { preferencesQuery } from '@/core/hub/preferences/queries';
import { nextPromptsQuery } from '@/core/hub/threads/queries';

import { NextPromptChips } from './next-prompt-chips';

const { client, wrapper } = testPhone();

test('who wants no suggestions gets none', async () => {
  const prompts = [{ kind: 'commit', text: 'Commit it' }];
  client.setQueryData(nextPromptsQuery('t-1').queryKey, { after_seq: 1, pending: false, prompts });
  render(<NextPromptChips threadId="t-1" state="idle" busy={false} />, { wrapper });
  await screen.findByText('Commit it');
  const set = await client.fetchQuery(preferencesQuery);
  client.setQueryData(preferencesQuery.queryKey, { ...set, preferences: { next_prompts: false } });
  await waitFor(() => expect(screen.queryByText('Commit it')).toBeNull());
});
