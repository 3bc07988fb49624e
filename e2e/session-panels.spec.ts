// Looking into a session: its changes, its files and its graph, and the way from a commit to a pull request.
import { copyOf } from '../local-hub/areas/working-copies';
import { change } from '../local-hub/session-log';
import { holdBack, holdCall } from './hold';
import { placeOf, threadOf } from './phone';
import { back, openFromOutside, shown, words } from './taps';
import { expect, test } from './test';

/** One repository, in which people changed files by hand as well. */
const GAUGE = 't-tidewater-14';
/** Two repositories. */
const HARBOUR = 't-tidewater-18';

test('changes are read file by file, for each source', async ({ openAs, served }) => {
  const { state } = copyOf(placeOf(served).company, GAUGE);
  state.commits[0]!.summary = 'Escape %22 in names';
  const page = await openAs('p-mara', `/session/${GAUGE}/changes`);
  const files = shown(page, /^changed-/);
  await expect(files).toHaveCount(6);
  await shown(page, 'hide-tests').click();
  await expect(words(page, '1 test file hidden')).toBeVisible();
  await expect(shown(page, 'changes-commit')).toHaveText('Commit 5 files');

  // The steps go through hidden files too.
  await shown(page, 'changed-src/power.c').click();
  await expect(words(page, '2 of 6')).toBeVisible();
  await shown(page, 'diff-next').click();
  await expect(shown(page, 'diff-lines')).toContainText('power_set_low();');
  await shown(page, 'diff-next').click();
  await expect(words(page, 'Deleted')).toBeVisible();
  await expect(shown(page, 'diff-whole-file')).toHaveCount(0);
  await shown(page, 'diff-next').click();
  await shown(page, 'diff-next').click();
  await expect(shown(page, 'diff-lines')).toHaveText('A binary file: no lines to show.');
  await expect(shown(page, 'diff-next')).toBeDisabled();
  await shown(page, 'back').click();

  async function pick(source: string | RegExp, label: string | RegExp) {
    await shown(page, 'diff-source').click();
    await page.getByTestId(source).click();
    await expect(shown(page, 'diff-source')).toHaveText(label);
  }
  await pick('source-turn-8', 'Turn 8');
  await expect(words(page, 'Turn 8 changed nothing here.')).toBeVisible();
  await pick('source-turn', 'Last turn');
  await expect(files).toHaveText([/power\.c/]);
  await expect(shown(page, 'changes-commit')).toHaveCount(0);
  await pick(/^source-commit-/, /Escape %22 in names$/);
  await expect(shown(page, 'changed-src/store/ring.c')).toBeVisible();
  await expect(shown(page, 'changed-src/power.c')).toHaveCount(0);

  state.loose.push(
    ...Array.from({ length: 40 }, (_, n) => ({ path: `a/${n}`, content: 'a', status: 'added' as const })),
  );
  await pick('source-branch', 'This branch');
  await expect(words(page, 'Against main, uncommitted work included')).toBeVisible();
  await shown(page, 'changed-src/store/ring.c').click();
  await expect(words(page, 'This diff was too long and was cut.')).toBeVisible();
});

test('work is committed, pushed and offered for review, and the panels follow', async ({ openAs, served }) => {
  const { faults } = served.hub;
  const { state } = copyOf(placeOf(served).company, HARBOUR, 'harbour-api');
  state.pushed = 0;
  const page = await openAs('p-mara', `/session/${HARBOUR}/changes`);
  const sheet = page.getByTestId('commit-sheet');
  const message = page.getByTestId('commit-message');

  // A commit that fails keeps its message. A refused push is told as advice.
  await shown(page, 'changes-commit').click();
  await page.getByTestId('action-harbour-api').click();
  await expect(message).toHaveValue('Change mute.go');
  await message.fill('  Mute an alarm for an hour ');
  await openFromOutside(page, '/usage');
  await expect(message).toHaveCount(0);
  await back(page);
  await expect(message).toHaveValue('  Mute an alarm for an hour ');
  faults.on(`POST /threads/${HARBOUR}/commit`, { status: 500 });
  await page.getByTestId('commit-and-push').click();
  await expect(sheet.getByRole('alert')).toContainText('The hub has a bad day.');
  faults.clear();
  await page.getByTestId('commit-and-push').dblclick();
  await expect(sheet.getByRole('alert')).toContainText('Sync first, then push.');
  await expect(sheet).toContainText('Nothing to commit.');
  expect(state.commits.slice(1)).toMatchObject([{ summary: 'Mute an alarm for an hour' }]);
  await page.getByTestId('sheet-close').click();
  await expect(words(page, 'Nothing uncommitted.')).toBeVisible();

  // A draft that comes late leaves alone what was typed.
  const letDraftGo = await holdBack(page, 'POST', '**/commit-message*');
  await shown(page, 'changes-commit').click();
  await message.fill('Keep the chart still');
  letDraftGo();
  await expect(sheet).toContainText('Drafted by');
  await expect(message).toHaveValue('Keep the chart still');
  await page.getByTestId('commit-send').click();
  await expect(words(page, /^Committed \w{7} on orvane\//)).toBeVisible();
  await expect(shown(page, 'changes-commit')).toHaveCount(0);
  await shown(page, 'changes-pull').click();
  await page.getByTestId('action-harbour-api').click();
  await expect(page.getByTestId('pull-sheet')).toContainText('harbour-api');
  await page.getByTestId('sheet-close').click();

  await shown(page, 'segment-info').click();
  // The hub counts more turns than the end of the log holds, which is all that the phone has read.
  await expect(shown(page, 'stat-turns')).toHaveText(/^1\d\dTurns$/);
  const next = shown(page, 'git-primary');
  await expect(next).toHaveText('Push branch');
  await shown(page, 'chip-harbour-api').click();
  await expect(next).toHaveText('Push 2 commits');
  // With room below it: a failure that is out of sight comes as a toast too, in the place of the one that the sync shows.
  // While a click waits until the new step takes taps, it scrolls by itself. So the wait comes first.
  await next.click({ trial: true });
  await next.evaluate((key) => key.scrollIntoView({ block: 'center' }));
  await next.click();
  await expect(page.getByRole('alert').filter({ hasText: 'Sync first' })).toBeVisible();
  await shown(page, 'git-sync').click();
  await expect(words(page, '2 commits came in from origin, and yours went out.')).toBeVisible();
  await expect(words(page, 'Sync first')).toHaveCount(0);

  // A pull request on GitHub opens in a browser, and the hub keeps no trace of it.
  await expect(next).toHaveText('Open pull request');
  await next.click();
  await page.context().route('https://github.example/**', (route) => route.fulfill({ body: '' }));
  const browser = page.context().waitForEvent('page');
  await page.getByTestId('pull-github').click();
  await expect(await browser).toHaveURL(/github\.example\/tidewater\/harbour-api\/pull\/\d+$/);
  await expect(page.getByTestId('pull-sheet')).toHaveCount(0);

  await next.click();
  await page.getByTestId('pull-title').fill('Mute alarms');
  await page.getByTestId('pull-base').fill(' release ');
  await page.getByTestId('pull-open').click();
  await expect(page).toHaveURL(/\/pull\//);
  await page.goBack();
  await expect(shown(page, 'git-pull-open')).toContainText(/Mute alarms.* → release/);
  await expect(next).toHaveCount(0);
  await shown(page, 'segment-changes').click();
  await expect(shown(page, 'changes-pull')).toBeVisible();
});

test('a push that was asked for follows its commit, though the sheet has been closed', async ({ openAs, served }) => {
  const { state } = copyOf(placeOf(served).company, GAUGE);
  const page = await openAs('p-mara', `/session/${GAUGE}/changes`);
  await shown(page, 'changes-commit').click();
  await page.getByTestId('commit-message').fill('Keep the last samples');
  const commit = await holdCall(page, /commit$/, 'POST');
  await page.getByTestId('commit-and-push').click();
  await page.getByTestId('sheet-close').click();
  await expect(page.getByTestId('commit-sheet')).toBeHidden();
  commit.arrive();
  await expect(words(page, /^Committed \w{7} and pushed/)).toBeVisible();
  expect(state.pushed).toBe(state.commits.length);

  // Somebody may have been reading one of the files.
  await page.goto(`/session/${GAUGE}/changes?file=src/power.c&repo=gauge-firmware`);
  await expect(words(page, 'No lines of this file are in this diff.')).toBeVisible();
});

test('files are found by name and by text, and opened whatever they are', async ({ openAs, served }) => {
  // Without named repositories the session works in its folder.
  threadOf(served, GAUGE).repos = [];
  const minified = { path: 'docs/chart.js', content: `${'a;'.repeat(300_000)}the end`, status: 'untracked' as const };
  copyOf(placeOf(served).company, GAUGE).state.loose.push(minified);
  const page = await openAs('p-mara', `/session/${GAUGE}/graph`);
  const back = () => shown(page, 'back').click();

  await shown(page, 'segment-files').click();
  await shown(page, 'tree-docs').click();
  await shown(page, 'tree-docs/a%20b größe.md').click();
  await expect(shown(page, 'code-lines')).toContainText('The housing is 20 cm wide');
  await back();
  await shown(page, 'tree-docs/quay.png').click();
  await expect(shown(page, 'file-picture').locator('img')).toHaveJSProperty('naturalWidth', 320);
  await back();

  // A held row opens its menu and not its file. A large file waits, and its one endless line can be read to its end.
  await shown(page, 'tree-docs/chart.js').click({ delay: 700 });
  await expect(page.getByTestId('action-copy-path')).toBeVisible();
  await page.getByTestId('action-open').click();
  await expect(words(page, 'Large files can make the phone slow.')).toBeVisible();
  await shown(page, 'file-show-large').click();
  const code = shown(page, 'code-lines');
  await code.locator('[tabindex="0"]').evaluate((lines) => (lines.scrollTop = lines.scrollHeight));
  await expect(code.getByText('the end')).toBeInViewport();
  await back();

  const search = shown(page, 'files-search');
  await search.fill('prb');
  await shown(page, 'found-tools/probe.bin').click();
  await expect(words(page, 'A binary file: nothing to read here.')).toBeVisible();
  const download = page.waitForResponse(/files\/raw\?path=tools%2Fprobe\.bin&download=1$/);
  await shown(page, 'file-open').click();
  expect((await download).status()).toBe(200);
  await back();

  await search.fill('3000,');
  await expect(words(page, 'No file matches “3000,”')).toBeVisible();
  await shown(page, 'segment-text').click();
  await shown(page, 'match-docs/readings.csv:302').click();
  await expect(shown(page, 'code-lines').getByText(/^3000,/)).toBeInViewport();
  await expect(shown(page, 'code-lines')).not.toContainText('level_mm');
});

test('the graph leads along imports to a file', async ({ openAs }) => {
  const page = await openAs('p-mara', `/session/${GAUGE}/graph`);
  await shown(page, 'graph-kind-read').click();
  await expect(shown(page, 'graph-file-src/bus/bus.h')).toHaveCount(0);
  await shown(page, 'graph-file-src/power.c').click();
  await page.getByTestId('graph-import-src/bus/bus.h').click();
  await expect(page.getByTestId('graph-importer-src/power.c')).toBeVisible();
  await page.getByTestId('graph-open-file').click();
  await expect(shown(page, 'code-lines')).toBeVisible();
  await expect(page.getByTestId('graph-file-sheet')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'bus.h' })).toBeVisible();
});

test('a failed read and an offline device say so, and never that there is nothing', async ({ openAs, served }) => {
  const { faults } = served.hub;
  faults.on(`GET /threads/${GAUGE}`, { status: 409 });
  const page = await openAs('p-mara', `/session/${GAUGE}/changes`);
  const failure = page.getByRole('alert').filter({ hasText: 'The hub has a bad day.' });
  for (const panel of ['changes', 'files', 'graph', 'info']) {
    await shown(page, `segment-${panel}`).click();
    await expect(page).toHaveURL(new RegExp(panel));
    await expect(failure).toBeVisible();
    await expect(words(page, 'Nothing')).toHaveCount(0);
  }

  // Neither the changes nor a drafted message can be read, so the session's title stands in for the message.
  faults.follow((call) => (/diff|commit-message/.test(call) ? { status: 409 } : undefined));
  await page.goto(`/session/${GAUGE}/info?sheet=commit`);
  const sheet = page.getByTestId('commit-sheet');
  await expect(sheet.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(sheet).not.toContainText('Nothing to commit');
  await expect(page.getByTestId('commit-message')).toHaveValue(threadOf(served, GAUGE).title);
  await page.getByTestId('sheet-close').click();

  faults.clear();
  await shown(page, 'segment-files').click();
  await expect(shown(page, 'tree-docs')).toBeVisible();
  change(placeOf(served), threadOf(served, GAUGE), { state: 'offline' });
  await expect(words(page, "The session's device is offline.")).toBeVisible();
  await expect(shown(page, 'file-tree')).toHaveCount(0);
});
