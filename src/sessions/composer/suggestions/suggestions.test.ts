/*
 * Checks the pure half of the suggestions: ranks, grouping, order, duplicates and the inserted
 * text. Small builders make entries that differ from a default in the fields a case names, and
 * results are compared by label, key or insert. Nothing is loaded or drawn here, so these cases
 * pin down the rules that the loading hooks rely on.
 */
import { fileGroups } from './file-groups';
import type { IssueEntry, PullEntry } from './reference-groups';
import { issueGroups, issueScore, pullGroups, pullScore } from './reference-groups';
import { skillGroups } from './skill-groups';
import { commandGroups, filterSlash, slashItems, slashItemsAt, withoutOrvaneCommands } from './slash-items';
import type { SuggestionGroup } from './suggestion';

/**
 * An object drops the order of the groups from the comparison, but the order of the rows within
 * each still counts.
 */
const labels = (groups: SuggestionGroup[]) =>
  Object.fromEntries(groups.map(({ label, items }) => [label, items.map((item) => item.label)]));

/**
 * The given fields are spread last, so they win over the defaults.
 */
const pull = (number: number, fields?: Partial<PullEntry>): PullEntry => ({
  ...{ id: `p${number}`, number, title: 'Tides', url: `https://git.example/${number}`, state: 'open' },
  ...{ draft: false, merged: false, repo: 'web', branch: 'main', orvane: true, ...fields },
});
const issue = (ref: string, fields?: Partial<IssueEntry>): IssueEntry => ({
  id: ref,
  ref,
  title: 'Tides',
  state: 'todo',
  ...fields,
});
/**
 * Its GitHub number differs from the digits of the refs, so a case shows which of the two was
 * compared.
 */
const mirrored = { github: { number: 40, url: 'https://git.example/40', state: 'closed' } };

// The odd rank of 3 is a tier of 2 plus the penalty for a closed one. "login-fix" is split at the
// hyphen, so both words must occur, in any order.
test.each([
  ['12', pull(12, { state: 'closed' }), 0],
  ['12', pull(123), 2],
  ['12', pull(123, { state: 'closed' }), 3],
  ['12', pull(7, { title: 'Wait 12 s' }), 4],
  ['login-fix', pull(1, { title: 'Fix the Login' }), 2],
  ['login-fix', pull(1, { repo: 'login', branch: 'fix/a' }), 4],
  ['login-fix', pull(1, { title: 'Login' }), undefined],
])('the rank of a pull request for %j, case %#', (query, entry, rank) => expect(pullScore(query, entry)).toBe(rank));

test.each([
  ['web-12', issue('WEB-12'), 0],
  ['web-12', issue('WEB-120', { state: 'cancelled' }), 3],
  ['12', issue('WEB-12'), 0],
  ['12', issue('WEB-12', mirrored), undefined],
  ['4', issue('WEB-12', mirrored), 3],
  ['tide', issue('WEB-12'), 4],
])('the rank of an issue for %j, case %#', (query, entry, rank) => expect(issueScore(query, entry)).toBe(rank));

test('pull requests are listed once, the named one first, and eight to a group', () => {
  const many = Array.from({ length: 12 }, (_, at) => pull(100 + at));
  // The second pull request 1 has the same id and is dropped, though it claims another group. That
  // leaves 19 alone there, while 1 leads the first group, followed by 100 to 106.
  const [ours, others] = pullGroups('1', [...many, pull(1), pull(1, { orvane: false }), pull(19, { orvane: false })]);
  expect(ours?.items).toHaveLength(8);
  expect(ours?.items[0]).toMatchObject({ exact: true, insert: 'PR #1 (https://git.example/1) ' });
  expect(others?.items).toMatchObject([{ key: 'pull:p19', exact: false }]);
});

test('the title of an issue goes in on one line, and is cut when long', () => {
  const inserts = issueGroups('', [
    issue('A-1', { title: 'x'.repeat(81) }),
    issue('A-2', { title: ' a\n b', ...mirrored }),
  ]);
  // The mirrored issue lands in the GitHub group, so each group has one row here.
  expect(inserts.map(({ items }) => items[0]?.insert)).toEqual([
    `issue A-1 «${'x'.repeat(79)}…» `,
    'issue A-2 «a b» (https://git.example/40) ',
  ]);
});

test('a skill that another one hides is never offered', () => {
  const skills = {
    project: [{ name: 'deploy', description: 'Ship it' }],
    device: [{ name: 'deploy', description: 'Flash the gauge' }],
    agent: [{ name: 'notes', description: 'Write the notes of a deploy' }],
  };
  expect(labels(skillGroups('', skills))).toEqual({ Project: ['$deploy'], Agent: ['$notes'] });
  // "flash" occurs only in the device's description, and that skill is hidden by the project's one
  // of the same name.
  expect(skillGroups('flash', skills)).toEqual([]);
});

test('files that begin so come first, folders before files, and hidden ones when asked for', () => {
  const entries = ['icons/', 'colour.ts', '.config', 'core/', 'main.ts'].map((name) => ({
    name: name.replace('/', ''),
    dir: name.endsWith('/'),
  }));
  // The part after the last slash is matched without regard to case: the folder core gets 0,
  // colour.ts 1, and icons 2, as it holds "co" further on. The hidden .config also holds it but is
  // left out.
  expect(labels(fileGroups('src/Co', entries))).toEqual({ '': ['src/core/', 'src/colour.ts', 'src/icons/'] });
  expect(labels(fileGroups('.c', entries))).toEqual({ '': ['.config'] });
});

describe('after a slash', () => {
  // "review" is both a command and a skill, so it must appear once and be marked as a skill.
  const items = slashItems({
    commands: [{ name: 'rename-everything' }, { name: 'review' }],
    skills: ['review', 'tidy'],
  });

  // The letters of "rev" also occur in order in "rename-everything", but a real match for "review"
  // shuts such loose ones out. Nothing holds "rnm" as a whole, so there the loose match is kept.
  test.each([
    ['rev', ['review']],
    ['rnm', ['rename-everything']],
    ['side chat', ['btw']],
    ['', ['btw', 'rename-everything', 'review', 'tidy']],
  ])('%j finds %j', (query, names) => expect(filterSlash(items, query).map(({ name }) => name)).toEqual(names));

  test('the hub’s own command is kept out, and a command that is a skill says so', () => {
    const [group] = withoutOrvaneCommands(commandGroups(items));
    expect(group?.items.map(({ pill }) => pill)).toEqual([undefined, 'skill', 'skill']);
    // The hub's own command comes first and works only at the start, so elsewhere the rest
    // remains.
    expect(slashItemsAt(items, false)).toEqual(items.slice(1));
  });
});
