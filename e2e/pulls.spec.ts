// Reading, reviewing and merging pull requests. A merge cannot be undone, so most of this is about what must not happen.
import type { Page } from '@playwright/test';

import type { ServedHub } from './phone';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { expect, test } from './test';
import { holdBack, holdCall } from './hold';

// The page draws only what is near its window.
test.use({ viewport: { width: 390, height: 2400 } });

const READY = 'pull-harbour-web-231';
const onGitHub = (id: string, more = '') => `/pull/${id}?kind=github${more}`;

const pullOf = (served: ServedHub, id: string) =>
  placeOf(served).company.githubPulls.find(({ pull_request }) => pull_request.id === id)!;

/** Somebody pushes a commit that leaves the pull request with one file. */
function push(served: ServedHub, id: string, filename: string) {
  const { hub, company } = placeOf(served);
  const pull = pullOf(served, id);
  pull.head_sha = filename;
  pull.files = [{ filename, additions: 1, deletions: 0, patch: '@@ -0,0 +1 @@\n+new' }];
  hub.announce(company, { type: 'repository.updated', data: { id: pull.repository_id } });
}

async function choose(page: Page, action: string) {
  await page.getByTestId('pull-more').click();
  await page.getByTestId(`action-${action}`).click();
}

/** Both taps arrive before anything is drawn again. */
async function tapTwice(page: Page, testId: string) {
  const key = page.getByTestId(testId);
  await key.hover();
  await key.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
}

test('a pull request on GitHub is read, commented on, closed, reopened, reviewed and merged once', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/about');
  const redrawn = await watchRedraws(page, /^(diff-files|pull-more|comment-input)$/);
  await page.goto(onGitHub(READY));
  const state = page.getByTestId('pull-state');
  const timeline = page.getByTestId('diff-files');
  await expect(state).toHaveText('Ready to merge');
  await expect(page.getByTestId('pull-checks')).toContainText('browser testssuccess');
  await expect(page.getByText('3 files · +6 −3')).toBeVisible();
  await expect(timeline).toContainText('on src/charts/tide-chart.tsx');

  const box = page.getByTestId('comment-input');
  await box.fill('Lovel');
  await expect.poll(redrawn, { intervals: [500] }).toEqual([]);
  await box.press('y');
  await expect(box).toHaveValue('Lovely');
  const parts = await redrawn();
  expect(parts).toContain('comment-input');
  expect(parts.filter((part) => part === 'diff-files' || part === 'pull-more')).toEqual([]);

  served.hub.faults.on('POST /pull-requests', { status: 422 });
  await page.getByTestId('comment-send').click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  served.hub.faults.clear();
  await page.getByTestId('comment-send').click();
  await expect(timeline).toContainText('Lovely');
  await expect(box).toHaveValue('');

  // Somebody who is far down the page sees that the action has failed.
  served.hub.faults.on('POST /pull-requests', { status: 422 });
  await page.setViewportSize({ width: 390, height: 600 });
  await timeline.hover();
  await page.mouse.wheel(0, 5000);
  await expect(state).not.toBeInViewport();
  await choose(page, 'close');
  await expect(page.getByText('Not done on GitHub: The hub has a bad day.')).toBeInViewport();
  served.hub.faults.clear();
  await page.setViewportSize({ width: 390, height: 2400 });

  await choose(page, 'close');
  await expect(state).toHaveText('Closed');
  await expect(page.getByTestId('pull-merge')).toBeHidden();
  await choose(page, 'reopen');
  await expect(state).toHaveText('Ready to merge');
  served.hub.faults.on('POST /pull-requests', { status: 422 });
  await choose(page, 'update');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  served.hub.faults.clear();

  await page.getByTestId('pull-review').click();
  await page.getByTestId('review-comment').click();
  await expect(page.getByTestId('review-send')).toBeDisabled();
  await page.getByTestId('review-approve').click();
  await tapTwice(page, 'review-send');
  await expect(page.getByTestId('pull-facts')).toContainText('2 approvals');

  await page.getByTestId('pull-merge').click();
  await page.getByTestId('method-merge').click();
  await expect(page.getByTestId('merge-title')).toHaveValue(/^Merge pull request #231/);
  await page.getByTestId('merge-title').fill(' ');
  await expect(page.getByTestId('merge-send')).toBeDisabled();
  await page.getByTestId('merge-title').fill('Merge the tides');
  await tapTwice(page, 'merge-send');
  await expect(state).toHaveText('Merged');
  await expect(page.getByRole('alert')).toBeHidden();
  await expect(timeline).toContainText('Mara Lindqvist merged it (merge commit) · Done');
  expect(pullOf(served, READY).actions.map(({ action }) => action)).toEqual([
    'comment',
    'close',
    'reopen',
    'review',
    'merge',
  ]);
});

test('a commit pushed under an open sheet is neither approved nor merged, and a lost answer is made up for', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', onGitHub(READY, '&open=review'));
  const refusal = page.getByText('There is a newer commit. Look at it first.');
  await page.getByTestId('review-text').fill('Fine by me');
  push(served, READY, 'second.ts');
  await expect(page.getByTestId('diff-file-second.ts')).toBeAttached();
  await page.getByTestId('review-send').click();
  await expect(refusal).toBeVisible();
  await page.getByTestId('sheet-close').click();
  await page.getByTestId('pull-review').click();
  await expect(page.getByTestId('review-text')).toHaveValue('Fine by me');
  await expect(refusal).toBeHidden();
  await page.getByTestId('review-send').click();
  await expect(page.getByTestId('diff-files')).toContainText('Fine by me');

  await page.getByTestId('pull-merge').click();
  await page.getByTestId('merge-message').fill('Half written');
  push(served, READY, 'third.ts');
  await expect(page.getByTestId('diff-file-third.ts')).toBeAttached();
  await page.getByTestId('merge-send').click();
  await expect(refusal).toBeVisible();
  await expect(page.getByTestId('merge-message')).toHaveValue('Half written');
  expect(pullOf(served, READY).pull_request.merged).toBe(false);

  await page.getByTestId('sheet-close').click();
  await page.getByTestId('pull-merge').click();
  await expect(page.getByTestId('merge-message')).toHaveValue('Half written');
  await expect(refusal).toBeHidden();
  served.hub.faults.on('POST /pull-requests', { lose: 'answer' });
  await page.getByTestId('merge-send').click();
  await expect(page.getByTestId('pull-state')).toHaveText('Merged');
  await expect(page.getByTestId('merge-sheet')).toBeHidden();
});

test('a merge that fails after its sheet has closed is told, and not begun twice', async ({ openAs, served }) => {
  const page = await openAs('p-mara', onGitHub(READY, '&open=merge'));
  served.hub.faults.on('POST /pull-requests', { status: 422 });
  const late = await holdCall(page, /\/actions$/, 'POST');
  await page.getByTestId('merge-send').click();
  await page.getByTestId('sheet-close').click();
  await expect(page.getByTestId('merge-sheet')).toBeHidden();
  await page.getByTestId('pull-merge').click();
  await expect(page.getByTestId('merge-send')).toBeDisabled();
  late.arrive();
  await expect(page.getByText('Not done on GitHub')).toBeVisible();
  await expect(page.getByTestId('merge-send')).toBeEnabled();
});

test('a draft is made ready, and what cannot be merged says why', async ({ openAs }) => {
  const page = await openAs('p-mara', '/project/harbour/pulls');
  await page.getByTestId('pull-pull-harbour-web-234').click();
  const merge = page.getByTestId('pull-merge');
  await expect(page.getByTestId('pull-state')).toHaveText('Draft');
  await page.getByTestId('pull-ready').click();
  await expect(merge).toBeDisabled();
  await expect(page.getByText('A check has failed.')).toBeVisible();
  await page.getByTestId('pull-review').click();
  await expect(page.getByTestId('review-send')).toHaveText('Send: Comment');

  // A half-written review outlasts the screen.
  await page.getByTestId('review-text').fill('At night the chart');
  await page.getByTestId('sheet-close').click();
  await page.getByTestId('back').last().click();
  // The list is read again, and has another order then.
  await expect(page.getByTestId('pull-pull-harbour-web-234')).not.toContainText('Draft');
  await page.getByTestId('pull-pull-harbour-web-234').click();
  await page.getByTestId('pull-review').click();
  await expect(page.getByTestId('review-text')).toHaveValue('At night the chart');

  await page.goto(onGitHub('pull-harbour-web-226', '&open=merge'));
  await expect(page.getByTestId('pull-facts')).toContainText('Conflicts with its base');
  await expect(merge).toBeDisabled();
  await expect(page.getByTestId('merge-sheet')).toBeHidden();

  await page.goto(onGitHub('pull-relay-17'));
  await expect(page.getByText(/new permissions on GitHub: Pull requests and Contents/)).toBeVisible();
  await expect(page.getByTestId('comment-input')).toBeHidden();
});

test('a pull request that the hub keeps is closed, reopened and merged, whatever becomes of the answers', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/pull/orvane-pull-gauge-42');
  const state = page.getByTestId('pull-state');
  await expect(page.getByRole('heading', { name: 'GAUGE !42' })).toBeVisible();
  await expect(page.getByTestId('diff-file-src/store/ring.c')).toBeVisible();
  await expect(page.getByTestId('comment-pull-comment-2')).toContainText('Scout is on it');

  await choose(page, 'close');
  await expect(state).toHaveText('Closed');
  await choose(page, 'reopen');

  served.hub.faults.on('POST /orvane-pulls', { status: 409 });
  await page.getByTestId('pull-merge').click();
  await page.getByTestId('merge-send').click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(state).toHaveText('Open');

  served.hub.faults.on('POST /orvane-pulls', { lose: 'answer' });
  await page.getByTestId('pull-merge').click();
  await page.getByTestId('merge-send').click();
  await expect(page.getByText(/^Merged\. main on origin is on \w{7}\.$/)).toBeVisible();
  await expect(page.getByRole('alert')).toBeHidden();
  await expect(page.getByTestId('diff-file-src/store/ring.c')).toBeHidden();

  let merges = 0;
  served.hub.faults.follow((call) => void (merges += Number(call.endsWith('/merge'))));
  await page.goto('/pull/orvane-pull-gauge-43?open=merge');
  await expect(page.getByText("Its author's device is offline")).toBeAttached();
  await tapTwice(page, 'merge-send');
  await expect(page.getByText(/^Merged: main is on/).first()).toBeVisible();
  expect(merges).toBe(1);

  await page.goto('/pull/orvane-pull-harbour-11');
  await expect(page.getByText('Its session was deleted, so nothing can push its branch.')).toBeVisible();
  await expect(page.getByTestId('diff-files')).toContainText('fogbank-sailor on GitHub');
});

test('a pull request that the hub keeps is not merged with changes that nobody has seen', async ({
  openAs,
  served,
}) => {
  let merges = 0;
  served.hub.faults.follow((call) => void (merges += Number(call.endsWith('/merge'))));
  const page = await openAs('p-mara', '/pull/orvane-pull-gauge-42');
  const [open, send] = [page.getByTestId('pull-merge'), page.getByTestId('merge-send')];
  await expect(page.getByTestId('diff-file-src/store/ring.c')).toBeVisible();

  await open.click();
  const diff = 'diff --git a/pushed.c b/pushed.c\n@@ -0,0 +1 @@\n+new\n';
  await page.route(/\/changes$/, (route) => route.fulfill({ json: { diff, truncated: false } }));
  await send.click();
  await expect(page.getByText(/^Not merged: it has changed/)).toBeVisible();
  await expect(page.getByTestId('diff-file-pushed.c')).toBeVisible();

  // Called off while the phone is still looking.
  const release = await holdBack(page, 'GET', /gauge-42$/);
  await open.click();
  await send.click();
  await page.getByTestId('merge-cancel').click();
  await expect(page.getByTestId('merge-sheet')).toBeHidden();
  release();
  await expect(open).toBeEnabled();
  expect(merges).toBe(0);

  await open.click();
  await send.click();
  await expect(page.getByTestId('pull-state')).toHaveText('Merged');
});
