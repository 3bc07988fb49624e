// One working day through the whole app, by taps alone, with a hub that restarts and a network that goes away.
import type { Page } from '@playwright/test';

import { KIND } from '@/core/session/log/log-event';

import { copyOf } from '../local-hub/areas/working-copies';
import { userId } from '../local-hub/sample/people';
import { placeOf } from './phone';
import { sessionOn } from './session-page';
import { signIn } from './sign-in';
import { backToTabs, shown, tap } from './taps';
import { expect, test } from './test';

const SESSION = 't-tidewater-1';
const REPO = 'harbour-web';
const PULL = 'Ring when the water rises fast';
const ISSUE = 'Cork hears of high water too late';
const DEADLINE = 'Prompt alarms for Cork';

/** The live socket tries again later and later, up to half a minute. */
const CAUGHT_UP = { timeout: 40_000 };

const isDone = (page: Page) => expect(shown(page, 'state-tag')).toHaveText('Done', CAUGHT_UP);

test('a working day loses nothing and does nothing twice', async ({ page, context, openAs, served }) => {
  const { hub, company } = placeOf(served);
  hub.agent.pace = 10;
  const { commits } = copyOf(company, SESSION, REPO).state;
  const session = sessionOn(served, SESSION);
  const { orvanePulls, messages, issues, threads, events } = company;
  const morning = new Set<unknown>([commits, orvanePulls, messages, issues, threads, events].flat());
  const today = <Entry>(list: Entry[]) => list.filter((entry) => !morning.has(entry));
  const crashes: string[] = [];
  page.on('pageerror', ({ message }) => crashes.push(message));

  await test.step('sign in, and answer the session that waits', async () => {
    await page.goto('/');
    await signIn(page, 'mara');
    await tap(page, `session-${SESSION}`, 'ask-option-0-1', 'ask-option-1-0');
    await tap(page, 'ask-send');
    await expect(shown(page, 'conversation')).toContainText('Thanks, that settles it.');
  });

  await test.step('the hub restarts while the agent works', async () => {
    await served.restart(() => {});
    await isDone(page);
    await expect(shown(page, `turn-${session.thread.last_seq}`)).toContainText('1 file changed', CAUGHT_UP);
    await expect(page.getByText('Thanks, that settles it.')).toHaveCount(1);
  });

  await test.step('look into the changes, commit, open a pull request and merge it', async () => {
    await tap(page, 'changes-key');
    await tap(page, 'changed-CHANGES.md');
    await expect(shown(page, 'diff-lines')).toContainText('# Changes');
    await tap(page, 'back', 'changes-commit');
    await expect(shown(page, 'commit-message')).toHaveValue(/CHANGES\.md/);
    await shown(page, 'commit-message').fill(PULL);
    await tap(page, 'commit-send');
    await expect(shown(page, 'changes-commit')).toBeHidden();
    await tap(page, 'segment-info');
    await tap(page, 'git-pull');
    await shown(page, 'pull-title').fill(PULL);
    await tap(page, 'pull-open');
    await tap(page, 'pull-merge', 'merge-send');
    await expect(shown(page, 'pull-state')).toHaveText('Merged');
    await tap(page, 'back');
    await expect(shown(page, 'git-pull')).toBeVisible();
    await expect(shown(page, 'info')).not.toContainText('Not pushed');
    await backToTabs(page, 2);
  });

  const jonas = await openAs('p-jonas');
  const pull = today(company.orvanePulls)[0]!;
  const words = `Merged at last: #HARB!${pull.number}`;

  await test.step('tell a colleague, while the network comes and goes', async () => {
    await tap(jonas, 'tab-chat', 'channel-c-jonas');
    await tap(page, 'tab-chat', 'channel-c-jonas');
    const box = shown(page, 'chat-composer-input');
    await box.pressSequentially('Merged at last: #rises');
    await tap(page, `ref-pull-${pull.id}`);

    await context.setOffline(true);
    hub.dropSockets();
    const lost = page.waitForEvent(
      'requestfailed',
      (one) => one.method() === 'POST' && one.url().endsWith('/messages'),
    );
    await tap(page, 'chat-composer-send');
    await lost;
    await expect(box).toHaveValue(`${words} `);
    await shown(jonas, 'chat-composer-input').fill('How far is the alarm?');
    await tap(jonas, 'chat-composer-send');
    await expect.poll(() => today(company.messages)).toHaveLength(1);

    await context.setOffline(false);
    await expect(shown(page, 'conversation')).toContainText('How far is the alarm?', CAUGHT_UP);
    await tap(page, 'chat-composer-send');
    await expect(shown(page, `card-pull-${pull.id}`)).toBeVisible();
    await expect(box).toHaveValue('');
    await backToTabs(page, 1);
  });

  await test.step('he opens the reference on his phone', async () => {
    await expect(shown(jonas, `card-pull-${pull.id}`)).toContainText(PULL, CAUGHT_UP);
    await tap(jonas, `card-pull-${pull.id}`);
    await expect(shown(jonas, 'pull-state')).toHaveText('Merged');
    await tap(jonas, 'back');
    await expect(shown(jonas, 'conversation-title')).toContainText('Mara');
  });

  await test.step('turn a mail into an issue', async () => {
    await tap(page, 'tab-mail');
    await tap(page, 'mail-thread-mail-1', 'mail-more', 'action-issue', 'mail-issue-project-HARB');
    await shown(page, 'mail-issue-title').fill(ISSUE);
    await tap(page, 'mail-issue-make');
    await expect(shown(page, 'mail-issue')).toBeHidden();
    await backToTabs(page, 1);
  });

  const issue = today(company.issues)[0]!;

  await test.step('start a session from that issue', async () => {
    // The toast leads there as well, but it is soon gone.
    await tap(page, 'tab-you', 'open-work', 'project-harbour');
    await shown(page, 'issue-search').fill(ISSUE);
    await tap(page, `issue-${issue.id}`);
    await tap(page, 'issue-start-session');
    await expect(shown(page, 'new-session-input')).toHaveValue(new RegExp(ISSUE));
    await tap(page, 'new-session-send');
    await isDone(page);
    await tap(page, 'back');
    await expect(shown(page, /^issue-session-/)).toHaveCount(1);
    await backToTabs(page, 3);
  });

  await test.step('put a deadline into the calendar', async () => {
    await tap(page, 'tab-calendar', 'calendar-forward', 'calendar-new-deadline');
    await shown(page, 'event-title').fill(DEADLINE);
    await tap(page, 'event-save');
    await expect(shown(page, `calendar-item-${DEADLINE}`)).toBeVisible();
  });

  const answers = session.got(KIND.answer);
  expect(answers).toHaveLength(1);
  expect(JSON.stringify(answers)).toMatch(/Change too.*Unit tests/);
  expect(session.got(KIND.turnDone)).toHaveLength(1);
  expect(today(commits)).toMatchObject([{ summary: PULL }]);
  expect(today(company.orvanePulls)).toMatchObject([{ title: PULL, thread_id: SESSION, state: 'merged' }]);
  expect(today(company.messages)).toMatchObject([
    { author_id: userId('jonas'), body: 'How far is the alarm?' },
    { author_id: userId('mara'), body: words, refs: [{ kind: 'pull', id: pull.id }] },
  ]);
  expect(today(company.issues)).toMatchObject([{ title: ISSUE, project_id: 'harbour' }]);
  expect(today(company.threads)).toMatchObject([{ issue_id: issue.id, state: 'idle' }]);
  expect(today(company.events)).toMatchObject([{ title: DEADLINE, kind: 'deadline' }]);
  expect(crashes).toEqual([]);
});
