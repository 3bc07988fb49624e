// The words of making, configuring, moving and deleting a repository. No screen of the app does that.

export const HOSTED_TEXT = {
  newRepository: 'New repository',
  name: 'Name',
  nameHint: 'Letters, digits, dots, dashes and underscores.',
  description: 'What it holds (optional)',
  defaultBranch: 'Default branch',
  withReadme: 'Start it with a README',
  create: 'Make the repository',

  clone: 'Clone',
  cloneHint: 'When git asks for a password, give it one of your tokens.',
  copyAddress: 'Copy the address',
  firstPush: 'Nothing is in it yet. Push a branch to this address.',

  rules: 'Branch rules',
  requirePull: 'Change the default branch by pull request only',
  requirePullHint: 'A push straight to it is refused, from people and agents alike.',

  mirror: 'Push back to GitHub',
  mirrorHint: 'Whatever is pushed here goes on to the repository that this one came from.',
  mirrorFailed: 'The last push to GitHub failed.',

  pushes: 'Recent pushes',
  noPushes: 'Nobody has pushed yet.',
  forced: 'Forced',

  releases: 'Releases',
  noReleases: 'No releases yet.',
  newRelease: 'New release',
  releaseTag: 'Tag',
  releaseTitle: 'Title',
  releaseNotes: 'Notes',
  publish: 'Publish the release',

  delete: 'Delete the repository',
  deleteHint: 'Its branches, tags, releases and pull requests go with it. This cannot be undone.',
  // A function, as the name stands inside the sentence: for "gauge-firmware" it gives "Type
  // gauge-firmware to delete it." The delete call has a `confirm` text to go with this question.
  deleteConfirm: (name: string) => `Type ${name} to delete it.`,
  deleteNow: 'Delete it for good',
  // The caller has to keep the name until then, as the list of repositories is refreshed after the
  // delete and no longer has to hold it.
  deleted: (name: string) => `${name} is deleted.`,
} as const;

/**
 * Follows a move from the question through its run to one of two ends, `done` with the advice in
 * `remote`, or `failed` with `retry`. The names of the single steps are not here but in
 * `MOVE_STEPS`, so that their order and their labels stay together.
 */
export const MOVE_TEXT = {
  move: 'Move to Orvane',
  // Only the question names the repository; the sentences after it say "it" and need no argument.
  question: (name: string) => `Move ${name} to Orvane?`,
  intro: 'From then on it lives here, and Orvane no longer follows it on GitHub.',
  brings: 'Its branches, tags, issues, pull requests and release notes come along.',
  stays: 'Nothing is deleted on GitHub.',
  mirror: 'Keep GitHub up to date',
  mirrorHint: 'Whatever is pushed here goes on to GitHub.',
  start: 'Start the move',
  running: 'Moving…',
  runningHint: 'You can leave this page. The move goes on.',
  done: 'It lives in Orvane now.',
  remote: 'Point your clones at its new address.',
  failed: 'The move stopped.',
  retry: 'Try again',
} as const;
