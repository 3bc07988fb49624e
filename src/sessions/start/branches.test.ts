/*
 * Checks the rules for branch names, the lists of branches that the sheets offer, and the short
 * texts about checkouts and bases. Everything runs on plain records made here, without a device or
 * a screen.
 */
import { branchNameProblem, canCreateBranch } from './branch-names';
import { baseChoices, continueChoices } from './branch-options';
import type { RailRepo } from './rail-repos';
import { checkoutText, railBaseText, worktreeBaseText } from './rail-repos';

// These sit right beside the rules: 200 characters is the longest name, blanks at the ends are
// trimmed, and "head" passes because the rule for HEAD looks at the case.
test.each(['', ' orvane/fix-login ', 'a@b', 'head', 'größe', 'x'.repeat(200)])('git accepts "%s"', (name) => {
  expect(branchNameProblem(name)).toBeNull();
});

// "HEADS" is refused because the rule matches the beginning of the name, and "ORIG_HEAD" because
// of its ending.
test.each([
  ...['x'.repeat(201), '@', 'a b', 'a~', 'a^', 'a:', 'a?', 'a*', 'a[', 'a\\b', 'a..b', 'a//b', 'a@{', 'a/.b'],
  ...['/a', '-a', '.a', 'a/', 'a.', 'a.lock', 'HEADS', 'ORIG_HEAD', 'refs/a'],
])('git refuses "%s"', (name) => {
  expect(branchNameProblem(name)).toMatch('Not a branch name');
});

// Names are compared in lower case with a slash added. "fix/" begins "fix/login/", so it clashes,
// but "fix/log/" does not, and so that name is free.
test.each([
  ['MAIN', false],
  ['fix', false],
  ['main/old', false],
  ['a b', false],
  [' ', false],
  ['fix/log', true],
  ['mainly', true],
])('"%s" beside main and fix/login: %s', (name, free) => {
  expect(canCreateBranch(name, ['main', 'fix/login'])).toBe(free);
});

/**
 * The facts are spread last, so a test can replace any default.
 */
const repo = (name: string, facts: Partial<RailRepo> = {}): RailRepo => ({
  repository_id: name,
  name,
  found: true,
  local: [],
  remote: [],
  default: 'main',
  ...facts,
});

// "next" is in neither list and is put in front. "main" is both local and remote, and appears
// once, as local.
test('a base can be any branch, and the repository’s own is always there', () => {
  expect(baseChoices(repo('api', { base: 'next', local: ['main'], remote: ['old', 'main'] }))).toEqual([
    { name: 'next', hint: 'default' },
    { name: 'main' },
    { name: 'old', hint: 'origin' },
  ]);
});

// "constructor" is here because a lookup in a plain object would find the inherited member and
// take the branch for checked out.
test('a branch that is checked out cannot be continued, and says where it is', () => {
  const facts = {
    current: 'main',
    local: ['main', 'a', 'b', 'constructor'],
    remote: ['c'],
    worktrees: { a: '/w/1', b: '/home/w/2/' },
  };
  // Two sessions share a folder, and the first must give the title. No session has the folder of
  // "b", so its last two parts are shown.
  const sessions = ['First', 'Second'].map((title) => ({
    title,
    repos: [{ name: 'api', path: '/w/1', branch: 'a', base: '' }],
  }));
  expect(continueChoices(repo('api', facts), sessions)).toEqual([
    { name: 'main', unavailable: 'checked out here' },
    { name: 'a', unavailable: 'checked out in First' },
    { name: 'b', unavailable: 'checked out in w/2' },
    { name: 'constructor' },
    { name: 'c', hint: 'origin' },
  ]);
});

// A detached checkout reads HEAD and is left out. If no branch is left, there is no text.
test.each([
  [['HEAD'], undefined],
  [['main'], 'on main'],
  [['main', 'main'], '2 repos on main'],
  [['main', 'next'], 'r0 on main · r1 on next'],
  [['main', 'HEAD'], 'r0 on main'],
])('checkouts on %j read "%s"', (branches, text) => {
  expect(checkoutText(branches.map((current, at) => repo(`r${at}`, { current })))).toBe(text);
});

// One unknown base among several takes away the whole text, so no partial list is shown.
test.each([
  [['main'], 'From main', 'from main'],
  [['main', 'main'], '2 repos · from main', 'from main'],
  [['main', 'next'], '2 repos · from main, next', 'each from its base branch'],
  [['main', ''], undefined, undefined],
  [[], undefined, undefined],
])('the bases %j read "%s" and "%s"', (bases, onChip, inSheet) => {
  const rail = bases.map((base, at) => repo(`r${at}`, { default: base }));
  const records = bases.map((base, at) => ({ id: `r${at}`, name: '', base_branch: '', default_branch: base }));
  expect([railBaseText(rail, new Map()), worktreeBaseText(records, '')]).toEqual([onChip, inSheet]);
});
