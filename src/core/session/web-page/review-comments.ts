import type { CommentedLine, ReviewComment } from '@/core/session/pending/review-comments';
import { numbersOf, store } from '@/core/session/pending/review-comments';
import { counted } from '@/lib/counted';

/** The line at which a comment is shown. */
export interface LineAnchor {
  side: 'new' | 'old';
  line: number;
}

/** The source of a comment that is made on a file, not on a diff. */
export const FILE_SOURCE = 'file';

export const readComments = store.itemsOf;
export const useReviewComments = store.useItems;
export const addComment = store.add;
export const removeComment = store.remove;
export const clearComments = (session: string) => store.change(session, () => []);

export function commentChipLabel({ path, lines }: ReviewComment): string {
  const name = path.slice(path.lastIndexOf('/') + 1);
  const numbers = numbersOf(lines);
  if (!numbers) return name;
  const { first, last, old } = numbers;
  return `${name} L${first}${first === last ? '' : ` to L${last}`}${old ? ' (before)' : ''}`;
}

export const commentSummary = (comments: ReviewComment[]) =>
  `${counted(comments.length, 'comment')} on ${counted(new Set(comments.map(({ path }) => path)).size, 'file')}`;

export function anchorOf(lines: CommentedLine[]): LineAnchor | undefined {
  const last = lines.at(-1);
  if (!last) return undefined;
  return last.newNumber === undefined
    ? { side: 'old', line: last.oldNumber ?? 0 }
    : { side: 'new', line: last.newNumber };
}

export function isAnchor(line?: CommentedLine, anchor?: LineAnchor): boolean {
  if (!line || !anchor) return false;
  return anchor.side === 'new'
    ? line.kind !== 'del' && line.newNumber === anchor.line
    : line.kind === 'del' && line.oldNumber === anchor.line;
}
