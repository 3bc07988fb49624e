// Talking with an agent: writing, steering, queueing, answering, and going back on it.
import type { Page, Response } from '@playwright/test';

import { KIND } from '@/core/session/log/log-event';

import { ask, endTurn, permission, say } from '../local-hub/turns';
import { attachFile } from './attach';
import { holdCall } from './hold';
import { boxOf, send, sessionOn } from './session-page';
import { answer, back, openFromOutside } from './taps';
import { expect, test } from './test';

const ASKING = 't-tidewater-1';
const DONE = 't-tidewater-13';
const AT_WORK = 't-tidewater-8';
const WITH_JOB = 't-tidewater-15';
const OFFLINE = 't-tidewater-28';
const CHIEF_AWAY = 't-tidewater-42';

const textsOf = (messages: Record<string, unknown>[]) => messages.map(({ text }) => text);
const bubble = (page: Page, text: string) =>
  page.getByRole('button', { name: 'Your message' }).filter({ hasText: text });

async function choose(page: Page, entry: string) {
  await page.getByTestId('session-more').click();
  await page.getByTestId(`menu-${entry}`).click();
}

test('a session is read, written to, watched, steered and stopped', async ({ openAs, served }) => {
  const session = sessionOn(served, DONE);
  served.hub.agent.pace = 150;
  const page = await openAs('p-mara', session.route);
  await expect(page.getByTestId('state-tag')).toHaveText('Done');
  await expect.poll(() => session.thread.unread).toBe(false);

  await page.getByTestId('next-prompt-0').click();
  await expect(boxOf(page)).toHaveValue(/^Run all tests/);
  await boxOf(page).fill('  Tidy the chart ');
  await page.getByRole('button', { name: 'Send', exact: true }).dblclick();
  await expect(bubble(page, 'Tidy the chart')).toBeInViewport();
  await expect(page.getByTestId('live-tail')).toContainText('They want');
  await expect(page.getByTestId('live-status')).toContainText(/Thinking · 0:\d\d/);
  await expect(boxOf(page)).toHaveValue('');

  await boxOf(page).fill('Keep the colours');
  await page.getByRole('button', { name: 'Steer', exact: true }).click();
  await expect(page.getByText('Read during the turn')).toBeInViewport();
  await page.getByTestId('composer-stop').click();
  await expect(page.getByText('You stopped the agent.')).toBeInViewport();
  await expect(page.getByTestId('live-tail')).toBeHidden();
  expect(session.got(KIND.message)).toMatchObject([
    { text: 'Tidy the chart' },
    { text: 'Keep the colours', steer: expect.any(String) },
  ]);

  served.hub.agent.pace = 0;
  await send(page, 'Go on');
  await expect(page.locator('[data-testid^=turn-]').last()).toBeInViewport();
  await page.getByTestId('next-prompts-dismiss').click();
  await expect(page.getByTestId('next-prompts')).toBeHidden();
});

test('what comes after the conversation does not move its words', async ({ openAs, served }) => {
  const page = await openAs('p-mara');
  served.hub.faults.follow((call) => (/(next-prompts|plan)$/.test(call) ? { late: 400 } : undefined));
  const planRead = page.waitForResponse(/\/plan$/);
  await page.getByTestId(`session-${DONE}`).click();
  const turn = page.locator('[data-testid^=turn-]').last();
  const shown = await turn.boundingBox();
  await planRead;
  await expect(page.getByTestId('next-prompts')).toBeVisible();
  await expect(page.getByTestId('plan-strip')).toContainText(/Next|All done/);
  expect(Math.abs((await turn.boundingBox())!.y - shown!.y)).toBeLessThan(2);
});

test('queued messages go in order, and one that is being rewritten waits for its words', async ({ openAs, served }) => {
  const session = sessionOn(served, OFFLINE);
  const page = await openAs('p-mara', session.route);
  await send(page, 'First');
  await expect(page.getByText('Queued for when the device is back')).toBeVisible();
  for (const text of ['Second', 'Third', 'Fourth']) await send(page, text);
  const queue = page.getByTestId('queued-list');
  await expect(queue).toContainText('4 queued · sent one per turn');
  await queue.getByRole('button', { name: 'Remove from the queue' }).last().click();

  session.change({ state: 'working', machine_id: 'm-mara-laptop' });
  await queue.getByRole('button', { name: 'Edit the queued message' }).last().click();
  await queue.getByRole('textbox').fill('Third, at once');
  served.hub.agent.pace = 60_000;
  await queue.getByRole('button', { name: 'Steer now' }).last().click();
  await expect(bubble(page, 'Third, at once')).toBeVisible();
  served.hub.agent.stop(session.thread);
  served.hub.agent.pace = 0;

  await queue.getByRole('button', { name: 'Edit the queued message' }).first().click();
  await queue.getByRole('textbox').fill('First, rewritten');
  session.log(endTurn(1000));
  session.change({ state: 'idle' });
  await expect(page.getByTestId('state-tag')).toHaveText('Done');
  await queue.getByRole('button', { name: 'Save' }).click();
  await expect(queue).toBeHidden();
  expect(textsOf(session.got(KIND.message))).toEqual(['Third, at once', 'First, rewritten', 'Second']);
});

test('questions take the place of the composer, and give it back as it was', async ({ openAs, served }) => {
  const session = sessionOn(served, AT_WORK);
  const page = await openAs('p-mara', session.route);
  await page.getByTestId('device-ask-yes-m-release').click();
  await expect(page.getByTestId('device-ask')).toBeHidden();

  await boxOf(page).fill('Half a thought');
  const options = ['Lint', 'Tests', 'Build'].map((label) => ({ label }));
  session.log(ask('checks', [{ header: 'Checks', question: 'What shall I run?', options, multiSelect: true }]));
  session.change({ state: 'waiting' });
  await page.getByRole('checkbox', { name: 'Something else' }).click();
  await expect(boxOf(page)).toBeHidden();
  await expect(page.getByTestId('ask-send')).toBeDisabled();
  await page.getByTestId('ask-other-text-0').fill(' the soak test ');
  await page.getByRole('checkbox', { name: 'Build' }).click();
  session.change({ state: 'offline' });
  await expect(page.getByTestId('ask-card')).toBeHidden();
  session.change({ state: 'waiting' });
  await page.getByRole('checkbox', { name: 'Lint' }).click();
  served.hub.faults.on('POST', { status: 500 });
  await page.getByTestId('ask-send').click();
  await expect(page.getByTestId('session-stack').getByRole('alert')).toBeVisible();
  served.hub.faults.clear();
  await page.getByTestId('ask-send').dblclick();
  await expect(boxOf(page)).toHaveValue('Half a thought');
  await expect(page.getByTestId('state-tag')).toHaveText('Done');

  await send(page, 'Now push it');
  await expect(page.getByTestId('permission-card')).toContainText('$ git push origin HEAD');
  await page.getByTestId('permission-always').click();
  await expect(page.getByText('You allowed Bash for this session')).toBeVisible();
  await send(page, 'Which one do we publish?');
  await page.getByTestId('ask-skip').click();
  await expect(page.getByText('You skipped the question')).toBeVisible();
  await page.getByTestId('permission-decline').click();
  await expect(page.getByText('You declined: Bash')).toBeVisible();
  expect(session.got(KIND.answer)).toMatchObject([
    { request_id: 'checks', allow: true, answers: { 'What shall I run?': 'Lint, Build, the soak test' } },
    { allow: true, always: true },
    { allow: false, message: 'The person skipped the question.' },
    { allow: false, always: false },
  ]);

  // Nobody waits for this answer any more. The card says to write a message, so there must be a box.
  session.log(permission('late', 'Bash', { command: 'make clean' }));
  await expect(page.getByTestId('permission-allow')).toBeDisabled();
  await expect(boxOf(page)).toBeEditable();
});

test('a session that asks something opens without a box, until its question cannot be read', async ({
  openAs,
  served,
}) => {
  const { faults } = served.hub;
  faults.follow((call) => (call.endsWith(`${ASKING}/events`) ? { status: 503 } : undefined));
  const page = await openAs('p-mara', `/session/${ASKING}`);
  await expect(page.getByTestId('state-tag')).toHaveText('Needs you');
  await expect(boxOf(page)).toBeHidden();
  await expect(page.getByTestId('composer-stop')).toBeVisible();
  faults.follow(() => undefined);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByTestId('question')).toBeVisible();
  await expect(boxOf(page)).toBeHidden();
});

test('a session whose question is long in coming gives a box meanwhile', async ({ openAs, served }) => {
  served.hub.faults.follow((call) => (call.endsWith(`${ASKING}/events`) ? { delay: 60_000 } : undefined));
  const page = await openAs('p-mara', `/session/${ASKING}`);
  await expect(page.getByTestId('state-tag')).toHaveText('Needs you');
  await expect(boxOf(page)).toBeHidden();
  await expect(boxOf(page)).toBeEditable({ timeout: 10_000 });
});

test('a box in which somebody writes stays until the question is there', async ({ openAs, served }) => {
  const session = sessionOn(served, AT_WORK);
  served.hub.faults.follow((call) => (call.endsWith(`${AT_WORK}/events`) ? { delay: 60_000 } : undefined));
  const page = await openAs('p-mara', session.route);
  await boxOf(page).fill('Look at');
  session.change({ state: 'waiting' });
  await expect(page.getByTestId('state-tag')).toHaveText('Needs you');
  await expect(boxOf(page)).toHaveValue('Look at');
});

test('a question is found behind all that helpers have written since', async ({ openAs, served }) => {
  const session = sessionOn(served, AT_WORK);
  served.hub.agent.stop(session.thread);
  session.log(permission('perm-1', 'Bash', { command: 'make' }));
  session.change({ state: 'waiting' });
  for (let count = 0; count < 450; count++) session.log(say(`Result ${count}`));
  const page = await openAs('p-mara', session.route);
  await expect(page.getByTestId('permission-card')).toBeVisible();
});

test.describe('on a low window', () => {
  test.use({ viewport: { width: 360, height: 640 } });

  test('an answer leads to the next question', async ({ openAs, served }) => {
    const session = sessionOn(served, AT_WORK);
    const options = ['Lint', 'Tests', 'Build', 'All of it'].map((label) => ({ label }));
    const questions = ['What first?', 'What then?'].map((question) => ({ header: '', question, options }));
    session.log(ask('order', questions));
    session.change({ state: 'waiting' });
    const page = await openAs('p-mara', session.route);
    const card = page.getByTestId('ask-card');
    await expect(card).toContainText('0 of 2 answered');
    await expect(page.getByTestId('ask-option-1-0')).not.toBeInViewport();
    await page.getByTestId('ask-option-0-0').click();
    await expect(card).toContainText('1 of 2 answered');
    await expect(page.getByTestId('ask-option-1-0')).toBeInViewport();
  });
});

test('what holds a session up says so, and is ended from there', async ({ openAs, served }) => {
  const session = sessionOn(served, DONE);
  const page = await openAs('p-mara', session.route);
  const limit = page.getByTestId('limit-wait');
  await send(page, 'Go on until you hit the limit');
  await expect(limit).toContainText('It goes on by itself at');
  await limit.getByRole('button', { name: "Don't go on by itself" }).click();
  await expect(limit).toContainText('The limit resets at');
  await limit.getByRole('button', { name: 'Switch to Private' }).click();
  await expect(limit).toBeHidden();
  expect(session.thread.account).toBe('.claude-private');

  session.change({ continue_at: session.thread.updated_at, continue_device: 'bench-server' });
  await expect(page.getByTestId('continue-wait')).toContainText('Orvane on bench-server restarted');
  await page.getByTestId('continue-stop').click();
  await expect(page.getByTestId('continue-wait')).toBeHidden();

  session.change({ state: 'offline', offline_busy: true });
  await page.getByTestId('offline-stop').click();
  await expect(page.getByTestId('offline-stop-kept')).toContainText(
    "it won't continue when Mara’s MacBook Pro is back",
  );

  await page.goto(`/session/${WITH_JOB}`);
  await page.getByTestId('session-strip').click();
  await page.getByTestId('session-strip-sheet').getByRole('button', { name: 'Stop' }).click();
  await expect(page.getByTestId('session-strip-sheet')).toContainText('Nothing runs in the background any more.');
  await expect(page.getByTestId('session-strip')).toHaveCount(0);
});

test('what the hub could not give can be asked for again, and is not called empty', async ({ openAs, served }) => {
  const { faults } = served.hub;
  const asked: string[] = [];
  faults.follow((call) => {
    if (!call.startsWith(`GET /threads/${DONE}`)) return undefined;
    asked.push(call);
    return { status: 409 };
  });
  const page = await openAs('p-mara', `/session/${DONE}`);
  // The app asks again by itself when its live socket has connected.
  await expect.poll(() => asked.filter((call) => call === `GET /threads/${DONE}`).length).toBeGreaterThan(1);
  await expect(page.getByText('The conversation could not be read')).toBeVisible();
  faults.clear();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.locator('[data-testid^=turn-]').last()).toBeInViewport();

  faults.on('GET /projects/harbour/issues', { status: 409 });
  await boxOf(page).click();
  await page.keyboard.type('!');
  await expect(page.getByTestId('composer-suggestions')).toContainText('The hub has a bad day.');
});

test('a failed read can be tried again, though a call has failed with the same words since', async ({
  openAs,
  served,
}) => {
  const { hub } = served;
  const page = await openAs('p-mara', `/session/${AT_WORK}`);
  const stop = page.getByTestId('composer-stop');
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(stop).toBeVisible();
  hub.faults.follow((call) => (call.includes(AT_WORK) ? { status: 503 } : undefined));
  hub.dropSockets();
  await expect(tryAgain).toBeVisible();
  await stop.click();
  await expect(page.getByText(': The hub has a bad day.')).toBeVisible();
  await expect(tryAgain).toBeVisible();
});

test('nothing typed is lost to a failure, a slow hub or another screen', async ({ openAs, served }) => {
  const session = sessionOn(served, DONE);
  const { faults } = served.hub;
  const page = await openAs('p-mara');
  const enter = () => page.getByTestId(`found-${DONE}`).click();
  await page.getByTestId('session-search').fill(session.thread.title);
  await enter();

  faults.on('POST', { status: 503 });
  await send(page, 'Fix the tests');
  await expect(page.getByTestId('session-stack').getByRole('alert')).toBeVisible();
  await page.getByTestId('back').click();
  await enter();
  await expect(boxOf(page)).toHaveValue('Fix the tests');

  faults.clear();
  const lost = await holdCall(page, /messages$/);
  await page.getByTestId('composer-send').click();
  await page.getByTestId('back').click();
  await expect(boxOf(page)).toBeHidden();
  lost.lose();
  await expect(page.getByText(/^Not sent: /)).toBeVisible();
  await enter();

  const call = await holdCall(page, /messages$/);
  await page.getByTestId('composer-send').click();
  await boxOf(page).fill('Fix the tests and the docs');
  await page.getByTestId('back').click();
  await enter();
  await expect(page.getByTestId('composer-send')).toBeDisabled();
  call.arrive();
  await expect(boxOf(page)).toHaveValue('and the docs');
  expect(textsOf(session.got(KIND.message))).toEqual(['Fix the tests']);

  const failRead = (status: number) => {
    faults.follow((call) => (call === `GET /threads/${DONE}` ? { status } : undefined));
    session.change({});
  };
  failRead(429);
  await expect(page.getByTestId('session-stack').getByRole('alert')).toBeVisible();
  await expect(page.locator('[data-testid^=turn-]').last()).toBeInViewport();
  await expect(boxOf(page)).toHaveValue('and the docs');
  failRead(404);
  await expect(page.getByText('This session is not here')).toBeVisible();
});

test('suggestions and files go into a message, and a question on the side leaves the files', async ({
  openAs,
  served,
}) => {
  const session = sessionOn(served, DONE);
  const page = await openAs('p-mara', session.route);
  const box = boxOf(page);

  const upload = await holdCall(page, /attachments\?/);
  await box.fill('/btw what does this say?');
  await attachFile(page, 'composer', 'night.log');
  await expect(page.getByTestId('composer-files').getByRole('progressbar')).toBeVisible();
  await expect(page.getByTestId('composer-send')).toBeDisabled();
  upload.lose();
  await expect(page.getByText('Take out or retry the files that failed.')).toBeVisible();
  await page.getByTestId('composer-files-night.log').click();

  await page.getByTestId('composer-send').click();
  const side = page.getByTestId('side-chat');
  await expect(side).toContainText('The agent was last asked');
  await expect(side.getByText('what does this say?')).toHaveCount(1);
  await page.getByTestId('side-clear').click();
  await answer(page, 'Cancel');
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await expect(side).toContainText('what does this say?');
  await page.getByTestId('side-clear').click();
  await answer(page, 'Clear');
  await expect(side).toContainText('Ask what a reply meant');
  await page.getByTestId('sheet-close').click();
  await expect(side).toBeHidden();
  await expect(box).toHaveValue('');

  await box.click();
  await page.keyboard.type('/rev');
  await page.getByTestId('suggestion-command:review').click();
  await page.keyboard.type('of @');
  const folder = page.locator('[data-testid^="suggestion-folder:"]').first();
  const path = await folder.getAttribute('aria-label');
  await folder.click();
  await expect(box).toHaveValue(`/review of @${path}`);
  await expect(page.getByTestId('composer-suggestions').getByRole('button', { name: path! }).first()).toBeVisible();
  await page.getByTestId('composer-suggestions-close').click();
  await expect(page.getByTestId('composer-suggestions')).toBeHidden();
  await page.keyboard.type(' for !');
  await page.locator('[data-testid^="suggestion-issue:"]').first().click();
  await page.getByTestId('composer-send').click();

  await expect(page.getByTestId('composer-files')).toBeHidden();
  expect(session.got(KIND.message)).toMatchObject([
    { text: expect.stringMatching(/^\/review of @\S+ for issue HARB-\d+ «.+»/), attachments: [{ name: 'night.log' }] },
  ]);
});

test('a message is taken back, restored, asked about and forked from', async ({ openAs, served }) => {
  const session = sessionOn(served, DONE);
  const page = await openAs('p-mara', session.route);
  const message = bubble(page, 'Try the blue one');
  const hold = () => message.click({ delay: 600 });
  await attachFile(page, 'composer', 'blue.png');
  await expect(page.getByRole('button', { name: 'blue.png', exact: true })).toBeVisible();
  await send(page, 'Try the blue one');
  await expect(page.getByTestId('next-prompts')).toBeVisible();

  await hold();
  await page.getByTestId('message-rewind').click();
  await expect(page.getByTestId('message-sheet')).toContainText("This message and the agent's reply to it.");
  // The message comes back although the sheet has gone before the hub answers.
  const call = await holdCall(page, /rewind$/);
  await page.getByTestId('rewind-only').click();
  await page.getByTestId('sheet-close').click();
  await expect(page.getByTestId('message-sheet')).toBeHidden();
  call.arrive();
  await expect(boxOf(page)).toHaveValue('Try the blue one');
  await expect(page.getByTestId('composer-files-blue.png')).toBeVisible();
  await expect(message).toBeHidden();
  await page.locator('[data-testid^=rewind-undo-]').click();

  await hold();
  await page.getByTestId('message-ask').click();
  await expect(page.getByTestId('side-question')).toHaveValue('About “Try the blue one”: ');
  await expect(page.getByTestId('side-question')).toBeFocused();
  await page.getByTestId('side-ask').click();
  await expect(page.getByTestId('side-question')).toHaveValue('');
  await page.getByTestId('side-question').fill('And the red one?');
  await openFromOutside(page, '/archived');
  await back(page);
  await expect(page.getByTestId('side-question')).toHaveValue('And the red one?');
  const lost = await holdCall(page, /side-chat$/, 'POST');
  await page.getByTestId('side-ask').click();
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('side-chat')).toBeHidden();
  lost.lose();
  await expect(page.getByText(/^Not asked: /)).toBeVisible();
  await hold();
  await page.getByTestId('message-ask').click();
  await expect(page.getByTestId('side-question')).toHaveValue('About “Try the blue one”: And the red one?');
  await page.getByTestId('sheet-close').click();

  await hold();
  await page.getByTestId('message-fork').click();
  await expect(page.getByRole('heading', { name: `Fork of ${session.thread.title}` })).toBeVisible();
});

test('a session that could not be marked read is tried again without a word', async ({ openAs, served }) => {
  const { thread, route } = sessionOn(served, DONE);
  thread.unread = true;
  served.hub.faults.on('PATCH', { status: 502 });
  const page = await openAs('p-mara', route);
  const isMark = (answer: Response) => answer.request().method() === 'PATCH' && answer.status() === 502;
  await page.waitForResponse(isMark);
  await expect(page.locator('[data-testid^=turn-]').last()).toBeInViewport();
  await expect(page.getByRole('alert')).toHaveCount(0);
  served.hub.faults.clear();
  await expect.poll(() => thread.unread).toBe(false);
});

test('the menu renames, archives with a way back, and leaves a session unread', async ({ openAs, served }) => {
  const { thread, route } = sessionOn(served, DONE);
  const page = await openAs('p-mara', route);
  await expect(page.getByTestId('state-tag')).toBeVisible();
  await page.getByTestId('session-title').click();
  const title = page.getByTestId('rename-title');
  await title.fill('Chart');
  const saved = await holdCall(page, new RegExp(`${DONE}$`), 'PATCH');
  await page.getByTestId('rename-save').click();
  // Another title, typed while the first is being saved.
  await title.fill(' Tide chart ');
  saved.arrive();
  await expect(page.getByTestId('session-title')).toHaveAccessibleName(/^Chart, .*Rename$/);
  await page.getByTestId('rename-save').click();
  await expect(page.getByTestId('session-title')).toHaveAccessibleName(/^Tide chart, .*Rename$/);

  await choose(page, 'archive');
  await page.getByTestId('archive-confirm').click();
  await expect(page.getByText('Archived: unarchive it to go on')).toBeVisible();
  await expect(page.getByTestId('session-sheet')).toBeHidden();
  await page.getByRole('button', { name: 'Undo', exact: true }).click();
  await expect(boxOf(page)).toBeEditable();

  await choose(page, 'unread');
  await expect(page.getByTestId('sessions')).toBeVisible();
  expect(thread.unread).toBe(true);
});

test('a Chief without a device is written to all the same', async ({ openAs, served }) => {
  const session = sessionOn(served, CHIEF_AWAY);
  const page = await openAs('p-mara', session.route);
  await expect(page.getByTestId('chief-top-bar')).toContainText('waiting for a device');
  await send(page, '/btw is the rig free?');
  await expect(page.getByTestId('chief-queued')).toContainText('/btw is the rig free?');
  expect(textsOf(session.got(KIND.message))).toEqual(['/btw is the rig free?']);
  await page.getByTestId('chief-work-tab').click();
  await expect(page).toHaveURL('/chief/calibration/work');
});
