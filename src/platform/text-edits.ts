export interface TextEdit {
  start: number;
  /** Where the replaced letters ended. */
  end: number;
  letters: string;
}

export function editBetween(before: string, after: string): TextEdit {
  const shorter = Math.min(before.length, after.length);
  let [head, tail] = [0, 0];
  while (head < shorter && before[head] === after[head]) head += 1;
  while (tail < shorter - head && before.at(-1 - tail) === after.at(-1 - tail)) tail += 1;
  return { start: head, end: before.length - tail, letters: after.slice(head, after.length - tail) };
}

/**
 * Somebody typed into a text that had changed meanwhile: the new text, with what they typed. Where both have changed the
 * same letters, the person has the last word.
 */
export function withTyped(changed: string, before: string, typed: string): string {
  const change = editBetween(before, changed);
  const { start, end, letters } = editBetween(before, typed);
  if (start < change.end && end > change.start) return typed;
  const moved = start >= change.end ? changed.length - before.length : 0;
  return changed.slice(0, start + moved) + letters + changed.slice(end + moved);
}

/**
 * Keyboards write a half-written word anew with each letter. For a moment they miss that the app has changed the text, and put
 * the whole word behind what is there of it. This is the text that such a keyboard believes in, with its word as it is by now.
 * It is undefined when something else was written.
 */
export function withWordAnew(told: string, written: string, behind: string): string | undefined {
  const front = told.slice(0, told.length - behind.length);
  let start = Math.max(front.length - written.length, 0);
  while (!written.startsWith(front.slice(start))) start += 1;
  return start < front.length ? front.slice(0, start) + written + behind : undefined;
}
