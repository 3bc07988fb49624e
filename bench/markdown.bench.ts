// Reading markdown into a tree, beside two parsers that one would otherwise take.
import MarkdownIt from 'markdown-it';
import { marked } from 'marked';

import { markdownReader, parseMarkdown } from '@/ui/richtext/parse-markdown';

import { compare } from './measure';

const REPLY = `The login page now keeps its text when the hub is away. What changed:

- \`src/app/login.tsx\` holds the form in **one** record
- the [store](/home/ada/web/src/store.ts#L12) writes it to the phone, see https://example.com/docs/offline
- a test covers *both* roads

\`\`\`ts
const draft = readDraft(key);
if (draft !== null) restore(draft);
\`\`\`

| check | before | after |
|:--|--:|--:|
| unit tests | 212 | 215 |
| cold start | 840 ms | 610 ms |

1. Merge the branch
2. Tell the team in #releases

> The old key stays readable for one release.
`;
/**
 * The underscores inside a word look like emphasis but are none, so a reader has to examine them
 * and go on.
 */
const PROSE = `Most messages are plain words with a name or two, a snake_case_word and now and then something that is **stressed**,
so that reading them should cost next to nothing at all, however long the conversation of the day has become.
`;
/**
 * The colour codes put two opening brackets in each line that no link ever closes.
 */
const TERMINAL = '\u001b[32mok\u001b[0m 128 files checked in 4.1s\n';

/**
 * Bare addresses are not made into links by default here, and REPLY has one. The parser is made
 * once, so its setup is not timed.
 */
const markdownIt = new MarkdownIt({ linkify: true });
const readers = (text: string) => ({
  Orvane: () => parseMarkdown(text),
  marked: () => marked.lexer(text),
  'markdown-it': () => markdownIt.parse(text, {}),
});

/** A reply that arrives in words: each has to be read as soon as it is there. */
function streamed(text: string, newReader: () => (text: string, growing: boolean) => unknown) {
  return () => {
    // A new reader for each timed call, so that nothing kept from the finished reply helps the
    // next run.
    const read = newReader();
    // Reads the text up to each space in turn: of "a b c" first "a", then "a b". Every text starts
    // from the beginning, so a parser that keeps nothing reads the first words again each time.
    for (let end = text.indexOf(' '); end !== -1; end = text.indexOf(' ', end + 1)) read(text.slice(0, end), true);
  };
}

export default {
  name: 'Markdown',
  run() {
    const long = REPLY.repeat(4);
    // The row of brackets is a hard case: a reader that searched the rest of the text for the end
    // of each possible link would take time that grows with the square of the length.
    compare({
      'an agent’s reply': readers(REPLY),
      'a long document': readers(REPLY.repeat(100)),
      'plain words': readers(PROSE.repeat(50)),
      'a terminal log': readers(TERMINAL.repeat(300)),
      '200,000 "["': readers('['.repeat(200_000)),
      'a streamed reply': {
        Orvane: streamed(long, markdownReader),
        marked: streamed(long, () => (text) => marked.lexer(text)),
        'markdown-it': streamed(long, () => (text) => markdownIt.parse(text, {})),
      },
    });
  },
};
