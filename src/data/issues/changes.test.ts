/*
 * Runs the hooks that change issues, milestones and labels against the local test hub, with the
 * project's lists on screen. `change` reports what was asked of the hub, whether the change waited
 * for the reads after it, and its answer or error. The tests share one hub and one issue.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useCreateIssue, useCreateMilestone, useUpdateIssue, useUpdateMilestone } from './changes';
import { useCreateLabel, useDeleteLabel, useUpdateLabel } from './manage/changes';
import { issuesQuery, labelsQuery, milestonesQuery } from './queries';

const phone = testPhone();
const { show, change } = testScreen(phone);

const P = 'harbour';
const ISSUE = 'issue-harb-3';
const LABEL = 'label-harbour-charts';

// The lists have to be shown before the first change, as the tests expect to see them read again.
beforeAll(() => show(issuesQuery(P, {}), milestonesQuery(P), labelsQuery(P)));

const ISSUES = `GET /projects/${P}/issues`;
const MILESTONES = `GET /projects/${P}/milestones`;
const LOST = { lose: 'answer' } as const;
const LABELS = `GET /projects/${P}/labels`;

// Each row holds the request expected first, the change to make, the lists read after it and
// whether the change waits for them. The lists stand in alphabetical order, to match the sorted
// requests below.
test.each<[string, () => ReturnType<typeof change>, string[], boolean?]>([
  // Whoever files an issue goes on to it, not back to the lists.
  [`POST /projects/${P}/issues`, () => change(() => useCreateIssue(P), { title: 'Fog' }), [ISSUES, MILESTONES], false],
  [
    `PATCH /issues/${ISSUE}`,
    () => change(() => useUpdateIssue(P), { id: ISSUE, changes: { state: 'done' } }),
    [ISSUES, MILESTONES],
  ],
  [`POST /projects/${P}/milestones`, () => change(() => useCreateMilestone(P), { name: 'Autumn' }), [MILESTONES]],
  [
    'PATCH /milestones/ms-spring',
    () => change(() => useUpdateMilestone(P), { id: 'ms-spring', changes: { state: 'closed' } }),
    [MILESTONES],
  ],
  [
    `POST /projects/${P}/labels`,
    () => change(() => useCreateLabel(P), { name: 'fog', color: '#999999' }),
    [ISSUES, LABELS],
  ],
  [
    `PATCH /labels/${LABEL}`,
    () => change(() => useUpdateLabel(P), { id: LABEL, changes: { name: 'graphs' } }),
    [ISSUES, LABELS],
  ],
  [`DELETE /labels/${LABEL}`, () => change(() => useDeleteLabel(P), LABEL), [ISSUES, LABELS]],
])('%s is done when what it changes has been read again', async (request, make, read, waits = true) => {
  const { asked, waited, error } = await make();
  // `toEqual` passes over keys that are undefined, so this demands that there was no error.
  expect({ error, waited }).toEqual({ waited: waits });
  expect(asked[0]).toBe(request);
  // The order in which the lists are asked for does not matter, hence the sorting.
  expect(asked.slice(1).sort()).toEqual(read);
});

test('a copied issue is changed only at its source, and the screen reads again what it showed', async () => {
  // The reads are expected although the hub refused with 409, so the refresh does not depend on
  // success.
  const { error, asked } = await change(() => useUpdateIssue(P), { id: 'issue-man-1', changes: { state: 'done' } });
  expect(error).toMatchObject({ status: 409, code: 'read_only' });
  expect(asked.slice(1).sort()).toEqual([ISSUES, MILESTONES]);
});

test('nobody is assigned any more', async () => {
  const { answer } = await change(() => useUpdateIssue(P), { id: ISSUE, changes: { assignee_id: null } });
  // Null is what is sent to clear the field, but the answer leaves the field out.
  expect(answer).not.toHaveProperty('assignee_id');
});

test('a label that is set leaves those alone that somebody else has set since', async () => {
  const { label_ids } = phone.hub.companies[0]!.issues.find(({ id }) => id === ISSUE)!;
  // Changes the hub's own record behind the screen's back, as another person would. Had the update
  // been built from the labels on screen, this one would be lost.
  label_ids.push('label-harbour-alarms');
  const label = { id: 'label-harbour-bug', on: true };
  const { answer } = await change(() => useUpdateIssue(P), { id: ISSUE, changes: { label } });
  expect(answer?.label_ids).toEqual([...label_ids, label.id]);
});

// The hub makes the change but its answer is dropped. The hook then has to find the edit at the
// hub and end without an error.
test.each([
  ['issue', () => change(() => useUpdateIssue(P), { id: ISSUE, changes: { title: 'Fog', milestone_id: null } }, LOST)],
  ['milestone', () => change(() => useUpdateMilestone(P), { id: 'ms-spring', changes: { name: 'Spring' } }, LOST)],
])('an edited %s is found when only the answer was lost', async (_, make) => {
  expect((await make()).error).toBeUndefined();
});
