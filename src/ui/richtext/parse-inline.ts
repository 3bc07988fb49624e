import { parseFileHref } from './file-links';
import type { MarkdownInline, MarkdownLinkNode } from './markdown-tree';

/**
 * Where something other than plain text may begin: code, strong, em, a run of "[" (a link, when the rest is there) or
 * a bare address. Each form ends at the next mark of its kind, so no part of a text is read more than a few times.
 */
const FORM =
  /`[^`]+`|\*\*[^*]+\*\*|__[^_]+__|\*[^*\s][^*]*\*|(?<![A-Za-z0-9_])_[^_\s][^_]*_(?![A-Za-z0-9_])|\[+|https?:\/\/[^\s<>)]+/g;
const LABEL_END = /\]/g;
const TARGET_END = /[)\s]/g;
const WEB_ADDRESS = /^(?:https?:\/\/|mailto:)/i;

/** Inside a link's label, other links stay text. */
export function parseInline(text: string, inLabel = false): MarkdownInline[] {
  const nodes: MarkdownInline[] = [];
  const labelEnd = nextMatch(LABEL_END, text);
  const targetEnd = nextMatch(TARGET_END, text);
  let done = 0;
  let searchFrom = 0;
  for (;;) {
    FORM.lastIndex = searchFrom;
    const match = FORM.exec(text);
    if (match === null) break;
    const start = match.index;
    let source = match[0];
    let node: MarkdownInline;
    if (source[0] === '[') {
      const close = labelEnd(start + 1);
      const end = text[close + 1] === '(' ? targetEnd(close + 2) : -1;
      // All "[" of a run have the same end: what is no link from the first is none from the others.
      searchFrom = start + source.length;
      if (close === start + 1 || end <= close + 2 || text[end] !== ')') continue;
      source = text.slice(start, end + 1);
      node = linkNode(source, text.slice(start + 1, close), text.slice(close + 2, end), inLabel);
    } else {
      node = markedNode(source, inLabel);
    }
    if (start > done) nodes.push({ type: 'text', text: text.slice(done, start) });
    nodes.push(node);
    done = searchFrom = start + source.length;
  }
  if (done < text.length) nodes.push({ type: 'text', text: text.slice(done) });
  return nodes;
}

/**
 * Finds the next match at or after a place, or the text's end. Asked for places in ascending order it reads the text
 * once. A search afresh from each "[" would read a long text without "]" as often as it holds a "[".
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

function linkNode(source: string, label: string, target: string, inLabel: boolean): MarkdownInline {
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

/** Whether a link shows its own address. */
export function isBareLink({ href, children: [child, ...others] }: MarkdownLinkNode): boolean {
  return child?.type === 'text' && child.text === href && others.length === 0;
}
