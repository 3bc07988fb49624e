// The Work screen, a project's panes, milestones, designs and the inbox.
import type { Locator, Page } from '@playwright/test';

import { addIssues } from '../local-hub/sample/issues';
import { holdBack } from './hold';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { answer } from './taps';
import { expect, test } from './test';
import { changeIssue, pick, rowsOf } from './work';

// A window as high as the whole list, which draws only what is near its window.
test.use({ viewport: { width: 390, height: 3000 } });

async function hold(page: Page, row: string, action: string) {
  await page.getByTestId(row).click({ delay: 700 });
  await page.getByTestId(`action-${action}`).click();
  await expect(page.getByTestId('sheet-scrim')).toHaveCount(0);
}

test('projects are pinned, left and made', async ({ openAs }) => {
  const page = await openAs('p-mara', '/about');
  const release = await holdBack(page, 'GET', /me\/preferences/);
  await page.goto('/work');
  const top = async () => (await rowsOf(page, 'work', 'project-')).slice(0, 3);
  await expect(page.getByText('6 open issues are yours')).toBeVisible();

  // The phone has not heard of two of the pins yet. They must stay.
  await hold(page, 'project-manuals', 'pin');
  release();
  await expect.poll(top).toEqual(['harbour', 'gauge', 'manuals']);
  await hold(page, 'project-manuals', 'move-up');
  await expect.poll(top).toEqual(['harbour', 'manuals', 'gauge']);
  await expect(page.getByTestId('project-manuals')).toHaveAccessibleName(/^Manuals, pinned, 2 open, 1 in progress/);

  await hold(page, 'project-manuals', 'leave');
  await answer(page, 'Leave');
  await expect(page.getByRole('heading', { name: 'Other projects 4' })).toBeVisible();

  await page.getByTestId('new-project').click();
  await page.getByTestId('project-name').fill('Payments');
  await expect(page.getByTestId('project-key')).toHaveValue('PAY');
  await page.getByTestId('create-project').click();
  await expect(page.getByText('That key is already in use.')).toBeVisible();
  await page.getByTestId('project-key').fill('p4');
  await page.getByTestId('project-name').fill(' Port fees ');
  await page.getByTestId('create-project').click();
  await expect(page.getByText('No open issues')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Port fees' })).toBeVisible();

  await page.goBack();
  await expect(page.getByRole('button', { name: 'Port fees, Nothing open' })).toContainText('P4');
  await page.getByTestId('work-company').click();
  await page.getByTestId('action-lantern').click();
  await expect(page.getByTestId('project-lamp')).toBeVisible();
  await expect(page.getByTestId('project-harbour')).toBeHidden();
  await page.getByTestId('back').click();
  await expect(page).toHaveURL('/you');
});

test('a project that is made after its sheet has closed does not come in the way', async ({ openAs }) => {
  const page = await openAs('p-mara', '/work');
  await page.setViewportSize({ width: 390, height: 740 });
  await page.getByTestId('new-project').click();
  await page.getByTestId('project-name').fill('Zeppelins');
  const release = await holdBack(page, 'POST', /\/projects$/);
  await page.getByTestId('create-project').click();
  await page.getByTestId('sheet-close').click();
  await page.getByTestId('project-harbour').click();
  release();
  await expect(page.getByText('Made Zeppelins')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/work');

  const title = page.getByRole('heading', { name: 'Work', exact: true });
  await page.getByTestId('work').hover();
  // The press may have scrolled the list to the project.
  await page.mouse.wheel(0, -2000);
  await expect(title).toHaveCount(1);
  await page.mouse.wheel(0, 400);
  await expect(title).toHaveCount(2);
});

test('a project’s issues are searched, filtered and sorted, beside its pull requests', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/project/harbour');
  const numbers = async () => (await rowsOf(page, 'issues', 'issue-issue-harb-')).map(Number);

  await page.getByTestId('issue-search').pressSequentially(' chart ');
  await expect.poll(numbers).toEqual([9, 6, 13]);
  await page.getByTestId('filter-mine').click();
  await expect.poll(numbers).toEqual([13]);
  await pick(page, 'filter-state', 'all');
  await page.getByTestId('fold-done').click();
  await expect.poll(numbers).toEqual([13, 5]);

  await pick(page, 'filter-priority', 'low');
  await page.getByTestId('clear-filters').click();
  await expect(page.getByTestId('issue-search')).toHaveValue('');
  await expect(page.getByTestId('filter-state')).toHaveText('All');
  await pick(page, 'filter-label', 'label-harbour-alarms');
  await expect.poll(numbers).toEqual([18, 17, 14, 15]);
  await pick(page, 'filter-sort', 'priority');
  await expect.poll(numbers).toEqual([18, 14, 17, 15]);

  // GitHub's pull requests show although the hub's own cannot be read.
  served.hub.faults.on('GET /orvane-pulls', { status: 403 });
  await page.getByTestId('segment-pulls').click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(page.getByRole('button', { name: /^Warn when the water rises fast, #233/ })).toBeVisible();
  served.hub.faults.clear();

  await page.getByTestId('segment-issues').click();
  await expect(page.getByTestId('filter-state')).toHaveText('Open');
  await page.getByTestId('segment-pulls').click();
  await expect(page.getByRole('button', { name: /HARB !12/ })).toBeVisible();
  await page.getByTestId('chip-done').click();
  await expect(page.getByRole('button', { name: /, Merged$/ }).first()).toBeVisible();
});

test('of 2,000 issues, a change of one draws one row', async ({ openAs, served }) => {
  addIssues(placeOf(served).company, 'harbour', 2000);
  const page = await openAs('p-mara', '/about');
  await page.setViewportSize({ width: 390, height: 844 });
  const redrawn = await watchRedraws(page, /^issue-issue-/);
  await page.goto('/project/harbour');
  const row = page.getByTestId('issue-issue-harb-17');
  await expect(row).toContainText('good first issue');
  await expect.poll(redrawn, { intervals: [1000] }).toEqual([]);

  changeIssue(served, 'issue-harb-17', { title: 'Typo in the alarm mail: “heigh water”' });
  await expect(row).toContainText('heigh water');
  expect(await redrawn()).toEqual(['issue-issue-harb-17', 'the rest']);
});

test('a milestone is made, edited while others work on it, and closed', async ({ openAs, served }) => {
  const { company, hub } = placeOf(served);
  const page = await openAs('p-mara', '/project/harbour/milestones');
  await page.getByTestId('new-milestone').click();
  await page.getByTestId('milestone-name').fill('Autumn storms');
  await page.getByTestId('milestone-date').fill('2031-2-3');
  await expect(page.getByTestId('milestone-save')).toBeDisabled();
  await page.getByTestId('milestone-date').fill('2031-02-03');
  await page.getByTestId('milestone-save').dblclick();
  const summary = page.getByTestId('milestone-summary');
  await expect(summary).toContainText('Due 3 Feb 2031');
  await expect(page.getByText('No issues in it yet')).toBeVisible();
  const made = company.milestones.filter(({ name }) => name === 'Autumn storms');
  expect(made).toHaveLength(1);

  await page.getByTestId('edit-milestone').click();
  await page.getByTestId('milestone-description').fill('Before the first gale');
  made[0]!.name = 'Winter storms';
  changeIssue(served, 'issue-harb-17', { milestone_id: made[0]!.id, state: 'done' });
  await expect(page.getByTestId('milestone-name')).toHaveValue('Winter storms');
  await page.getByTestId('day-none').click();
  hub.faults.on('PATCH', { status: 500 });
  await page.getByTestId('milestone-save').click();
  await expect(page.getByTestId('milestone-sheet')).toContainText('The hub has a bad day.');
  hub.faults.clear();
  await page.getByTestId('milestone-save').click();
  await expect(summary).toContainText(/No target date100%1 of 1 doneBefore the first gale/);

  await page.getByTestId('milestone-more').click();
  await page.getByTestId('action-close').click();
  await expect(page.getByText('Milestone closed')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Winter storms, 1 of 1 done' })).toContainText('Closed');
});

test('a design is stepped through, frame by frame and version by version', async ({ openAs, served }) => {
  const { company, hub } = placeOf(served);
  const page = await openAs('p-mara', '/project/harbour/designs');
  await page.getByTestId('design-design-sign-in').click();
  const stepper = page.getByTestId('version-stepper');
  const drawn = page.getByTestId('frame-page').frameLocator('iframe').frameLocator('iframe').locator('body');
  await expect(drawn).toContainText('Go to my harbours');
  expect(await page.getByTestId('frame-page').boundingBox()).toMatchObject({ width: expect.closeTo(358) });

  await page.getByTestId('version-earlier').click();
  await expect(stepper).toContainText('Version 2 of 3Friendlier words');
  await expect(drawn).toContainText('Welcome aboard');

  const frame = company.designs[0]!.frames[0]!;
  frame.versions.push({ version: ++frame.current_version, html: '<p>Ahoy</p>' });
  hub.announce(company, { type: 'design.frame', data: { design_id: 'design-sign-in', frame_id: frame.id } });
  await expect(stepper).toContainText('Version 2 of 4');
  hub.faults.on('GET /frames', { status: 404 });
  await page.getByTestId('version-earlier').click();
  await expect(page.getByText('This frame could not be loaded.')).toBeVisible();
  hub.faults.clear();
  await page.getByTestId('version-latest').click();
  await expect(drawn).toContainText('Ahoy');

  await page.getByRole('button', { name: 'Tablet on the bridge' }).click();
  await expect(stepper).toContainText('Version 1 of 1');
});

test('the inbox begins with the sessions that need the person, and is silent about what the hub refuses', async ({
  openAs,
  served,
}) => {
  served.hub.faults.follow((call) => (/digests|automation-questions/.test(call) ? { status: 403 } : { delay: 2000 }));
  const page = await openAs('p-mara', '/inbox');
  const mention = page.getByTestId(/^mention-/).first();
  await expect(mention).toBeVisible();
  const top = (one: Locator) => one.boundingBox().then((box) => box!.y);
  expect(await top(page.getByTestId('needs-you'))).toBeLessThan(await top(mention));
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('the inbox is answered until it is clear', async ({ openAs, served }) => {
  const { company, hub } = placeOf(served);
  company.threads = [];
  company.issues = company.issues.filter(({ id }) => id === 'issue-harb-15');
  const page = await openAs('p-mara', '/inbox');
  await expect(page.getByText(/^\d+\smentions · 1\sissue · 2\squestions · 2\sdigests$/)).toBeVisible();

  hub.faults.on('POST /automation-runs', { status: 500 });
  await page.getByRole('button', { name: 'Update it' }).click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  hub.faults.clear();
  for (const choice of ['Update it', 'The time']) await page.getByRole('button', { name: choice }).click();
  for (const run of ['usage', 'team'])
    await page.getByTestId(`digest-run-${run}`).getByRole('button', { name: 'Mark read' }).click();
  await expect(page.getByText(/^\d+\smentions · 1\sissue$/)).toBeVisible();

  await page.getByTestId('inbox-show-read').click();
  const unread = page.getByRole('button', { name: /, unread, / });
  while ((await unread.count()) > 0) {
    const row = (await unread.first().getAttribute('data-testid'))!;
    await hold(page, row, 'mark-read');
    await expect(page.getByTestId(row).filter({ visible: true })).not.toHaveAccessibleName(/, unread, /);
  }
  await expect(page.getByText('No unread mentions.')).toBeVisible();
  await page.getByTestId('inbox-show-read').click();

  await page.getByTestId('issue-issue-harb-15').click();
  await pick(page, 'field-state', 'done');
  await page.goBack();
  await expect(page.getByText('All clear')).toBeVisible();
  await expect(page.getByText('Nothing waits for you')).toBeVisible();
});
