import type { Page } from '@playwright/test';

import { userId } from '../local-hub/sample/people';
import { attachFile } from './attach';
import { holdBack, holdCall } from './hold';
import { placeOf } from './phone';
import { signIn } from './sign-in';
import { expect, test } from './test';
import { changeIssue, issueOf } from './work';

const shown = (page: Page, testId: string) => page.getByTestId(testId).filter({ visible: true }).last();

async function enter(page: Page, name: string) {
  await signIn(page, name);
  await expect(shown(page, 'tab-you')).toBeVisible();
}

const SECRET = 'Between us: not for Inês';
const BOXES = [
  ['/chat/c-general', 'chat-composer-input'],
  ['/session/t-tidewater-13', 'composer-input'],
  ['/issue/harbour/issue-harb-16', 'comment-input'],
  ['/issue/new', 'new-issue-title'],
] as const;

// Each `goto` loads the page anew: the app remembers as little as after Android has ended it.

test('two people on one phone find their own words, also after signing out, and never the other’s', async ({
  openAs,
}) => {
  const page = await openAs('p-mara', '/you');
  const find = async (text: string) => {
    for (const [route, box] of BOXES) {
      await page.goto(route);
      await expect(shown(page, box)).toHaveValue(text);
    }
  };
  for (const [route, box] of BOXES) {
    await page.goto(route);
    await shown(page, box).fill(SECRET);
  }
  await page.goto('/you');
  await page.getByTestId('sign-out').click();
  await enter(page, 'ines');
  await find('');
  await page.goto('/you');
  await page.getByTestId('sign-out').click();
  await enter(page, 'mara');
  await find(SECRET);
});

test('a message that arrives after a change of account is gone from its writer’s box', async ({ openAs }) => {
  const page = await openAs('p-mara', '/chat/c-general');
  const release = await holdBack(page, 'POST', /\/messages$/);
  await shown(page, 'chat-composer-input').fill('On its way');
  await shown(page, 'chat-composer-send').click();
  await shown(page, 'back').click();
  await shown(page, 'tab-you').click();
  await shown(page, 'add-account').click();
  await enter(page, 'ines');
  const arrived = page.waitForResponse((answer) =>
    /^POST .*\/messages$/.test(`${answer.request().method()} ${answer.url()}`),
  );
  release();
  await arrived;
  await page.goto('/chat/c-general');
  await expect(shown(page, 'chat-composer-input')).toHaveValue('');
  await page.goto('/you');
  await shown(page, 'account-p-mara').click();
  await expect(shown(page, 'account-shown')).toContainText('Mara');
  await page.goto('/chat/c-general');
  await expect(page.getByText('On its way').first()).toBeVisible();
  await expect(shown(page, 'chat-composer-input')).toHaveValue('');
});

for (const [route, box] of BOXES.slice(0, 3)) {
  test(`what was on its way from ${route} when the app ended is there once`, async ({ openAs, served }) => {
    const { messages, comments, logs } = placeOf(served).company;
    const onHub = () => {
      const texts = [...messages, ...comments].map(({ body }) => body);
      const toAgent = logs.get('t-tidewater-13').flatMap(({ data }) => (data.turn ? String(data.text) : []));
      return [...texts, ...toAgent].filter((text) => text.startsWith('Order gauges')).length;
    };
    const page = await openAs('p-mara', route);
    const send = async (after: string) => {
      await shown(page, box).fill(`Order gauges ${after}`);
      await shown(page, box.replace('input', 'send')).click();
    };

    served.hub.faults.follow((call) => (call.startsWith('POST') ? { late: 20_000 } : undefined));
    await send('that arrive');
    await expect.poll(onHub).toBe(1);
    await page.goto(route);
    await expect(page.getByText('Order gauges that arrive').first()).toBeVisible();
    await expect(shown(page, box)).toHaveValue('');

    served.hub.faults.clear();
    await holdCall(page, /(messages|comments)$/, 'POST');
    await Promise.all([page.waitForRequest((request) => request.method() === 'POST'), send('that get lost')]);
    await page.goto(route);
    await expect(shown(page, box)).toHaveValue('Order gauges that get lost');
    await shown(page, box.replace('input', 'send')).click();
    await expect.poll(onHub).toBe(2);
  });
}

test('a form that was closed has its words again, until one starts afresh or sends it', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/issue/new?project=harbour');
  await shown(page, 'new-issue-title').fill('Gauge 7 is silent');
  await shown(page, 'new-issue-more').click();
  await shown(page, 'new-issue-description').fill('Ten lines of careful description.');
  await shown(page, 'back').click();

  await page.goto('/issue/new?project=harbour');
  await expect(shown(page, 'new-issue-description')).toHaveValue('Ten lines of careful description.');
  await shown(page, 'start-afresh').click();
  await expect(shown(page, 'new-issue-title')).toHaveValue('');
  await page.getByText('Undo').click();
  await shown(page, 'create-issue').click();
  await expect(shown(page, 'issue-title')).toHaveText('Gauge 7 is silent');
  expect(served.hub.companies[0]!.issues.filter(({ title }) => title === 'Gauge 7 is silent')).toHaveLength(1);

  await page.goto('/issue/new?project=harbour');
  await expect(shown(page, 'new-issue-title')).toHaveValue('');
  await expect(page.getByTestId('kept-words')).toBeHidden();
});

test('what somebody else has written meanwhile is shown before it is replaced', async ({ openAs, served }) => {
  const ISSUE = 'issue-harb-16';
  const page = await openAs('p-mara', `/issue/harbour/${ISSUE}`);
  await shown(page, 'issue-description').click();
  await shown(page, 'text-edit-input').fill('A typo mended');
  changeIssue(served, ISSUE, { description: 'Two pages of findings' });
  await expect(page.getByTestId('changed-meanwhile')).toContainText('Two pages of findings');
  await expect(shown(page, 'text-edit-save')).toBeDisabled();
  await shown(page, 'take-theirs').click();
  await expect(shown(page, 'text-edit-input')).toHaveValue('Two pages of findings');
  expect(issueOf(served, ISSUE).description).toBe('Two pages of findings');
});

test('a mail that could not be saved does not replace what was written at a desk since', async ({ openAs, served }) => {
  const draft = placeOf(served).company.drafts.find(
    ({ writer, state }) => writer === userId('mara') && state === 'draft',
  )!;
  const page = await openAs('p-mara', `/mail/compose?draft=${draft.id}`);
  served.hub.faults.on('PATCH', { status: 503 });
  await Promise.all([
    page.waitForResponse((answer) => answer.status() === 503),
    shown(page, 'mail-body').fill('phone words'),
  ]);
  await page.goto('/mail');
  served.hub.faults.clear();
  draft.body = 'Much newer words';
  await page.goto(`/mail/compose?draft=${draft.id}`);
  await expect(page.getByTestId('changed-meanwhile')).toContainText('Much newer words');
  await page.waitForTimeout(1500);
  expect(draft.body).toBe('Much newer words');
  await shown(page, 'keep-mine').click();
  await expect.poll(() => draft.body).toBe('phone words');
});

test('words go along to another project with their files, unless something is begun there', async ({ openAs }) => {
  const page = await openAs('p-mara', '/new-session?machine=m-mara-laptop&project=harbour');
  const press = async (...ids: string[]) => {
    for (const id of ids) await page.getByTestId(id).click();
    await expect(page.getByTestId('sheet-scrim')).toBeHidden();
  };
  const shows = async (project: RegExp, text: string) => {
    await expect(page.getByTestId('project-switch')).toHaveAccessibleName(project);
    await expect(shown(page, 'new-session-input')).toHaveValue(text);
  };
  await shown(page, 'new-session-input').fill('Write the manual');
  await attachFile(page, 'new-session', 'notes.txt');
  await press('project-switch', 'project-sheet-manuals');
  await shows(/manual/i, 'Write the manual');
  await expect(page.getByLabel('notes.txt', { exact: true })).toBeVisible();

  await page.goto('/new-session?machine=m-mara-laptop&project=harbour');
  await shown(page, 'new-session-input').fill('Tidy the charts');
  await press('project-switch', 'project-sheet-manuals');
  await shows(/manual/i, 'Write the manual');
  await press('project-switch', 'project-sheet-harbour');
  await shows(/harbour/i, 'Tidy the charts');
  await page.goto('/new-session?machine=m-mara-laptop');
  await shows(/harbour/i, 'Tidy the charts');
});
