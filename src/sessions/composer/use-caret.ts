import { useState } from 'react';

import { editBetween } from '@/platform/text-edits';

/** Stands for no caret, as while a range is selected. */
export const NO_CARET = -1;

interface Known {
  text: string;
  caret: number;
  /** Where the box shall put its caret. */
  forced?: { start: number; end: number };
}

/**
 * Where the caret is after an edit: at the end of what changed. A box reports its new text before its new selection.
 */
export function caretAfterEdit(before: string, after: string): number {
  const { start, letters } = editBetween(before, after);
  return start + letters.length;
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
