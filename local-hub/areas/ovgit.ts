// OvGit's view of the repositories. All branches of a sample share one history: a branch is its newest few commits.
import type { BranchDetail, OvGitActivity, TagRecord } from '@/data/ovgit/records';
import type { CommitSummary } from '@/data/repositories/records';

import type { MemberCalls } from '../calls';
import { find } from '../hub-error';
import type { HubRepository } from '../sample/repositories';
import { copyAt, repositoryOf, shown } from './repositories';

/** For some branches, how many commits they have that the default branch lacks, and the other way round. */
const DRIFT: Record<string, [ahead: number, behind: number]> = {
  'salt-water': [3, 1],
  'release/4.1': [0, 6],
  'fix/50%#1': [1, 0],
};
/**
 * Also the step from one commit's files to the next one's, so neighbouring commits touch different
 * files until the list starts over.
 */
const FILES_PER_COMMIT = 2;
/** The patch of a comparison is cut after this many files. */
const MOST_FILES = 5;

/**
 * A branch points at the commit that lies “behind” places down the shared history: release/4.1 is
 * 6 behind and shows the title and time of commits[6]. A branch without an entry in DRIFT shows
 * the newest commit. If the history is too short, the title is empty and the time is that of the
 * repository's creation.
 */
function branchOf({ default_branch, commits, created_at }: HubRepository, name: string): BranchDetail {
  const [ahead, behind] = DRIFT[name] ?? [0, 0];
  const { title = '', at = created_at } = commits[behind] ?? {};
  const isDefault = name === default_branch;
  return { name, default: isDefault, protected: isDefault || name.startsWith('release/'), ahead, behind, title, at };
}

/**
 * Tags every twelfth commit, beginning at place 6. With 30 commits these are places 6 and 18, and
 * as the list runs from new to old they become v4.2 and v4.1. The length in the second step is
 * that of the filtered list, so the oldest tag is v4.1 whatever the history. Only the newest has a
 * title and a tagger.
 */
function tagsOf({ state, commits }: HubRepository): TagRecord[] {
  if (state === 'following') return [];
  return commits
    .filter((_, at) => at % 12 === 6)
    .map(({ sha, at, author_name }, newer, { length }) => ({
      name: `v4.${length - newer}`,
      ...(newer === 0 && { title: 'Through the night without power', tagger: author_name }),
      at,
      sha,
    }));
}

/** A commit rewrites the first line of a few files. The result has a patch for each. */
function patchesOf({ files, commits }: HubRepository, commit: CommitSummary): [path: string, patch: string][] {
  const paths = Object.keys(files);
  // The place of the commit picks the files. With 12 files, commit 0 starts at file 5, commit 1 at
  // 7 and commit 4 at 1, as 13 wraps around. The slice itself does not wrap: commit 3 starts at 11
  // and gets that one file. Without files the remainder is NaN and the slice is empty. The commit
  // must be the very object from the list, because indexOf compares by identity.
  const first = (commits.indexOf(commit) * FILES_PER_COMMIT + 5) % paths.length;
  return paths.slice(first, first + FILES_PER_COMMIT).map((path) => {
    const header = `diff --git a/${path} b/${path}\n`;
    const text = files[path];
    // Content that is not a string has no lines to compare, so it gets the notice that git prints
    // for binary files.
    if (typeof text !== 'string') return [path, `${header}Binary files a/${path} and b/${path} differ\n`];
    // The limit of 6 drops the later lines, which leaves the first line and up to five lines of
    // context.
    const [top, ...rest] = text.split('\n', 6);
    // The old line differs from the new one by a space at its end alone, so the file's present
    // text is the state after the commit.
    const lines = [`-${top} `, `+${top}`, ...rest.map((line) => ` ${line}`)];
    // Both sides have the same number of lines, the changed one and its context: a file of six or
    // more lines gives “-1,6 +1,6”.
    return [path, `${header}@@ -1,${rest.length + 1} +1,${rest.length + 1} @@\n${lines.join('\n')}\n`];
  });
}

/**
 * Deeds are matched to commits by their place, the newest first, and take their time and actor
 * from there. Inserting one moves all that follow to older commits.
 */
const DEEDS: Omit<OvGitActivity, 'at' | 'actor'>[] = [
  { kind: 'push', ref: 'salt-water', via: 'agent' },
  { kind: 'pull.opened', number: 42, title: 'Save the last samples when the power goes', via: 'ovgit' },
  { kind: 'push', ref: 'fix/50%#1', forced: true, via: 'device:bench-server' },
  { kind: 'branch.created', ref: 'fix/50%#1' },
  { kind: 'pull.merged', number: 39, title: 'Filter waves out of the float gauge' },
  { kind: 'release', ref: 'v4.1', title: 'Through the night without power', via: 'token:releases' },
  { kind: 'tag.created', ref: 'v4.1' },
  { kind: 'branch.deleted', ref: 'sensor-names' },
];

export const ovgitCalls: MemberCalls = {
  'GET /ovgit/repositories': (visit) => {
    const { repositories, orvanePulls, githubPulls } = visit.company;
    // A followed repository counts its open pull requests on GitHub, any other one those of
    // Orvane. An Orvane pull request that names no repository counts for each repository of its
    // project.
    const openPulls = ({ id, state, project_ids }: HubRepository) =>
      state === 'following'
        ? githubPulls.filter((pull) => pull.repository_id === id && pull.pull_request.state === 'open')
        : orvanePulls.filter(
            (pull) => pull.state === 'open' && (pull.repo ? pull.repo === id : project_ids.includes(pull.project_id)),
          );
    return {
      repositories: repositories.map((one) => ({
        repository: shown(visit, one),
        starred: one.starredBy?.includes(visit.userId) ?? false,
        open_pulls: openPulls(one).length,
        last_push_at: one.commits[0]?.at,
      })),
    };
  },

  'GET /repositories/{id}/branch-details': (visit) => {
    const repository = repositoryOf(visit, visit.path.id);
    return { branches: repository.branches.map((name) => branchOf(repository, name)) };
  },

  'GET /repositories/{id}/tags': (visit) => ({ tags: tagsOf(repositoryOf(visit, visit.path.id)) }),

  'GET /repositories/{id}/commits/{sha}': (visit) => {
    const repository = repositoryOf(visit, visit.path.id);
    // The name of the default branch also works in place of a commit id and means its newest
    // commit.
    const wanted = visit.path.sha === repository.default_branch ? repository.head_sha : visit.path.sha;
    const commit = find(repository.commits, ({ sha }) => sha === wanted, 'commit');
    // Only commits with a title of more than 20 characters get a body, so that both kinds of
    // message occur.
    const why = commit.title.length > 20 ? '\n\nSeen on the test bench, and at two stations after the last storm.' : '';
    const patches = patchesOf(repository, commit).map(([, patch]) => patch);
    return { ...commit, message: commit.title + why, patch: patches.join('') };
  },

  'GET /repositories/{id}/compare': (visit) => {
    const [base, head] = [visit.query.get('base') ?? '', visit.query.get('head') ?? ''];
    // The result for the base is dropped; all that follows is computed from the repository as it
    // is at the head.
    copyAt(visit, visit.path.id, base);
    const repository = copyAt(visit, visit.path.id, head);
    const [from, to] = [branchOf(repository, base), branchOf(repository, head)];
    // Besides its own commits, the head has the shared ones that the base still lacks. With base
    // release/4.1 (0 ahead, 6 behind) and head salt-water (3 ahead, 1 behind) that is 3 + (6 - 1)
    // = 8 ahead, and 0 + 0 = 0 behind. The other way round it is 0 ahead and 8 behind.
    const ahead = to.ahead + Math.max(0, from.behind - to.behind);
    const commits = repository.commits.slice(0, ahead);
    // The map keeps one patch per path. Commits run from new to old, so for a file touched twice
    // the older patch replaces the newer one. All paths are listed in the answer, while the patch
    // text stops after MOST_FILES.
    const patches = new Map(commits.flatMap((commit) => patchesOf(repository, commit)));
    return {
      ahead,
      behind: from.ahead + Math.max(0, to.behind - from.behind),
      truncated: patches.size > MOST_FILES,
      commits,
      files: [...patches.keys()].map((path) => ({ path })),
      patch: [...patches.values()].slice(0, MOST_FILES).join(''),
    };
  },

  'GET /repositories/{id}/activity': (visit) => ({
    items: repositoryOf(visit, visit.path.id).commits.flatMap(({ at, author_name }, place) => {
      // Past the end of DEEDS there is nothing to tell, and the empty list makes flatMap skip the
      // commit.
      const deed = DEEDS[place];
      return deed ? { ...deed, at, actor: author_name } : [];
    }),
  }),
};
