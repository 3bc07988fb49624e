// Remarks on lines of a session's changes. They go to the agent written into the text of the next message.
import { isRecord } from '@/lib/wire-data';

import { pendingStore } from './pending-store';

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

export const store = pendingStore<ReviewComment>('review-comments', (stored) => {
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

/** Call it for a message that arrived although its answer was lost: its comments must not travel again. */
export const forgetCommentsIn = (session: string, sent: string) =>
  store.change(session, (comments) => comments.filter((comment) => !sent.includes(formatComment(comment))));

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
