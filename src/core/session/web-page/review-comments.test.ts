/*
 * Checks how comments on changed lines are stored, worded, placed and sent. The tests share one
 * store, so those that add comments use session names of their own.
 */
import { showAccount } from '@/platform/shown-account';

import type { CommentedLine } from './review-comments';
import {
  addComment,
  anchorOf,
  commentChipLabel,
  commentSummary,
  isAnchor,
  rangeLabel,
  readComments,
  sendWithComments,
} from './review-comments';

const added: CommentedLine = { kind: 'add', text: 'new', newNumber: 10 };
const kept: CommentedLine = { kind: 'context', text: 'same', oldNumber: 4, newNumber: 11 };
const deleted: CommentedLine = { kind: 'del', text: 'old', oldNumber: 7 };

test('comments go to the agent in the text of the next message', async () => {
  const send = jest.fn(async (_text: string) => 'sent');
  // With no comments waiting, the text goes out untouched, its leading space included.
  await sendWithComments('s', ' as typed', send);
  addComment('s', { path: 'src/a.ts', text: ' Why? ', lines: [added, kept] });
  addComment('s', { path: 'b.md', text: 'Typo', lines: [deleted], language: 'md' });
  // The first block has diff signs, the one with a language has bare code. The deleted line has no
  // new number, so its old 7 is used.
  const block = `Comments on the changes:

\`src/a.ts\` lines 10–11:
\`\`\`diff
+new
 same
\`\`\`
Why?

\`b.md\` old line 7:
\`\`\`md
old
\`\`\`
Typo`;
  // A failed send must keep both comments, since the next call sends the same block again. The
  // blank text adds nothing above the heading.
  send.mockRejectedValueOnce(new Error('offline'));
  await expect(sendWithComments('s', ' ', send)).rejects.toThrow('offline');
  expect(await sendWithComments('s', 'Hello', send)).toBe('sent');
  expect(send.mock.calls).toEqual([[' as typed'], [block], [`Hello\n\n${block}`]]);
  expect(readComments('s')).toEqual([]);
});

test.each([
  [[added], 'line 10', 'a.ts L10', { side: 'new', line: 10 }],
  [[deleted, kept], 'line 11', 'a.ts L11', { side: 'new', line: 11 }],
  [[deleted, { ...deleted, oldNumber: 9 }], 'old lines 7–9', 'a.ts L7 to L9 (before)', { side: 'old', line: 9 }],
  [[{ kind: 'add', text: '' }], '', 'a.ts', { side: 'old', line: 0 }],
  [[], '', 'a.ts', undefined],
] as [CommentedLine[], string, string, object | undefined][])('the words for %j', (lines, range, chip, anchor) => {
  expect(rangeLabel(lines)).toBe(range);
  expect(commentChipLabel({ id: '1', path: 'src/a.ts', text: '', lines })).toBe(chip);
  expect(anchorOf(lines)).toEqual(anchor);
});

test('a comment shows at its line, on its side', () => {
  expect(isAnchor(kept, { side: 'new', line: 11 })).toBe(true);
  // An unchanged line has both numbers but matches on the new side only.
  expect(isAnchor(kept, { side: 'old', line: 4 })).toBe(false);
  expect(isAnchor(deleted, { side: 'old', line: 7 })).toBe(true);
  expect(isAnchor(undefined, { side: 'old', line: 7 })).toBe(false);
});

test('comments are counted', () => {
  const on = (path: string) => ({ id: path, path, text: '', lines: [] });
  expect(commentSummary([on('a')])).toBe('1 comment on 1 file');
  // Files are counted by distinct path, so the second comment on "a" adds no file.
  expect(commentSummary([on('a'), on('b'), on('a')])).toBe('3 comments on 2 files');
});

test('comments belong to the account that made them', () => {
  showAccount('p');
  addComment('shared', { path: 'a.ts', text: 'Mine', lines: [] });
  showAccount('q');
  expect(readComments('shared')).toEqual([]);
  showAccount('p');
  expect(readComments('shared')).toHaveLength(1);
});
