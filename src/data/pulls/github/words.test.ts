/*
 * Checks the words and looks of a pull request and its sorting into tabs. The cases start from
 * `testPull`, an open pull request with nothing special, and override only the fields that matter.
 */
import type { CompanyPull, GitHubPull } from './records';
import { inTab, PULL_TABS } from './tabs';
import { defaultTab, parsePullsSearch } from './web-page/tabs';
import { testPull } from './test-pull';
import { checksText, chipLook, conflicts, lookOf, reviewsText } from './words';

const checks = (failed: number, pending = 0, passed = 0, failing: string[] = []) => ({
  failed,
  pending,
  passed,
  failing,
});
const reviews = (approvals: number, ...changes_requested: string[]) => ({ approvals, changes_requested });

// Failed checks outrank running ones, and those outrank passed ones: 2 failed, 1 pending and 4
// passed give '2 checks failed'. A single name in `failing` is shown even where `failed` is 3.
test.each([
  [checks(3, 0, 0, ['lint']), 'lint failed'],
  [checks(1), '1 check failed'],
  [checks(2, 1, 4, ['lint', 'test']), '2 checks failed'],
  [checks(0, 1, 5), '1 check running'],
  [checks(0, 2), '2 checks running'],
  [checks(0, 0, 1), 'Checks passed'],
  [checks(0), 'No checks'],
])('the checks %j: %s', (given, text) => expect(checksText(given)).toBe(text));

// One request for changes outweighs the approvals, here 3 of them.
test.each([
  [reviews(3, 'ada', 'ben'), 'Changes asked by ada, ben'],
  [reviews(1), 'Approved'],
  [reviews(2), '2 approvals'],
  [reviews(0), 'No review yet'],
])('the reviews %j: %s', (given, text) => expect(reviewsText(given)).toBe(text));

// Several rows carry weaker signs as well, to fix which one the chip shows: a failed check wins
// over a conflict, a conflict over requested changes, and those over a running check. A draft
// keeps the look 'draft' while its chip says 'pending'.
test.each<[Partial<GitHubPull>, Partial<CompanyPull>, look: string, chip: string]>([
  [{ state: 'closed', merged: true }, { checks: checks(1) }, 'merged', 'merged'],
  [{ state: 'closed', draft: true }, { mergeable_state: 'dirty' }, 'closed', 'closed'],
  [{ draft: true }, { checks: checks(0, 1) }, 'draft', 'pending'],
  [{}, { checks: checks(1), mergeable_state: 'dirty' }, 'open', 'failing'],
  [{}, { checks: checks(0, 0, 1), mergeable_state: 'dirty', reviews: reviews(0, 'ada') }, 'open', 'conflict'],
  [{}, { checks: checks(0, 1), reviews: reviews(2, 'ada'), ready: true }, 'open', 'changes'],
  [{}, { checks: checks(0, 1), ready: true }, 'open', 'pending'],
  [{}, { ready: true }, 'open', 'ready'],
  [{}, {}, 'open', 'open'],
])('a pull request with %j and %j is %s, its chip %s', (pull, row, look, chip) => {
  const given = testPull(pull, row);
  expect(lookOf(given.pull_request)).toBe(look);
  expect(chipLook(given)).toBe(chip);
});

test('each tab holds what it is named after, and only open ones', () => {
  // Meets the condition of each tab at once, so that the closed pull request below is kept out by
  // its state alone.
  const fields = { needs_my_review: true, mine: true, ready: true, checks: checks(1) };
  const tabsOf = (row: CompanyPull) => PULL_TABS.filter((tab) => inTab(row, tab));
  expect(tabsOf(testPull({}, fields))).toEqual(PULL_TABS);
  expect(tabsOf(testPull({}, { mine: true }))).toEqual(['mine', 'open']);
  const closed = testPull({ state: 'closed' }, { ...fields, mergeable_state: 'dirty' });
  expect(tabsOf(closed)).toEqual([]);
  expect(conflicts(closed)).toBe(false);
});

test('the first tab is the most pressing one', () => {
  const mine = testPull({}, { mine: true });
  // The failing row comes second and still wins: the order of the tabs decides, not that of the
  // rows.
  expect(defaultTab([mine, testPull({}, { checks: checks(1) })])).toBe('failing');
  expect(defaultTab([testPull()])).toBe('open');
  expect([{ tab: 'mine' }, { tab: 'toString' }, {}].map(parsePullsSearch)).toEqual([{ tab: 'mine' }, {}, {}]);
});
