// Filing an issue and working on it, on a slow network and beside other people.
import { holdBack } from './hold';
import { placeOf } from './phone';
import { expect, test } from './test';
import { changeIssue, issueOf, pick } from './work';

const ISSUE = 'issue-harb-16';
const ROUTE = `/issue/harbour/${ISSUE}`;

test('a form files one issue, however often it is sent, into the project whose labels were chosen', async ({
  openAs,
  served,
}) => {
  const { company, hub } = placeOf(served);
  const harbour = company.projects[0]!;
  // She is not a member any more, but may file there as the company's owner. The phone learns that with her
  // permissions.
  harbour.memberIds = harbour.memberIds.filter((id) => id !== 'tidewater-mara');
  const page = await openAs('p-mara', '/about');
  const releasePermissions = await holdBack(page, 'GET', /permissions.*harbour/);
  await page.goto('/issue/new');

  const title = page.getByTestId('new-issue-title');
  await title.fill('Fog horn is silent');
  hub.faults.on('POST /projects', { status: 500 });
  await expect(page.getByText('In Gauge firmware, To do, no priority.')).toBeVisible();
  await title.press('Enter');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  hub.faults.clear();

  await page.getByTestId('new-issue-more').click();
  await pick(page, 'field-labels', 'label-gauge-power');
  await pick(page, 'field-state', 'in_review');
  await expect(page.getByTestId('field-labels')).toContainText('power');
  releasePermissions();
  await expect(page.getByTestId('field-project')).toHaveAccessibleName(/GAUGE/);

  const releaseState = await holdBack(page, 'PATCH', /\/issues\//);
  const create = page.getByTestId('create-issue');
  const filed = () => company.issues.filter((issue) => issue.title === 'Fog horn is silent');
  await create.dblclick();
  await expect.poll(filed).toHaveLength(1);
  await expect(create).toBeDisabled();
  // The hub has sent the new issue, so its page waits for no further read.
  hub.faults.on('GET /issues/', { status: 503 });
  releaseState();
  await expect(page.getByRole('heading', { name: /^GAUGE-/ })).toBeVisible();
  expect(filed()).toMatchObject([{ state: 'in_review', label_ids: ['label-gauge-power'] }]);
});

test('a form that was closed before its issue was refused comes back with its words', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/project/harbour');
  const title = page.getByTestId('new-issue-title');
  const description = page.getByTestId('new-issue-description');
  await page.getByTestId('new-issue').click();
  await page.getByTestId('new-issue-more').click();
  await title.fill('Fog horn is silent');
  await description.fill('Since Tuesday.\n\nIt was loud before.');
  const release = await holdBack(page, 'POST', /\/issues/);
  served.hub.faults.on('POST /projects', { status: 500 });
  await page.getByTestId('create-issue').click();
  await page.getByTestId('back').filter({ visible: true }).click();
  await expect(title).toHaveCount(0);
  release();
  await expect(page.getByText('Not filed: The hub has a bad day.').first()).toBeVisible();

  await page.getByTestId('new-issue').click();
  await expect(title).toHaveValue('Fog horn is silent');
  await expect(description).toHaveValue('Since Tuesday.\n\nIt was loud before.');
});

test('changes that overlap all arrive, and a second person sees each', async ({ openAs, served }) => {
  const [page, other] = await Promise.all([openAs('p-mara', ROUTE), openAs('p-jonas', ROUTE)]);

  const release = await holdBack(page, 'PATCH', /\/issues\//);
  await pick(page, 'field-labels', 'label-harbour-bug');
  await pick(page, 'field-state', 'in_progress');
  await pick(page, 'field-priority', 'urgent');
  await expect(page.getByTestId('issue-fields')).toContainText(/In progress.*Urgent.*bug, charts/);
  expect(issueOf(served, ISSUE).state).toBe('todo');
  release();
  await expect(other.getByTestId('issue-fields')).toContainText(/In progress.*Urgent.*bug, charts/);

  await pick(page, 'field-assignee', 'tidewater-jonas');
  await pick(page, 'field-milestone', 'none');
  await page.getByTestId('issue-title').click();
  await page.getByTestId('text-edit-input').fill(' Wind beside the water ');
  await page.getByTestId('text-edit-save').click();
  await expect(other.getByTestId('issue-fields')).toContainText(/Jonas Okafor.*MilestoneNone/);
  await expect(other.getByTestId('issue-title')).toHaveText('Wind beside the water');
  await expect(other.getByTestId('issue-page')).toContainText('Mara Lindqvist set the priority to Urgent');

  await page.getByTestId('comment-input').fill(`See [the manual](${served.address}/p/MAN/issues/1)`);
  await page.getByTestId('comment-send').click();
  await other.getByRole('link', { name: 'the manual' }).click();
  await expect(other.getByText('A read-only copy of a GitHub issue. Change it on GitHub.')).toBeVisible();
  await expect(other.getByText('Still so in the second edition.')).toBeVisible();
  await expect(other.getByTestId('comment-input').filter({ visible: true })).toHaveCount(0);

  await page.getByTestId('issue-start-session').click();
  await expect(page).toHaveURL(`/new-session?project=harbour&issue=${ISSUE}`);
});

test('nothing typed is lost to a live update, a failed save or a slow post', async ({ openAs, served }) => {
  const page = await openAs('p-mara', ROUTE);
  const description = page.getByTestId('issue-description');
  const box = page.getByTestId('text-edit-input');

  await description.click();
  changeIssue(served, ISSUE, { description: 'Knots' });
  await expect(box).toHaveValue('Knots');
  await box.fill('Knots and direction');
  changeIssue(served, ISSUE, { description: 'Beaufort' });
  await expect(description).toHaveText('Beaufort');
  await expect(box).toHaveValue('Knots and direction');
  await page.getByTestId('keep-mine').click();

  served.hub.faults.follow((call) => (/^(PATCH|POST) \/issues/.test(call) ? { status: 500 } : undefined));
  const releaseText = await holdBack(page, 'PATCH', /\/issues\//);
  await page.getByTestId('text-edit-save').click();
  await expect(description).toHaveText('Knots and direction');
  await page.getByTestId('edit-description').click();
  await page.getByTestId('text-edit-save').click();
  releaseText();
  const failures = page.getByTestId('issue-page').getByRole('alert');
  await expect(failures).toHaveText('The hub has a bad day.');
  await expect(description).toHaveText('Beaufort');
  const comment = page.getByTestId('comment-input');
  await comment.fill('First thought.');
  const refused = page.waitForResponse((answer) => answer.request().method() === 'POST' && answer.status() === 500);
  await page.getByTestId('comment-send').click();
  await refused;
  served.hub.faults.clear();

  await page.getByTestId('edit-description').click();
  await expect(box).toHaveValue('Knots and direction');
  await page.getByTestId('text-edit-save').click();
  await expect.poll(() => issueOf(served, ISSUE).description).toBe('Knots and direction');
  await expect(failures).toHaveCount(0);

  const release = await holdBack(page, 'POST', /\/comments/);
  await page.getByTestId('comment-send').click();
  await expect(page.getByTestId('comment-send')).toHaveAttribute('aria-busy', 'true');
  await comment.fill('First thought. And a second');
  release();
  await expect(page.getByText('First thought.', { exact: true })).toBeInViewport();
  await expect(comment).toHaveValue('And a second');
});

test('of hundreds of comments only those in sight are drawn, and a new one comes into sight', async ({
  openAs,
  served,
}) => {
  const { comments } = placeOf(served).company;
  for (let at = 0; at < 300; at++) {
    const created_at = new Date(Date.UTC(2026, 0, 1, 0, at)).toISOString();
    comments.push({
      id: `long-${at}`,
      issue_id: ISSUE,
      author_id: 'tidewater-jonas',
      body: `Thought ${at}`,
      created_at,
    });
  }
  const page = await openAs('p-mara', ROUTE);
  await expect(page.getByRole('heading', { name: 'Comments 30' })).toBeAttached();
  expect(await page.getByText(/^Thought /).count()).toBeLessThan(30);
  await page.getByTestId('comment-input').fill('And one more');
  await page.getByTestId('comment-send').click();
  await expect(page.getByText('And one more', { exact: true })).toBeInViewport();
});

test('a text outlasts another screen coming over its sheet, and a save that fails once the screen has gone', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/project/harbour');
  const row = page.getByTestId(`issue-${ISSUE}`);
  const edit = page.getByTestId('edit-description');
  const box = page.getByTestId('text-edit-input');
  await row.click();
  await page.getByTestId('issue-start-session').click();
  await expect(page).toHaveURL(/new-session/);
  await page.goBack();

  await edit.click();
  await box.fill('Knots');
  await page.goForward();
  await expect(box).toBeHidden();
  await page.goBack();
  await expect(box).toHaveValue('Knots');

  await box.fill('Knots and gusts');
  served.hub.faults.on('PATCH /issues', { status: 500 });
  const release = await holdBack(page, 'PATCH', /\/issues\//);
  await page.getByTestId('text-edit-save').click();
  await page.goBack();
  await expect(edit).toHaveCount(0);
  release();
  await expect(page.getByText('The hub has a bad day.').first()).toBeVisible();
  await row.click();
  await edit.click();
  await expect(box).toHaveValue('Knots and gusts');
});
