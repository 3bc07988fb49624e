// Looking through the repositories of OvGit.
import { placeOf } from './phone';
import { expect, test } from './test';

const ODD_BRANCH = 'fix/50%#1';

test('from the list through the six panes to a file, a commit and a comparison', async ({ openAs, served }) => {
  const { files } = placeOf(served).company.repositories.find(({ id }) => id === 'gauge-firmware')!;
  files['src/a%20b.md'] = '# Per cent';
  files['README.md'] += '\nSee [the drawings](docs) and [the licence](LICENSE).';
  const page = await openAs('p-mara', '/ovgit');
  const tap = (id: string) => page.getByTestId(id).locator('visible=true').last().click();
  const text = (words: string | RegExp) => page.getByText(words).locator('visible=true').first();

  await expect(page.getByTestId('repository-manuals')).toBeVisible();
  await tap('chip-orvane');
  await expect(page.getByTestId('repository-manuals')).toBeHidden();
  await tap('repository-gauge-firmware');
  await expect(page.getByTestId('readme')).toContainText('Measures the level of the sea');
  await expect(page.getByRole('link', { name: 'the licence' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'the drawings' })).toBeHidden();

  await tap('chip-code');
  await tap('entry-src');
  await tap('entry-sensor');
  await expect(page.getByTestId('crumbs')).toHaveText('Top / src / sensor');
  await tap('crumb-src');
  await expect(page.getByTestId('entry-boot.c')).toBeVisible();
  await tap('change-branch');
  await tap(`pick-${ODD_BRANCH}`);
  await expect(page.getByTestId('crumbs')).toHaveText('Top');
  await tap('entry-src');
  await tap('entry-a%20b.md');
  await expect(text(`${ODD_BRANCH} · src/a%20b.md`)).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Per cent' })).toBeVisible();
  await tap('back');

  await tap('chip-branches');
  await expect(page.getByTestId('branch-salt-water')).toContainText('3 ahead, 1 behind');
  await tap('chip-activity');
  await expect(text(`Jonas Okafor force-pushed to ${ODD_BRANCH} from bench-server`)).toBeVisible();
  await tap('chip-releases');
  await expect(text(/· Through the night without power$/)).toBeVisible();
  await tap('chip-commits');
  await text('Trim the clock by temperature').click();
  await expect(page.getByTestId('commit-message')).toContainText('Seen on the test bench');
  await expect(text(/^2 files/)).toBeVisible();
  await tap('back');

  await tap('compare-branches');
  await expect(page.getByTestId('compare-summary')).toContainText(
    'salt-water is 3 ahead and 1 behind main. The changes are cut short',
  );
  for (const [branch, words] of [
    [ODD_BRANCH, `${ODD_BRANCH} is 1 ahead and 0 behind main.`],
    ['main', 'The same branch'],
    ['release/4.1', 'Nothing to compare'],
  ] as const) {
    await tap('compare-head');
    await tap(`pick-${branch}`);
    await expect(text(words)).toBeVisible();
  }

  served.hub.faults.on('GET /repositories/gauge-firmware/compare', { status: 500 });
  await tap('compare-base');
  await tap('pick-salt-water');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(page.getByLabel('Loading')).toBeHidden();
});

test('what has nothing to show says so, and a copy shows as soon as it is ready', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/ovgit/calbench');
  const loading = page.getByLabel('Loading');
  await expect(page.getByRole('heading', { name: 'calbench' })).toBeVisible();
  await expect(loading).toBeVisible();
  await expect(page.getByTestId('compare-branches')).toBeHidden();
  const { hub, company } = placeOf(served);
  Object.assign(
    company.repositories.find(({ id }) => id === 'calbench')!,
    { copy_state: 'ready', files: { 'README.txt': '# As it is' } },
  );
  // Repeated until the live socket is open and hears of it.
  await expect(async () => {
    hub.announce(company, { type: 'repository.updated', data: { id: 'calbench' } });
    await expect(page.getByTestId('readme')).toHaveText('# As it is', { timeout: 2000 });
  }).toPass();

  const file = '/ovgit/file?id=gauge-firmware&ref=main&path=';
  for (const [address, words] of [
    ['/ovgit/tide-tables', 'No README'],
    ['/ovgit/relay', 'Could not be copied'],
    [`${file}docs/wiring.png`, 'Not a text file'],
    [`${file}data/readings.csv`, 'Too large to show here'],
    [`${file}gone.c`, 'There is no such file.'],
  ] as const) {
    await page.goto(address);
    await expect(page.getByText(words, { exact: true })).toBeVisible();
    await expect(loading).toBeHidden();
  }
  await page.goto(`${file}test/empty.c`);
  await expect(page.getByTestId('code-lines')).toBeAttached();

  served.hub.faults.on('GET /ovgit/repositories', { status: 409 });
  await page.goto('/ovgit');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(page.getByTestId('chip-orvane')).toBeVisible();
});

test('a file with 20,000 new lines can be read everywhere, and draws only what is in sight', async ({ openAs }) => {
  const page = await openAs('p-mara');
  const lines = Array.from({ length: 20_000 }, (_, at) => `+line ${at + 1}\n`).join('');
  const patch = `diff --git a/lock b/lock\n@@ -0,0 +1,20000 @@\n${lines}diff --git a/next b/next\n@@ -0,0 +1 @@\n+the end\n`;
  await page.route(/\/commits\//, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), patch } });
  });
  await page.goto('/ovgit/commit?id=gauge-firmware&sha=main');
  await page.getByTestId('diff-all-lock').click();
  const list = page.getByTestId('diff-files');
  const drawn = page.getByText(/^line \d+$/);
  for (const [share, words] of [
    [0.5, /^line 10\d\d\d$/],
    [1, 'the end'],
    [0.1, /^line 2\d\d\d$/],
  ] as const) {
    await list.evaluate((box, to) => (box.scrollTop = box.scrollHeight * to), share);
    await expect(page.getByText(words).first()).toBeInViewport();
    expect(await drawn.count()).toBeLessThan(400);
  }
});
