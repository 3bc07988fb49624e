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
  if (typeof part === 'string') return [...part].map((letter) => `${place} ${letter}`);
  return Object.entries(part ?? {}).flatMap(([name, value]) =>
    LATE.includes(name) ? [] : letters(value, `${place} ${name}`),
  );
}

test('nothing that is shown of a growing text is taken back or changes its kind', () => {
  const whole = letters(parseMarkdown(ANSWER));
  const read = markdownReader();
  for (let end = 1; end <= ANSWER.length; end++) {
    const written = ANSWER.slice(0, end);
    const shown = letters(read(written, true));
    expect([written, shown]).toEqual([written, whole.slice(0, shown.length)]);
  }
  expect(read(ANSWER)).toEqual(parseMarkdown(ANSWER));
});

test.each(['[', '**', '`', '| '])('a sentence that begins with %j is shown while it is written', (mark) => {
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
