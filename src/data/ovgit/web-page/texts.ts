// The phone's tables of words, with what only OvGit's pages on the web say.
import { OVGIT_TEXT as PHONE_OVGIT_TEXT, PULL_TEXT as PHONE_PULL_TEXT } from '../words';

/**
 * The phone's words are spread first, so a key repeated below would replace the phone's wording on
 * these pages only. Entries are either plain strings or functions that take one name;
 * words.test.ts finds the functions by their type and calls each with a single string.
 */
export const OVGIT_TEXT = {
  ...PHONE_OVGIT_TEXT,

  findRepository: 'Find a repository',
  findFile: 'Go to a file',
  searchCode: 'Search the code',
  searchCommits: 'Search the commits',
  noResults: 'Nothing was found.',
  moreResults: 'There is more. Narrow the search to see it.',

  star: 'Star',
  unstar: 'Take the star off',

  raw: 'Raw',
  download: 'Download',
  source: 'Source',
  preview: 'Preview',
  history: 'History',
  olderCommits: 'Older commits',
  anyAuthor: 'Any author',
  blame: 'Blame',
  browse: 'Browse the files at this commit',

  protect: 'Protect',
  unprotect: 'Stop protecting',
  protectHint: 'A protected branch can be neither deleted nor force-pushed.',
  makeDefault: 'Make it the default',
  deleteBranch: 'Delete the branch',
  // The name has to appear unchanged in the sentence, as words.test.ts looks for it in the result.
  // For "fix" this reads "Delete fix? Commits that are on no other branch go with it."
  deleteBranchQuestion: (name: string) => `Delete ${name}? Commits that are on no other branch go with it.`,

  tags: 'Tags',
  noTags: 'No tags yet.',
  newRelease: 'New release',
  releaseTarget: 'Branch or commit to tag',
  latestRelease: 'Latest',

  base: 'Base',
  compared: 'Compared',
  swap: 'Swap them',
  compareHint: 'Pick two branches to see what the second adds to the first.',
  sameBranch: 'Pick two different branches.',
  nothingAhead: 'The base has all of it already.',
  cutShort: 'The changes are too long to show whole.',

  openPull: 'Open a pull request',
  pullTitle: 'Title',
  pullBody: 'What it changes, and why',
  noPulls: 'No pull requests yet.',
  pullExists: 'This branch has an open pull request.',

  settings: 'Settings',
  defaultBranch: 'Default branch',
  protectedBranches: 'Protected branches',
  notAManager: 'Only admins and the members of its projects can change this repository.',
} as const;

/**
 * `comment` below is the label for a single comment and stands beside the phone's `comments`,
 * which reads "Conversation"; the two keys differ by one letter. `deleteBranch` also exists in
 * `OVGIT_TEXT` with other words, so spreading both tables into one object keeps only the later
 * one. That is harmless for two strings, but a function hidden in this way would drop out of the
 * check in words.test.ts.
 */
export const PULL_TEXT = {
  ...PHONE_PULL_TEXT,

  checking: 'Checking whether it can be merged…',
  mergeable: 'It can be merged.',
  upToDate: 'The base has all of it already.',
  method: 'How to merge',
  merge: 'Merge',
  deleteBranch: 'Delete the branch afterwards',

  conflicts: 'It conflicts with its base.',
  conflictsHint: 'Settle the conflicts on its branch, then push.',

  noChecks: 'No checks',
  checksFailed: 'A check has failed.',

  autoMerge: 'Merge when ready',
  autoMergeOn: 'It is merged as soon as its checks have passed.',
  autoMergeOff: 'Turn off Merge when ready',

  stack: 'Builds on other pull requests',
  landStack: 'Land the stack up to here',

  revert: 'Revert',
  revertHint: 'Opens a pull request that takes this one back.',

  commentPlaceholder: 'Comment on the pull request…',
  comment: 'Comment',
} as const;
