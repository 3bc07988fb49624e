/*
 * Plays texts to a reader one letter at a time, as if they were being written. What is shown after
 * each letter may lag behind the complete text but must be a beginning of it, and long runs of
 * open marks must not slow the reader down.
 */
import { processorTime } from 'local-hub/testing/clock';

import { markdownReader, parseMarkdown } from './parse-markdown';

const ANSWER = `I’ve fixed the **race in \`useDraft\`**, *not* the other. See [\`a.ts\`](/src/a.ts:4) or http://localhost/b.

## What \`else\`?
- [ ] **Note:** one
1. __two__: 2 * 3 = 6, [\`b\`](b.ts) and [1]

| | Before | *After* |
|---|--:|:-:|
| \`a|b\` | 12 | **7** |

\`\`\`ts
| a ** [b
\`\`\`
> 42
---
Done.`;

/** Where a link leads and how a column is aligned is known only later, and moves no words. */
const LATE = ['href', 'aligns'];

/** Each letter with its place in the tree. */
function letters(part: unknown, place = ''): string[] {
  // A first node with the text "Hi" gives " 0 text H" and " 0 text i", and its type is spelled out
  // likewise, so a word that changes its kind differs too. Numbers and booleans give nothing.
  if (typeof part === 'string') return [...part].map((letter) => `${place} ${letter}`);
  return Object.entries(part ?? {}).flatMap(([name, value]) =>
    LATE.includes(name) ? [] : letters(value, `${place} ${name}`),
  );
}

test.each([
  ANSWER,
  '| A | B |\n|---|---|\n| 1 | 2 |',
  '请使用**粗体**文字，选择*网络*。',
  'So $\\hat{x}_n = x^*$ holds as n grows.',
  'It is *not that one*. Delete *.log, and all of src/*/out.',
  'See [[a]/[id].tsx](/app/(tabs)/[id].tsx:3), [a](/b) (c) and [d](http://e/f_(g)#h).',
  '**`a.ts` is new**, **.env** and *`b` too* are not. **/api/users** and __[c](http://d)__ say so.',
])('nothing that is shown of a growing text is taken back or changes its kind (%#)', (text) => {
  const whole = letters(parseMarkdown(text));
  // One reader goes through all lengths, so whatever it keeps between calls is tested too.
  const read = markdownReader();
  for (let end = 1; end <= text.length; end++) {
    const written = text.slice(0, end);
    const shown = letters(read(written, true));
    // The written text stands on both sides only so that a failure shows after which letter it
    // happened.
    expect([written, shown]).toEqual([written, whole.slice(0, shown.length)]);
  }
  expect(read(text)).toEqual(parseMarkdown(text));
});

test.each(['[', '**', '`', '| '])('a sentence that begins with %j is shown while it is written', (mark) => {
  // The mark is never closed, so waiting for its end would hide the whole sentence.
  expect(JSON.stringify(markdownReader()(mark + 'word '.repeat(20), true))).toContain('word word');
});

// Read in quadratic time, each of these takes from seconds to minutes.
test.each(['*', '`', '[', '[a](', ' _a', ' **a', '**`', '|a', ' ', '- ', '`a '])(
  'a growing text of 200,000 characters of %j is read in no time',
  (piece) => {
    const text = `${piece.repeat(200_000 / piece.length)}x`;
    expect(processorTime(() => markdownReader()(text, true))).toBeLessThan(5000);
  },
);
