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
  // Not in "120*80*60" or "Kolleg*innen", nor in "*.log and *.tmp".
  /(?<![A-Za-z0-9À-ɏ])\*(?![\s./])[^*]*[^*\s]\*(?!\d)/,
  /(?<![A-Za-z0-9_])_[^_\s][^_]*_(?![A-Za-z0-9_])/,
  // A "]" belongs to a label, and a ")" to an address, only after its "[" or "(".
  /\[((?!\])[^\][]*(?:\[[^\][]*\][^\][]*)*)\]\(((?!\))[^\s()]*(?:\([^\s()]*\)[^\s()]*)*)\)/,
  /https?:\/\/[^\s<>).…](?:\([^\s<>()]*\)|[^\s<>)])*/,
];
const FORM = new RegExp(FORMS.map(({ source }) => source).join('|'), 'g');
const WEB_ADDRESS = /^(?:https?:\/\/|mailto:)/i;
/** After an address, these characters belong to the sentence. */
const STOPS = '.,:;!?…\'"’”»*_]';

/** Reads the parts of a text. Inside the label of a link, other links stay text. */
export function parseInline(text: string, inLabel = false): MarkdownInline[] {
  const nodes: MarkdownInline[] = [];
  let done = 0;
  let from = 0;
  for (let form = formAfter(from, text); form; form = formAfter(from, text)) {
    const start = form.index;
    const [found, label = '', target] = form;
    const source = found.startsWith('http') ? withoutStops(found) : found;
    from = start + source.length;
    if (start > done) nodes.push({ type: 'text', text: text.slice(done, start) });
    nodes.push(target ? linkNode(source, label, target, inLabel) : markedNode(source, inLabel));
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
