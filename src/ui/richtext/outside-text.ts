// Texts that were written for other places: READMEs, pull requests and comments on GitHub. Their markdown has forms
// that the app's own lacks. Here these become words and plain links, so that the parser stays small. Code is left as it
// is.
import type { LineKind } from './markdown-lines';
import { codeFollower, indentOf, ITEM, kindOf, outdent } from './markdown-lines';
import { safeHref } from './parse-inline';

/** What ends a line for "^" and "$". Were one left, a long line would be read again from each of them. */
const LINE_END = /\r\n?|[\u2028\u2029]/g;
const FACTS_AT_THE_TOP = /^---\n([^]*?\n)---\n/;
/** Code within one paragraph. */
const CODE_WORDS = /``((?:[^`\n]|`(?!`)|\n(?![ \t]*\n))+)``|`((?:[^`\n]|\n(?![ \t]*\n))+)`/g;
const COMMENT = /<!--[^]*?(?:-->|$)/g;
const DEFINITION = /^ {0,3}\[(?!\^)([^[\]\n]+)\]:[ \t]*(?:\n[ \t]*)?<?([^\s<>\ue000]+)>?[ \t]*(?:["'(].*)?$/gm;
const ADDRESS = /<((?:https?:|mailto:)[^\s<>]+)>/gi;
const TAG = /<(\/?[a-z][a-z\d-]*)((?:\s[^<>]*|\/)?)>(\s*)/gi;
/** Tags that may stand between the letters of one word. All others separate what is around them. */
const IN_WORDS = /^\/?(?:[biqsu]|em|strong|code|kbd|su[bp]|span|small|del|ins|font|tt|var|mark|abbr)$/;
/** Some mark a heading twice: `# <h1>Name</h1>`. */
const SECOND_MARK = /^[ \t]*#{1,6}[ \t]+(?=<h[1-6]\b)/gim;
/** Where another block begins on a line of tags. The first one of an item belongs on the item's line. */
const NEXT_BLOCK = /(?<![ \t]|<li\b[^<>]*>)([ \t]*)(?<!^)(?=<(li|tr|p|h)[1-6]?\b)/gi;
const FACT = /(?<![\w-])(alt|href|src)\s*=\s*(?:"([^"]*)"|'([^']*)')/gi;
const PICTURE = /!\[([^[\]]*)\](?:\([^()\n]*\)|\[[^[\]\n]*\])/g;
/** A picture as well, after a "!". The words of a link may hold pictures. "(?![ \t])" keeps blanks from being read twice. */
const LINK =
  /(!?)\[((?:[^[\]]|!\[[^[\]]*\](?:\([^()\n]*\)|\[[^[\]\n]*\]))*)\](?:\([ \t]*(?![ \t])<?((?:[^()\s<>]|\([^()\s]*\))*)>?(?:\s+(?:"[^"]*"|'[^']*'))?[ \t]*\)|\[([^[\]\n]*)\])?/g;
const ELSEWHERE = /^https?:\/\//i;
/** Stands for a picture without words. */
const PICTURE_WORD = 'Picture';
const UNDERLINED = /^(?![\s#>|*+\-\ue001]|\d+[.)])([^\n|]+)\n(=+|-{2,})[ \t]*$/gm;
const SIGN = /&([a-z]+);|\\([_.()#+!~<>&-])/g;
const SIGNS = new Map(
  Object.entries({
    ...{ amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ', ensp: ' ', emsp: ' ' },
    ...{ ndash: '–', mdash: '—', middot: '·', bull: '•', hellip: '…', copy: '©' },
  }),
);

// Code is set aside while the rest is read. Its number takes its place, between two characters that no text has.
const NO_LETTERS = /[\ue000\ue001]/g;
const SPAN = '\ue000';
const BLOCK = '\ue001';
const SET_ASIDE = /[\ue000\ue001](\d+)\ue000/g;

/** What named addresses may add to a text beyond its own length. A long one, named thousands of times, would add no end. */
const MOST_ADDED = 100_000;

/** The text in the app's own markdown. `path` is that of a file in its repository; other texts have none. */
export function outsideText(text: string, path?: string): string {
  const code: string[] = [];
  const setAside = (sign: string, piece: string) => `${sign}${code.push(piece) - 1}${SPAN}`;
  const targets = new Map<string, string>();
  let room = text.length + MOST_ADDED;
  function targetOf(name: string) {
    const target = targets.get(plainName(name));
    room -= target?.length ?? 0;
    return room > 0 ? target : undefined;
  }

  const lines = text.replace(LINE_END, '\n').replace(NO_LETTERS, '').replace(FACTS_AT_THE_TOP, '```yaml\n$1```\n');
  const words = withoutBlocks(lines, (block) => setAside(BLOCK, block))
    .replace(CODE_WORDS, (_, twice?: string, once?: string) => setAside(SPAN, codeWords(twice ?? once ?? '')))
    .replace(COMMENT, '')
    .replace(DEFINITION, (_, name: string, target: string) => {
      targets.set(plainName(name), target);
      return '';
    })
    .replace(ADDRESS, '$1')
    .replace(SECOND_MARK, '')
    .replace(/.+/g, blockFinder())
    .replace(TAG, tagReader())
    .replace(LINK, (source, picture: string, label: string, target?: string, name?: string) => {
      const href = target ?? targetOf(name || label);
      if (href === undefined) return picture && name ? label : source;
      if (picture) return ELSEWHERE.test(href) ? linkTo(href, oneLine(label) || PICTURE_WORD) : label;
      return linkTo(href, oneLine(label.replace(PICTURE, (_, words: string) => words || PICTURE_WORD)), path);
    })
    .replace(UNDERLINED, (_, title: string, line: string) => `${line.startsWith('=') ? '#' : '##'} ${title}`)
    .replace(SIGN, (source, name = '', sign = SIGNS.get(name) ?? source) => sign);

  return (path === undefined ? words : flowing(words)).replace(SET_ASIDE, (_, at: string) => code[Number(at)] ?? '');
}

/** In the app's markdown, code words cannot hold a backtick. A character that looks like one takes its place. */
const codeWords = (words: string) => `\`${words.replaceAll('`', 'ˋ')}\``;

const oneLine = (words: string) => words.replace(/\s+/g, ' ').trim();
const plainName = (words: string) => oneLine(words).toLowerCase();

/**
 * Gives a function for the lines of a text, one after the other. A line of tags can hold a whole list or table, or several
 * paragraphs. Headings, quotes, items and the rows of a table have to stay one line, but for a list inside an item.
 */
function blockFinder() {
  let listed = false;
  return (line: string): string => {
    const isItem = ITEM.test(line);
    listed = isItem || (listed && indentOf(line) > 0);
    if (!line.includes('<') || line.includes('|') || (!isItem && kindOf(line) !== 'text')) return line;
    return line.replace(NEXT_BLOCK, (blanks, indent: string, tag: string) => {
      if (/li/i.test(tag)) return '\n';
      if (isItem) return blanks;
      // By its indentation, a paragraph can belong to an item above.
      if (/p/i.test(tag)) return `\n\n${listed ? indent : ''}`;
      return /h/i.test(tag) ? '\n\n' : '\n';
    });
  };
}

/** Each block of code becomes one line. Lines that are indented far are code too, except in a list. */
function withoutBlocks(text: string, setAside: (block: string) => string): string {
  const follow = codeFollower();
  const lines: string[] = [];
  let fenced: string[] = [];
  let indented: string[] = [];
  let listed = false;

  function endIndented() {
    if (indented.length === 0) return;
    lines.push(setAside(`\`\`\`\n${indented.join('\n').trimEnd()}\n\`\`\``), '');
    indented = [];
  }

  for (const line of text.split('\n')) {
    const open = follow(line);
    const blank = line.trim() === '';
    if (open || fenced.length > 0) {
      endIndented();
      fenced.push(line);
      if (open) continue;
      lines.push(setAside(fenced.join('\n')));
      fenced = [];
    } else if (
      indented.length > 0 ? blank || indentOf(line) >= CODE_INDENT : !listed && startsCode(line, lines.at(-1))
    ) {
      indented.push(outdent(line, CODE_INDENT));
    } else {
      endIndented();
      if (!blank) listed = ITEM.test(line) || (listed && indentOf(line) > 0);
      lines.push(line);
    }
  }
  endIndented();
  if (fenced.length > 0) lines.push(setAside(fenced.join('\n')));
  return lines.join('\n');
}

const CODE_INDENT = 4;

const startsCode = (line: string, before = '') =>
  indentOf(line) >= CODE_INDENT && before.trim() === '' && /^\s*[^\s<]/.test(line);

const factsOf = (facts: string): Partial<Record<string, string>> =>
  Object.fromEntries(
    [...facts.matchAll(FACT)].map(([, name = '', twice, once]) => [name.toLowerCase(), twice ?? once]),
  );

/**
 * Gives a function that takes the tags out of a line. A tag with a meaning that markdown has as well becomes markdown.
 */
function tagReader() {
  let href = '';
  return (_: string, tag: string, facts: string, space: string): string => {
    const name = tag.toLowerCase();
    const { alt = '', src = '', href: target = '' } = factsOf(facts);
    switch (name) {
      case 'img':
        if (ELSEWHERE.test(src)) return `![${alt.replace(/[[\]]/g, '')}](${src})${space}`;
        return alt && alt + space;
      case 'a':
        href = target;
        return href && '[';
      case '/a': {
        const opened = href;
        href = '';
        return (opened && `](${opened})`) + space;
      }
      case 'br':
        return `  ${space.includes('\n') ? space : '\n'}`;
      case 'li':
        return '- ';
    }
    if (/^h[1-6]$/.test(name)) return `${'#'.repeat(Number(name[1]))} `;
    if (IN_WORDS.test(name)) return space;
    // The words inside a tag are often indented, which means nothing.
    return name.startsWith('/') || !space.includes('\n') ? space || ' ' : space.replace(/[ \t]+/g, '');
  };
}

function linkTo(href: string, words: string, path = ''): string {
  const address = /^[a-z][a-z\d+.-]*:|^\/\//i.test(href)
    ? safeHref(href.replace(/^\/\//, 'https://'))
    : placeInRepository(href, path);
  if (!words || !address) return words;
  return `[${words}](${address.replaceAll('(', '%28').replaceAll(')', '%29')})`;
}

/** A heading of the same text is "/#usage", another file "/docs/build.md", a folder "/docs/". */
function placeInRepository(href: string, path: string): string {
  if (href.startsWith('#')) return `/${href.toLowerCase()}`;
  const [file = '', mark = ''] = href.split(/[?#]/);
  const names = file.startsWith('/') ? [] : encodeURI(path).split('/').slice(0, -1);
  for (const name of file.split('/')) {
    if (name === '..') names.pop();
    else if (name !== '' && name !== '.') names.push(name);
  }
  const folder = file.endsWith('/') && names.length > 0 ? '/' : '';
  return `/${names.join('/')}${folder}${/^L\d+/.test(mark) ? `#${mark}` : ''}`;
}

const HOLDS_WORDS: LineKind[] = ['text', 'bullet', 'number'];

/**
 * Files break their lines at a width of their own. Here each paragraph becomes one line, except where a line was broken
 * on purpose.
 */
function flowing(text: string): string {
  let open = false;
  return text
    .split('\n')
    .map((line, at) => {
      const kind = line.startsWith(BLOCK) ? 'fence' : kindOf(line);
      const joins = open && kind === 'text' && !line.includes('|');
      open = HOLDS_WORDS.includes(kind) && !line.includes('|') && !/(?: {2}|\\)$/.test(line);
      return joins ? ` ${line.trim()}` : `${at > 0 ? '\n' : ''}${line}`;
    })
    .join('');
}
