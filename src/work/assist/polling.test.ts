import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useSendIssueAssist, useStartIssueAssist } from './changes';
import { awaitingAssistant } from '@/data/assists/polling';
import { issueAssistQuery } from '@/data/assists/queries';

const said = {
  state: 'open',
  thread_state: 'idle',
  working: false,
  messages: [{ seq: 1, role: 'person' as const, text: '' }],
};

test.each([
  ['19 s after a send', {}, 19_000, true],
  ['20 s after it', {}, 20_000, false],
  ['after a send of an earlier run', {}, undefined, false],
  ['after the answer', { messages: [{ seq: 2, role: 'assistant' as const, text: '' }] }, 0, false],
  ['while it starts', { thread_state: 'starting' }, undefined, true],
  ['while it works', { working: true }, undefined, true],
  ['when its session has failed', { working: true, thread_state: 'failed' }, 0, false],
  ['when it is closed', { working: true, state: 'created' }, 0, false],
])('polling %s', (_name, fields, sentAgo, polls) => {
  expect(awaitingAssistant({ ...said, ...fields }, sentAgo === undefined ? undefined : -sentAgo, 0)).toBe(polls);
});

const phone = testPhone();
const screen = testScreen(phone);

test('a poll that answers after a send does not take the sent message away', async () => {
  const body = { machine_id: 'm-mara-laptop', provider: 'claude', text: 'Broken' };
  const { id } = (await screen.change(useStartIssueAssist, { projectId: 'harbour', body })).answer!;
  const query = issueAssistQuery(id);

  phone.hub.faults.on('GET', { late: 200 });
  const poll = phone.client.prefetchQuery({ ...query, staleTime: 0 });
  await new Promise((resolve) => setTimeout(resolve, 20));
  await screen.change(() => useSendIssueAssist(id), { text: 'On the chart' });
  await poll;
  expect(phone.client.getQueryData(query.queryKey)?.messages.at(-1)?.text).toBe('On the chart');
});
