// From a few words to filed issues, with the local hub's scripted assistant (see local-hub/assistant.ts).
import type { Page } from '@playwright/test';

import { attachFile } from './attach';
import { holdBack } from './hold';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { expect, test } from './test';

const ASSIST = '/issue/assist?project=harbour';

const card = (page: Page, at: number) => page.getByTestId(`assist-draft-${at}`);
const title = (page: Page, at: number) => card(page, at).getByLabel('Title');

async function draftIt(page: Page, text: string) {
  await page.getByTestId('assist-text').fill(text);
  await page.getByTestId('assist-start').dblclick();
  await expect(page.getByTestId('assist-conversation')).toBeVisible();
}

async function reply(page: Page, text: string) {
  await page.getByTestId('assist-reply').fill(text);
  await page.getByTestId('assist-send').click();
}

test('two drafts are edited, changed and filed, each once though one fails at first', async ({ openAs, served }) => {
  const { hub, company } = placeOf(served);
  const before = company.issues.length;
  const page = await openAs('p-mara', ASSIST);
  await attachFile(page, 'assist', 'quay.log');
  await attachFile(page, 'assist', 'quay.mp4');
  await draftIt(page, 'The legend does not fit.\n\nA flaky export to calendars.');
  await expect(page.getByTestId('assist-message-1')).toContainText('quay.log');
  expect(company.assists).toHaveLength(1);

  await title(page, 0).fill('Legend is cut off');
  await card(page, 1).getByTestId('field-assignee').click();
  await page.getByTestId('field-picker').getByText('Jonas').click();

  // What is typed during a slow send stays, and so do the edits while the hub fails.
  hub.faults.on('GET /issue-assists/', { status: 429 });
  const release = await holdBack(page, 'POST', '**/messages');
  await reply(page, 'Both are urgent.');
  await page.getByTestId('assist-reply').fill('Both are urgent. Thanks');
  release();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  hub.faults.clear();
  await expect(card(page, 0).getByTestId('field-priority')).toContainText('Urgent');
  await expect(title(page, 0)).toHaveValue('Legend is cut off');
  await expect(page.getByTestId('assist-reply')).toHaveValue('Thanks');

  const create = page.getByTestId('assist-create');
  hub.faults.on('POST /issue-assists/', { late: 300 });
  await create.dblclick();
  await expect(card(page, 1).getByRole('alert')).toHaveText('The issue could not be saved. Try again.');
  await expect(page.getByText(/^Created HARB-\d+$/)).toBeVisible();
  await expect(page.getByText(/^Left off the issue: quay.mp4/)).toBeVisible();
  await expect(page.getByText(/^Made HARB-\d+$/)).toBeVisible();
  await expect(create).toHaveText('Create 1 of 2');
  await create.click();

  await expect(page).toHaveURL(/\/issue\/harbour\//);
  const made = company.issues.slice(before);
  expect(made).toMatchObject([
    { title: 'Legend is cut off', priority: 'urgent' },
    { title: 'A flaky export to calendars', assignee_id: 'tidewater-jonas' },
  ]);
  expect(made.map(({ id }) => company.issueFiles[id]?.length)).toEqual([1, 1]);
});

test('an edited draft that comes back after a question can be created', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', ASSIST);
  const redrawn = await watchRedraws(page, /^assist-draft-\d$/);
  await page.goto(`${ASSIST}&text=Show the moon on the chart`);
  await expect(page.getByTestId('assist-text')).toHaveValue('Show the moon on the chart');
  await page.getByTestId('assist-start').click();
  await title(page, 0).fill('Moon phases');
  await expect(page.getByTestId('assist-pick-0')).toBeHidden();

  await reply(page, 'Take your time');
  await expect(page.getByTestId('assist-working')).toBeVisible();
  await expect(page.getByTestId('assist-create')).toBeDisabled();
  await page.getByTestId('assist-stop').click();
  await expect(page.getByTestId('assist-create')).toBeEnabled();

  await reply(page, 'I am not sure');
  await expect(card(page, 0)).toContainText('The newer proposal left this draft out.');
  await redrawn();
  await page.getByTestId('assist-reply').pressSequentially('On top');
  expect(await redrawn()).not.toContain('assist-draft-0');
  await page.getByTestId('assist-send').click();
  await page.getByTestId('assist-pick-0').click();
  await page.getByTestId('assist-create').click();
  await expect(page).toHaveURL(/\/issue\/harbour\//);
  expect(company.issues.at(-1)?.title).toBe('Moon phases');
});

test('a failed start keeps its words; a draft is split, discarded, or made a comment', async ({ openAs, served }) => {
  const { hub, company } = placeOf(served);
  const page = await openAs('p-mara', ASSIST);
  await page.getByTestId('assist-model').click();
  await page.getByTestId('model-claude:.claude-haiku').click();
  await page.getByTestId('model-done').click();
  hub.faults.on('POST /projects/', { status: 503 });
  await page.getByTestId('assist-text').fill('Translate everything. Then print it.');
  await page.getByTestId('assist-start').click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  hub.faults.clear();
  await page.getByTestId('assist-start').click();

  await page.getByTestId('assist-reply').fill('Unsent');
  await page.getByTestId('objection-split').click();
  await expect(title(page, 1)).toHaveValue('Then print it');
  await expect(page.getByTestId('assist-reply')).toHaveValue('Unsent');

  await page.goto('/issue/assist');
  await expect(page.getByTestId('field-project')).toContainText('HARB');
  await expect(page.getByTestId('assist-model')).toContainText('Haiku');
  await page.getByTestId('assist-recent').getByRole('button', { name: 'Discard' }).click();
  await expect(page.getByTestId('assist-recent')).toBeHidden();

  await draftIt(page, 'The alarm arrives minutes after the water');
  await page.getByTestId('objection-comment-instead').dblclick();
  const double = company.issues.find((issue) => issue.title.startsWith('Alarm arrives'))!;
  await expect(page).toHaveURL(new RegExp(`/issue/harbour/${double.id}`));
  expect(company.comments.filter(({ body }) => body.startsWith('**The alarm arrives'))).toMatchObject([
    { issue_id: double.id },
  ]);
  await expect.poll(() => company.assists).toEqual([]);
});
