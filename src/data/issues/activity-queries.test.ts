/*
 * Sends one update to the local test hub and then reads the issue's history, which has to begin
 * with the creation and end with that update.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useUpdateIssue } from './changes';
import { issueActivityQuery } from './queries';

const phone = testPhone();
const { change } = testScreen(phone);

test('the history of an issue grows with each change', async () => {
  await change(() => useUpdateIssue('harbour'), {
    id: 'issue-harb-15',
    changes: { state: 'in_review', priority: 'urgent', assignee_id: null },
  });
  const history = await phone.client.fetchQuery(issueActivityQuery('issue-harb-15'));
  expect(history[0]).toMatchObject({ kind: 'created', actor_id: 'tidewater-ines' });
  // Three fields were sent and two are listed, because an entry holds just those whose value
  // became another.
  expect(history.at(-1)).toMatchObject({
    kind: 'updated',
    actor_id: 'tidewater-mara',
    // The priority was urgent before.
    changes: [
      { field: 'state', old: 'in_progress', new: 'in_review' },
      { field: 'assignee_id', old: 'tidewater-mara', new: null },
    ],
  });
});
