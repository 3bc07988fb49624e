import { parseFileHref } from './file-links';
import type { MarkdownInline } from './markdown-tree';

/**
 * Where something other than plain text may begin. Each form ends at the next mark of its kind, so no part of a text is read
 * more than a few times.
 */
const FORMS = [
  /`[^`]+`/,
  /\*\*[^*\s][^*]*\*\*/,
  /__[^_]+__/,
  // Not in "120*80*60", nor in "*.log and *.tmp".
  /(?<!\d)\*(?![\s./])[^*]*[^*\s]\*(?!\d)/,
  /(?<![A-Za-z0-9_])_[^_\s][^_]*_(?![A-Za-z0-9_])/,
  // A run of "[" is a link when the rest is there.
  /\[+/,
  // A ")" belongs to an address only after its "(".
  /https?:\/\/[^\s<>).…](?:\([^\s<>()]*\)|[^\s<>)])*/,
];
const FORM = new RegExp(FORMS.map(({ source }) => source).join('|'), 'g');
const LABEL_END = /\]/g;
const TARGET_END = /[)\s]/g;
const WEB_ADDRESS = /^(?:https?:\/\/|mailto:)/i;
/** After an address, these characters belong to the sentence. */
const STOPS = '.,:;!?…\'"’”»*_]';

/** Reads the parts of a text. Inside the label of a link, other links stay text. */
export function parseInline(text: string, inLabel = false): MarkdownInline[] {
  const nodes: MarkdownInline[] = [];
  const linkAt = linkFinder(text);
  let done = 0;
  let from = 0;
  for (let form = formAfter(from, text); form; form = formAfter(from, text)) {
    const start = form.index;
    let source = form[0];
    let node: MarkdownInline | undefined;
    if (source.startsWith('[')) {
      const link = linkAt(start);
      if (link) {
        source = link.source;
        node = linkNode(link, inLabel);
      }
    } else {
      if (source.startsWith('http')) source = withoutStops(source);
      node = markedNode(source, inLabel);
    }
    // All "[" of a run end at the same place. If the first one begins no link, the others don't either.
    from = start + source.length;
    if (!node) continue;
    if (start > done) nodes.push({ type: 'text', text: text.slice(done, start) });
    nodes.push(node);
    done = from;
  }
  if (done < text.length) nodes.push({ type: 'text', text: text.slice(done) });
  return nodes;
}

/** `own` is one of these characters with which the address may end. */
export function withoutStops(address: string, own = ''): string {
  let end = address.length;
  const last = () => address.charAt(end - 1);
  while (STOPS.includes(last()) && last() !== own) end--;
  return address.slice(0, end);
}

function formAfter(place: number, text: string) {
  FORM.lastIndex = place;
  return FORM.exec(text);
}

interface LinkSource {
  source: string;
  label: string;
  target: string;
}

/**
 * Gives a function that reads the link which begins at a "[", if there is one. It must be called with ascending places.
 */
function linkFinder(text: string) {
  const labelEnd = nextMatch(LABEL_END, text);
  const targetEnd = nextMatch(TARGET_END, text);
  return (start: number): LinkSource | undefined => {
    const close = labelEnd(start + 1);
    if (close === start + 1 || text[close + 1] !== '(') return undefined;
    const end = targetEnd(close + 2);
    if (end === close + 2 || text[end] !== ')') return undefined;
    return {
      source: text.slice(start, end + 1),
      label: text.slice(start + 1, close),
      target: text.slice(close + 2, end),
    };
  };
}

/**
 * Gives a function that finds the next match at or after a place, or the text's end. It remembers that until the places
 * have passed it. With a new search from each "[", a long text without "]" would be read as often as it holds a "[".
 */
function nextMatch(pattern: RegExp, text: string) {
  let found = -1;
  return (from: number) => {
    if (found < from) {
      pattern.lastIndex = from;
      found = pattern.exec(text)?.index ?? text.length;
    }
    return found;
  };
}

function markedNode(source: string, inLabel: boolean): MarkdownInline {
  const mark = source[0];
  if (mark === '`') return { type: 'code', text: source.slice(1, -1) };
  if (mark === '*' || mark === '_') {
    return source[1] === mark
      ? { type: 'strong', children: parseInline(source.slice(2, -2), inLabel) }
      : { type: 'em', children: parseInline(source.slice(1, -1), inLabel) };
  }
  const address: MarkdownInline = { type: 'text', text: source };
  return inLabel ? address : { type: 'link', href: source, children: [address] };
}

function linkNode({ source, label, target }: LinkSource, inLabel: boolean): MarkdownInline {
  if (!inLabel) {
    const file = parseFileHref(target);
    if (file) return { type: 'file', ...file, children: parseInline(label, true) };
    const href = safeHref(target);
    if (href) return { type: 'link', href, children: parseInline(label, true) };
  }
  return { type: 'text', text: source };
}

/** The trimmed target when a browser or the mail app may open it. Nothing else that a text names is ever opened. */
export function safeHref(target: string): string | undefined {
  const href = target.trim();
  return WEB_ADDRESS.test(href) ? href : undefined;
}
