// Starting a session: what the form lets a person choose, what the hub is told, and what the next form remembers.
import type { Page } from '@playwright/test';

import { userId } from '../local-hub/sample/people';
import { attachFile } from './attach';
import { holdBack } from './hold';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { expect, test } from './test';

const LAPTOP = { machine_id: 'm-mara-laptop', provider: 'claude', account: '.claude', worktree: true, mode: 'auto' };

function startsOf(page: Page) {
  const bodies: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/threads')) bodies.push(request.postDataJSON());
  });
  return bodies;
}

/** Presses one thing after another, and waits until the last of them has closed its sheet. */
async function choose(page: Page, ...testIds: string[]) {
  for (const id of testIds) await page.getByTestId(id).click();
  await expect(page.getByTestId('sheet-scrim')).toBeHidden();
}

async function start(page: Page) {
  await page.getByTestId('new-session-send').click();
  await expect(page).toHaveURL(/\/session\/t-/);
}

test('a session starts once with the chosen model, and the next form remembers it', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', '/new-session?machine=m-mara-laptop');
  const starts = startsOf(page);
  await choose(page, 'project-switch', 'project-sheet-manuals');

  await page.getByTestId('choice-model').click();
  await page.getByTestId('place-codex:').click();
  await expect(page.getByTestId('new-codex-swift')).toBeVisible();
  await page.getByTestId('place-claude:.claude').click();
  await expect(page.getByTestId('limit-five_hour')).toContainText('68%');
  await page.getByTestId('model-search').fill('opus 4.6');
  await choose(page, 'star-claude:claude-opus-4-6', 'model-claude:.claude-claude-opus-4-6', 'effort-low', 'model-done');
  await expect.poll(() => company.catalogue.some((model) => model.new)).toBe(false);
  await expect.poll(() => company.preferences[userId('mara')]?.preferences.favourite_models).toHaveLength(3);
  await choose(page, 'choice-mode', 'mode-sheet-ask');

  await page.getByTestId('new-session-input').fill(' Index the manuals ');
  served.hub.faults.on('POST /threads', { late: 300 });
  await page.getByTestId('new-session-send').dblclick();
  await expect(page).toHaveURL(/\/session\/t-/);
  await expect(page.getByTestId(/^reply-copy-/).first()).toBeVisible();
  const chosen = { project_id: 'manuals', scope: 'project', mode: 'ask', model: 'claude-opus-4-6', effort: 'low' };
  expect(starts).toEqual([{ ...LAPTOP, ...chosen, text: 'Index the manuals' }]);

  const redrawn = await watchRedraws(page, /^new-session(-rail)?$/);
  await page.goto('/new-session?machine=m-mara-laptop');
  await expect(page.getByTestId('project-switch')).toContainText('Manuals');
  await expect(page.getByTestId('choice-model')).toHaveText('Opus 4.6 · Low');
  await page.getByTestId('new-session-input').fill('A');
  // A late answer may have drawn the form anew, so this is tried again.
  await expect(async () => {
    await redrawn();
    await page.keyboard.type('nd');
    expect(await redrawn()).toEqual(['new-session']);
  }).toPass();
});

test('a session starts from an issue, on a branch that exists', async ({ openAs, served }) => {
  const issue = placeOf(served).company.issues.find(({ project_id }) => project_id === 'harbour')!;
  const page = await openAs('p-mara', `/new-session?project=harbour&issue=${issue.id}&machine=m-mara-laptop`);
  const starts = startsOf(page);
  await expect(page.getByTestId('choice-work')).toHaveText(`orvane/${issue.ref.toLowerCase()}`);
  const text = await page.getByTestId('new-session-input').inputValue();
  expect(text).toContain(`${issue.ref}: ${issue.title}`);

  await choose(page, 'choice-repos', 'repos-sheet-harbour-api', 'base-sheet-release/4.1');
  await choose(page, 'choice-scope', 'scope-sheet-harbour-api');
  await expect(page.getByTestId('choice-base')).toHaveText('From release/4.1');
  await page.getByTestId('choice-work').click();
  await expect(page.getByTestId('work-sheet-main')).toBeDisabled();
  await page.getByTestId('work-sheet-search').fill('salt water');
  await expect(page.getByText('Not a branch name git accepts.')).toBeVisible();
  await page.getByTestId('work-sheet-search').fill('salt');
  await choose(page, 'work-sheet-salt-water');
  await expect(page.getByTestId('choice-work')).toHaveText('salt-water · continues');
  await choose(page, 'choice-work', 'work-sheet-unnamed');
  await expect(page.getByTestId('choice-work')).toHaveText('Named for you');
  await choose(page, 'choice-work', 'work-sheet-salt-water');

  await start(page);
  const branches = [{ repository_id: 'harbour-api', from: 'release/4.1', branch: 'salt-water', existing: true }];
  const place = { project_id: 'harbour', scope: 'repository', repository_id: 'harbour-api' };
  expect(starts).toEqual([{ ...LAPTOP, ...place, issue_id: issue.id, text, branches }]);
});

test('a blocked or failed start says why and keeps everything; then three models start', async ({ openAs, served }) => {
  const { hub, company } = placeOf(served);
  hub.faults.on('GET /machines', { status: 429 });
  const page = await openAs('p-mara', '/new-session');
  // The form must not say "Pair a computer first".
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  hub.faults.clear();

  await page.goto('/new-session?project=gauge&machine=m-mara-desk');
  const starts = startsOf(page);
  const send = page.getByTestId('new-session-send');
  await page.getByTestId('new-session-input').fill('Save power');
  await expect(page.getByText('workshop-desk is offline')).toBeVisible();
  await expect(send).toBeDisabled();
  await choose(page, 'choice-device', 'device-sheet-m-mara-laptop');

  await page.route('**/api/v1/attachments?*', (route) => route.abort(), { times: 1 });
  await attachFile(page, 'new-session', 'boot.log');
  await expect(page.getByText('Take out or retry the files that failed.')).toBeVisible();
  await expect(send).toBeDisabled();
  hub.faults.on('POST /threads', { status: 503 });
  await page.getByTestId('new-session-files-boot.log').click();
  await attachFile(page, 'new-session', 'board.png', 'photos');
  await attachFile(page, 'new-session', 'quay.png', 'camera');
  await expect(page.getByTestId('new-session-files-quay.png')).toHaveAccessibleName('quay.png');
  await send.click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  const names = ['boot.log', 'board.png', 'quay.png'];
  const files = names.map((name) => company.attachments.find((file) => file.name === name)!);
  expect(String(files[0]!.content())).toBe('This is boot.log');
  expect(starts).toMatchObject([{ attachments: files.map(({ id }) => id) }]);
  hub.faults.clear();

  await choose(page, 'choice-also', 'also-add-claude:.claude:haiku', 'also-add-codex::codex-small', 'sheet-close');
  await expect(page.getByText('Files go with one session only')).toBeVisible();
  await expect(send).toBeDisabled();
  for (const name of names) await page.getByTestId(`new-session-files-remove-${name}`).click();
  await expect(page.getByText('Starts 3 sessions, each in its own worktree.')).toBeVisible();
  await page.getByTestId('choice-work').click();
  await page.getByTestId('work-sheet-search').fill('power/sleep');
  await choose(page, 'work-sheet-new');

  await start(page);
  const also = [
    { provider: 'claude', account: '.claude', model: 'haiku' },
    { provider: 'codex', model: 'codex-small' },
  ];
  expect(starts[1]).toEqual({
    ...LAPTOP,
    project_id: 'gauge',
    scope: 'project',
    text: 'Save power',
    branch: 'power/sleep',
    also,
  });
});

test('the form keeps its box, project and device under news, and a late answer leaves a closed form closed', async ({
  openAs,
  served,
}) => {
  const { hub, company } = placeOf(served);
  const page = await openAs('p-mara');
  await page.getByTestId('new-session').click();
  const box = page.getByTestId('new-session-input');
  await box.fill('Mine');
  const project = await page.getByTestId('project-switch').innerText();
  const device = await page.getByTestId('choice-device').innerText();
  const starts = startsOf(page);

  const other = company.threads.find(
    (thread) => thread.project_id === (project.includes('HARB') ? 'gauge' : 'harbour'),
  )!;
  const elsewhere = company.machines.find(({ online, name }) => online && name !== device)!;
  const later = new Date(Date.now() + 60_000).toISOString();
  Object.assign(other, { machine_id: elsewhere.id, created_at: later, updated_at: later });
  const read = page.waitForResponse(`**/api/v1/threads/${other.id}`);
  hub.announce(company, { type: 'thread.updated', project_id: other.project_id, data: { id: other.id } });
  await read;

  // A colleague takes the person into a project, of which no rights are known yet, and the device is away for a moment.
  await box.evaluate((drawn) => drawn.setAttribute('data-first', ''));
  hub.faults.on('GET /me/permissions', { delay: 2000 });
  company.projects.find(({ memberIds }) => !memberIds.includes(userId('mara')))!.memberIds.push(userId('mara'));
  hub.announce(company, { type: 'project.created', data: {} });
  const own = company.machines.find(({ name }) => name === device)!;
  for (const online of [false, true]) {
    own.online = online;
    hub.announce(company, { type: 'machine.updated', data: { id: own.id } });
    await expect(page.getByText('is offline')).toBeVisible({ visible: !online });
  }

  const answer = await holdBack(page, 'POST', '**/api/v1/threads');
  await expect(box).toHaveValue('Mine');
  await expect(box).toHaveAttribute('data-first');
  await page.getByTestId('new-session-send').click();
  await page.getByTestId('close').click();
  await expect(box).toBeHidden();
  answer();
  await expect(page.getByTestId('sessions').getByText('Mine', { exact: true })).toBeVisible();
  expect(starts).toMatchObject([{ machine_id: own.id }]);
  await expect(page).not.toHaveURL(/session/);
});
