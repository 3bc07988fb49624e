// Remarks on lines of a session's changes. They go to the agent written into the text of the next message.
import { pendingStore } from '@/core/session/pending/pending-store';
import { counted } from '@/lib/counted';
import { isRecord } from '@/lib/wire-data';

export interface CommentedLine {
  kind: 'add' | 'del' | 'context';
  text: string;
  /** The line's number before the change, and after it. */
  oldNumber?: number;
  newNumber?: number;
}

export interface ReviewComment {
  id: string;
  path: string;
  /** The remark. */
  text: string;
  /** In file order. */
  lines: CommentedLine[];
  /** The lines are plain code of this language, not part of a diff. */
  language?: string;
}

const HEADING = 'Comments on the changes:';
const SIGNS = { add: '+', del: '-', context: ' ' };
const FENCE = '```';

const store = pendingStore<ReviewComment>('review-comments', (stored) => {
  if (!isRecord(stored)) return undefined;
  const { id, path, text, lines } = stored;
  const texts = [id, path, text].every((value) => typeof value === 'string');
  return texts && Array.isArray(lines) ? (stored as unknown as ReviewComment) : undefined;
});

/** A message whose text ends with the comments that wait for it. */
export const sendWithComments = <Answer>(
  session: string,
  text: string,
  send: (text: string) => Promise<Answer>,
): Promise<Answer> => store.sendWith(session, (comments) => send(withComments(text, comments)));

export function withComments(text: string, comments: ReviewComment[]): string {
  if (comments.length === 0) return text;
  return [...(text.trim() ? [text] : []), HEADING, ...comments.map(formatComment)].join('\n\n');
}

export function formatComment({ path, text, lines, language }: ReviewComment): string {
  return [
    `\`${path}\` ${rangeLabel(lines)}:`,
    FENCE + (language ?? 'diff'),
    ...lines.map((line) => (language === undefined ? SIGNS[line.kind] + line.text : line.text)),
    FENCE,
    text.trim(),
  ].join('\n');
}

/** The first and last number of the lines: those after the change, or those before it when there are no others. */
export function numbersOf(lines: CommentedLine[]) {
  const after = lines.flatMap((line) => line.newNumber ?? []);
  const numbers = after.length > 0 ? after : lines.flatMap((line) => line.oldNumber ?? []);
  const [first] = numbers;
  if (first === undefined) return undefined;
  return { first, last: numbers.at(-1) ?? first, old: after.length === 0 };
}

export function rangeLabel(lines: CommentedLine[]): string {
  const numbers = numbersOf(lines);
  if (!numbers) return '';
  const { first, last, old } = numbers;
  return `${old ? 'old ' : ''}${first === last ? `line ${first}` : `lines ${first}–${last}`}`;
}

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
