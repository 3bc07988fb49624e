/*
 * Runs the queries for issues, comments, labels and milestones through a test client and checks
 * that their answers agree. The expected values rest on the data of the "harbour" project, so a
 * change to that data can break them.
 */
import { testPhone } from 'local-hub/testing/phone';

import {
  commentsQuery,
  issueByIdQuery,
  issueQuery,
  issuesQuery,
  labelsQuery,
  milestoneQuery,
  milestonesQuery,
} from './queries';

const { client } = testPhone();

test('an issue list asks for each of the states and for the text', async () => {
  const all = await client.fetchQuery(issuesQuery('harbour', {}));
  const found = await client.fetchQuery(issuesQuery('harbour', { states: ['todo', 'in_progress'], q: 'ALARM' }));
  // The expected list is filtered here from the unfiltered answer, so the hub's own filter is
  // checked against a second reading of the rule.
  const wanted = all.filter(
    ({ state, title, description }) =>
      (state === 'todo' || state === 'in_progress') && /alarm/i.test(`${title} ${description}`),
  );
  // Both states have to occur, or a hub that heeds only one of them could pass.
  expect(new Set(wanted.map(({ state }) => state)).size).toBe(2);
  expect(found).toEqual(wanted);
});

test('one issue by its number or its id, with what belongs to it', async () => {
  const issue = await client.fetchQuery(issueQuery('harbour', 15));
  await expect(client.fetchQuery(issueByIdQuery('harbour', issue.id))).resolves.toEqual(issue);
  const comments = await client.fetchQuery(commentsQuery(issue.id));
  expect(comments[1]).toMatchObject({ author_agent: { name: 'Scout', kind: 'custom' } });
  const labels = await client.fetchQuery(labelsQuery('harbour'));
  // The names come in the order of label_ids, so this checks the order too.
  expect(issue.label_ids.map((id) => labels.find((label) => label.id === id)?.name)).toEqual(['bug', 'alarms']);
  const milestones = await client.fetchQuery(milestonesQuery('harbour'));
  const milestone = await client.fetchQuery(milestoneQuery('harbour', issue.milestone_id!));
  expect(milestones).toContainEqual(milestone);
  expect(milestone).toMatchObject({ name: 'Spring tides', progress: { done: 0, total: 4 } });
});
