/*
 * Checks the rules behind the repository list, its filter counts, the subtitles, folder listings
 * and activity lines, mostly as tables of input and expected result. The four fixtures in `all`
 * serve both the list and the count tests, so a change to one of them moves the expectations of
 * both. Times are set back from the present clock, which keeps short ages such as "1h" true
 * whenever the tests run.
 */
import type { Repository } from '@/data/repositories/records';

import { crumbsOf, findReadme, sortedTree } from './folders';
import type { OvGitFilter } from './home';
import { filterCounts, homeRepositories } from './home';
import type { OvGitActivity, OvGitHomeItem } from './records';
import { activityLine, branchSubtitle, repositorySubtitle } from './words';

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();

/**
 * `repository` is spread over the defaults and `rest` comes last, so a case states only what it is
 * about. A fixture that gives no time of its own is 100 hours old.
 */
const item = (name: string, repository: Partial<Repository>, rest: Partial<OvGitHomeItem> = {}): OvGitHomeItem => ({
  repository: {
    id: name,
    name,
    source_url: '',
    created_at: hoursAgo(100),
    state: 'hosted',
    copy_state: 'ready',
    project_ids: [],
    ...repository,
  },
  starred: false,
  open_pulls: 0,
  ...rest,
});

const github = { full_name: 'Tide/Charts' };
const moved = item('moved', { state: 'moved', github, default_branch: 'main' }, { last_push_at: hoursAgo(1) });
const followed = item('followed', { state: 'following', github, synced_at: hoursAgo(5) }, { open_pulls: 120 });
const copy = item('copy', { state: 'following', created_at: hoursAgo(3) });
/**
 * The order here differs from the expected one, so a list that was not sorted would fail. The
 * starred one comes first although it is the oldest; the others follow by age: 1, 3, then 5 hours.
 */
const all = [followed, copy, moved, item('starred', {}, { starred: true })];

test.each<[{ filter?: OvGitFilter; q?: string }, string[]]>([
  [{}, ['starred', 'moved', 'copy', 'followed']],
  [{ filter: 'orvane' }, ['starred', 'moved']],
  [{ filter: 'github' }, ['followed']],
  [{ q: ' tide/ ' }, ['moved', 'followed']],
])('the list of %j is %j', (search, names) => {
  expect(homeRepositories(all, search).map(({ repository }) => repository.name)).toEqual(names);
});

test('a repository counts once under each filter that keeps it', () => {
  // The filters overlap, so these do not add up to `all`: `followed` counts under both `github`
  // and `pulls`. `pulls` counts repositories, which is why 120 open pull requests give 1.
  expect(filterCounts(all)).toEqual({ all: 4, starred: 1, orvane: 2, github: 1, pulls: 1 });
});

test('subtitles say where a repository lives, and how a branch stands', () => {
  expect([moved, followed, copy].map(repositorySubtitle)).toEqual([
    'In Orvane · main · 1h',
    'GitHub · Tide/Charts · 5h',
    'Copy · 3h',
  ]);
  const branch = { name: 'x', default: false, protected: false, ahead: 2, behind: 0, title: 'Fix', at: hoursAgo(2) };
  expect(branchSubtitle(branch)).toBe('2 ahead, 0 behind · Fix · 2h');
  expect(branchSubtitle({ ...branch, default: true, protected: true })).toBe('protected · default · Fix · 2h');
});

/** A name that ends in "/" is a folder's. */
const entries = (...names: string[]) =>
  names.map((name) => ({ name: name.replace('/', ''), type: name.endsWith('/') ? 'dir' : 'file' }));

test.each([
  [['README', 'notes.md', 'readme.md'], 'readme.md'],
  [['README.rst', 'Readme.txt'], 'README.rst'],
  [['readme.doc', 'README/', 'my-readme.md'], undefined],
])('the README among %j is %s', (names, found) => {
  expect(findReadme(entries(...names))).toBe(found);
});

test('a folder lists folders first, whatever the case and the accents', () => {
  // Comparing plain character codes would put "Zeta" before "alpha" and "Ärmel" last, so this
  // order needs a comparison that knows letters.
  const sorted = sortedTree(entries('Zeta', 'b', 'z/', 'Ärmel', 'alpha'));
  expect(sorted.map(({ name }) => name)).toEqual(['z', 'alpha', 'Ärmel', 'b', 'Zeta']);
  // The root has the empty path and a crumb of its own, so two folders give three crumbs.
  expect(crumbsOf('src/app').map(({ path }) => path)).toEqual(['', 'src', 'src/app']);
});

test.each<[Omit<OvGitActivity, 'at'>, string]>([
  [
    { kind: 'push', ref: 'main', forced: true, actor: 'Ada', via: 'device:build:7' },
    'Ada force-pushed to main from build:7',
  ],
  [{ kind: 'release', ref: 'spring', title: 'spring', via: 'webhook' }, 'Someone published release spring'],
  [{ kind: 'release', ref: 'spring', title: 'Spring days' }, 'Someone published release Spring days (spring)'],
  [{ kind: 'pull.merged', number: 4, title: 'Fix', via: 'agent' }, 'Someone merged pull request #4 «Fix» by an agent'],
  [{ kind: 'wiki.edited', actor: 'Ada' }, 'Ada made a change'],
])('%j reads "%s"', (activity, line) => {
  expect(activityLine({ ...activity, at: '' })).toBe(line);
});
