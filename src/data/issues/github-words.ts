/**
 * Holds the words shown for issues that are copied from GitHub.
 */
export const ON_GITHUB = 'On GitHub';
export const READ_ONLY_NOTE = 'A read-only copy of a GitHub issue. Change it on GitHub.';
