// Large pull requests and large reports, at a sixth of the processor.
import type { Browser } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage } from '../e2e/phone';
import { inBrowser, scrolling, slowDown } from './browser';

const PULL = 'pull-harbour-web-231';
const OPENINGS = 3;
const PEOPLE = 200;

/** From the tap on its row to the first frame with its files, in milliseconds. */
async function opening(browser: Browser, served: ServedHub, files: number): Promise<number> {
  const pull = placeOf(served).company.githubPulls.find(({ pull_request }) => pull_request.id === PULL)!;
  const [file] = pull.files;
  // This changes the hub's own record, which stays changed for the next opening. The next one
  // again copies its first file and builds the list anew, so its length is what was asked for.
  pull.files = Array.from({ length: files }, (_, at) => ({ ...file!, filename: `src/charts/chart-${at}.tsx` }));
  const page = await signedInPage(browser, served);
  await page.goto('/project/harbour/pulls', { waitUntil: 'networkidle' });
  // The slow processor begins after the list has loaded, so that only the tap and what follows it
  // are measured that way.
  await slowDown(page);
  const took = await page.getByText(pull.pull_request.title).evaluate(async (row: HTMLElement) => {
    const start = performance.now();
    row.click();
    // Looks once a frame for the first file. A frame's callback runs before that frame is painted,
    // so one more frame is awaited before the clock is read.
    while (!document.querySelector('[data-testid^="diff-file-src"]')) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    return performance.now() - start;
  });
  await page.context().close();
  return took;
}

async function pulls(browser: Browser, served: ServedHub) {
  async function quickest(files: number) {
    const times = [];
    for (let count = 0; count < OPENINGS; count++) times.push(await opening(browser, served, files));
    return Math.min(...times);
  }
  // The two run in turn, never side by side, because both rewrite the files of the same pull
  // request.
  const [small, large] = [await quickest(10), await quickest(300)];
  return {
    'a pull request of 10 files': { opens: `${Math.round(small)} ms` },
    'one of 300 files': { opens: `${Math.round(large)} ms`, 'times as long': (large / small).toFixed(2) },
  };
}

async function report(browser: Browser, served: ServedHub) {
  const { members } = placeOf(served).company;
  const model = members.find(({ role }) => role === 'member')!;
  // Counting starts at the people who are already there: with 12 of them, colleague-12 to
  // colleague-199 are added, and with 200 or more none.
  for (let at = members.filter(({ kind }) => kind === 'person').length; at < PEOPLE; at++) {
    members.push({ ...model, id: `colleague-${at}`, name: `Colleague ${at}`, personId: undefined });
  }
  const page = await signedInPage(browser, served);
  await page.goto('/reports');
  await page.getByTestId('chip-30d').click();
  // Counted from zero, this is the thirtieth bar, so scrolling waits until the report has that
  // many.
  await page.getByTestId('report-bar').nth(29).waitFor();
  return { [`scrolling a report of ${PEOPLE} people`]: await scrolling(page, page.getByTestId('report')) };
}

async function run() {
  await inBrowser(pulls);
  await inBrowser(report);
}

export default { name: 'Pull requests and reports in a browser', run };
