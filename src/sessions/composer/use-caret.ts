import { useState } from 'react';

/** Stands for no caret, as while a range is selected. */
export const NO_CARET = -1;

interface Known {
  text: string;
  caret: number;
  /**
   * Where the box must put its caret. It is given only until the box reports a selection of its own, or the caret would
   * stick there.
   */
  forced?: { start: number; end: number };
}

/**
 * Where the caret is after an edit: at the end of what changed. A box reports its new text before its new selection.
 */
export function caretAfterEdit(before: string, after: string): number {
  const shorter = Math.min(before.length, after.length);
  let [head, tail] = [0, 0];
  while (head < shorter && before[head] === after[head]) head += 1;
  while (tail < shorter - head && before.at(-1 - tail) === after.at(-1 - tail)) tail += 1;
  return after.length - tail;
}

/** Where the caret of a box with this text stands. After a text that was not typed it stands at the end. */
export function useCaret(text: string) {
  const [known, setKnown] = useState<Known>({ text, caret: text.length });
  if (known.text !== text) setKnown({ text, caret: text.length });
  return {
    caret: known.caret,
    forced: known.forced,
    typed: (next: string) => setKnown({ text: next, caret: caretAfterEdit(text, next) }),
    placed: (next: string, caret: number) => setKnown({ text: next, caret, forced: { start: caret, end: caret } }),
    selected({ start, end }: { start: number; end: number }) {
      const caret = start === end ? start : NO_CARET;
      setKnown((now) => (now.caret === caret && !now.forced ? now : { text: now.text, caret }));
    },
  };
}
