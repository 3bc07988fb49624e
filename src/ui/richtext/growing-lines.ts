import { codeFollower } from './markdown-lines';
import { parseInline } from './parse-inline';
import { splitCells } from './split-cells';

/** What stands before the words of a line, and the line below the head of a table. */
const NO_WORDS = /^[-+*>#|:`~\s]*(?:\d{1,3}[.)]?)?$/;
/** A link up to its end: its label, and what is there of its address. Both may hold brackets of their own. */
const LINK =
  /\[[^\][]{0,60}(?:\[[^\][]{0,60}(?:\]|$)[^\][]{0,60}){0,2}(?:\](?:\([^\s()]*(?:\([^\s()]*(?:\)|$)[^\s()]*)*)?)?/;
/** Marks that open or close something, and behind them a link, or the beginning of an address. */
const UNDECIDED = new RegExp(`(?<![*_\`])[*_\`]*(?:${LINK.source}|\\bh(?:tt?|ttps?:?/{0,2})?)?$`);
const CODE = /`[^`]+`/g;
/** Behind a Latin letter or in a formula, a mark opens nothing. Chinese, for one, has no blanks before its marks. */
const OPEN = /(?:(?<!`)(`)[^`]+|(?<![\wÀ-ɏ*/^}\\])(\*\*|\*(?![./])|__?)([^\s*_][^*_]*))$/;

/**
 * The lines of a text that is being written, as they will most likely be read once it is complete. So nobody sees its
 * marks, and no words change their kind: what is open is closed, and what could be anything waits for the next letters.
 */
export function growingLines(lines: string[]): string[] {
  const last = lines.at(-1) ?? '';
  const shown = lines.slice(0, -1);
  if (shown.map(codeFollower()).at(-1)) return NO_WORDS.test(last) ? shown : lines;
  const words = last.replace(UNDECIDED, '');
  const ends = closing(openWords(words));
  // Behind a blank, a mark ends nothing.
  if (!NO_WORDS.test(words)) shown.push(ends ? words.trimEnd() + ends : words);
  const [head = '', before = ''] = shown.slice(-2).reverse();
  const startsTable = head.trimStart().startsWith('|') && !before.includes('|');
  return startsTable ? [...shown, head.replace(/\|.*/, '|-'.repeat(splitCells(head).length))] : shown;
}

/** The words of a line, with a comma for all that is closed. A link that leads nowhere stays text, with its marks. */
const openWords = (line: string) =>
  parseInline(line)
    .map((part) => (part.type === 'text' ? part.text.replace(CODE, ',') : ','))
    .join('');

/** The marks that end what is open. */
function closing(words: string): string {
  const [, code, mark = '', inner = ''] = OPEN.exec(words) ?? [];
  return code ?? (mark && closing(inner) + mark);
}
