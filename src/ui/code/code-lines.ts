// A source text in numbered lines, and the words marked in them.

export interface CodeLine {
  /** From 1. */
  n: number;
  text: string;
}

/** A minified file is one line of up to a million characters, and Android lays out all of a text before it draws any. */
const LONGEST_LINE = 5000;

/** A line as it is drawn. How wide a tab is differs from phone to phone; blanks can be counted. */
export function drawnLine(text: string): string {
  const rest = text.length - LONGEST_LINE;
  const shown = rest > 0 ? `${text.slice(0, LONGEST_LINE)}… (${rest} more)` : text;
  return shown.includes('\t') ? shown.replaceAll('\t', '    ') : shown;
}

export function codeLines(text: string): CodeLine[] {
  const lines = text.split('\n');
  if (lines.length > 1 && lines.at(-1) === '') lines.pop();
  return lines.map((line, index) => ({ n: index + 1, text: drawnLine(line) }));
}

export interface MarkedPart {
  text: string;
  match: boolean;
}

/** A text cut where one of the words of `mark` stands, in any letter case. Joined, the parts give the text back. */
export function highlightParts(text: string, mark: string): MarkedPart[] {
  const words = mark.split(/\s+/).filter(Boolean);
  if (words.length === 0) return [{ text, match: false }];
  const literal = words.map((word) => word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'));
  // Split at a group, the matches stay in the list, at its odd places.
  return text
    .split(new RegExp(`(${literal.join('|')})`, 'i'))
    .map((part, index) => ({ text: part, match: index % 2 === 1 }))
    .filter((part) => part.text !== '');
}
