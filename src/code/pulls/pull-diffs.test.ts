/*
 * Checks how patchFile reads a file without a patch, with an empty one and with a real one.
 */
import { patchFile } from './pull-diffs';

// The patch wins over the given counts: 9 and 9 become 2 added and 1 removed, as its lines say.
// With an empty patch the 12 stands.
test.each([
  [
    { additions: 0, deletions: 0 },
    { binary: true, hunks: [] },
  ],
  [
    { additions: 12, deletions: 0, patch: '' },
    { binary: false, hunks: [], added: 12 },
  ],
  [
    { additions: 9, deletions: 9, patch: '@@ -1 +1,2 @@\n-a\n+b\n+c' },
    { binary: false, added: 2, removed: 1 },
  ],
])('a file of %j keeps its path and is %j', (file, parsed) => {
  // The name contains " b/", which would mislead a reader that splits a git header at that point.
  const found = patchFile({ filename: 'plan b/notes.md', ...file });
  expect(found).toMatchObject({ path: 'plan b/notes.md', ...parsed });
  expect(found).not.toHaveProperty('oldPath');
});
