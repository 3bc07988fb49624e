// What a line of markdown is by itself, and whether it stands in a block of code.

export type LineKind = 'blank' | 'fence' | 'heading' | 'rule' | 'bullet' | 'number' | 'quote' | 'text';

const HEADING = /^#{1,6}\s/;
const RULE = /^(?:-{3,}|\*{3,}|_{3,})$/;
/** The mark of a list item, up to its first word. */
export const ITEM = /^\s*(?:[-*+]|(\d{1,9})[.)])\s+/;

export function kindOf(line: string): LineKind {
  const trimmed = line.trim();
  switch (trimmed[0]) {
    case undefined:
      return 'blank';
    case '`':
    case '~':
      return fenceOf(line) ? 'fence' : 'text';
    case '#':
      return HEADING.test(line) ? 'heading' : 'text';
    case '>':
      return 'quote';
    case '-':
    case '*':
    case '_':
    case '+':
      if (RULE.test(trimmed.replace(/\s+/g, ''))) return 'rule';
      return ITEM.test(line) ? 'bullet' : 'text';
    default:
      return ITEM.test(line) ? 'number' : 'text';
  }
}

const MARK = /^(?:`{3,}|~{3,})/;
/**
 * What stands after the marks of a code block: a language, and perhaps a title or settings. A whole sentence names no
 * language.
 */
const INFO = /^([\w+#.:/-]*)(?:\s*[{[]|\s+\w+=\S|\s+\S+$|$)/;
const MARKDOWN = /^(?:markdown|mdx?)$/i;

interface Fence {
  mark: string;
  lang: string;
}

/** The start or end of a block of code, if the line is one. Without a language it can be either. */
export function fenceOf(line: string): Fence | undefined {
  const trimmed = line.trim();
  const [mark] = MARK.exec(trimmed) ?? [];
  if (mark === undefined) return undefined;
  const info = trimmed.slice(mark.length).trim();
  const lang = INFO.exec(info)?.[1];
  return lang === undefined || (mark.startsWith('`') && info.includes('`')) ? undefined : { mark, lang };
}

/** Gives a function for the lines of a text, one after the other. It says whether the text then stands in a block of code. */
export function codeFollower(): (line: string) => boolean {
  let fence: Fence | undefined;
  /** A markdown text inside a block of code can hold blocks of code itself, so they are counted. */
  let open = 0;
  return (line) => {
    if (!fence) {
      fence = fenceOf(line.replace(ITEM, ''));
      open = 1;
    } else if (line.trimStart().startsWith(fence.mark)) {
      const inner = fenceOf(line);
      if (inner?.lang === '') open--;
      else if (inner && MARKDOWN.test(fence.lang)) open++;
      if (open === 0) fence = undefined;
    }
    return fence !== undefined;
  };
}

const TAB = 4;

/** The columns before the first word of a line. */
export const indentOf = (line: string) => (/^[ \t]*/.exec(line)?.[0] ?? '').replaceAll('\t', ' '.repeat(TAB)).length;

/** The line without this many columns of blanks, or without those that it has. */
export function outdent(line: string, columns: number): string {
  let start = 0;
  for (let column = 0; column < columns && (line[start] === ' ' || line[start] === '\t'); start++) {
    column += line[start] === '\t' ? TAB : 1;
  }
  return line.slice(start);
}
