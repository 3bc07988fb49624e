import type { MarkdownInline } from './markdown-tree';
import { withoutStops } from './parse-inline';

/** Without a path, names with other ends are mostly files or code. */
const ENDS =
  'com|org|net|edu|gov|io|dev|app|ai|eu|uk|ie|de|at|ch|fr|be|nl|lu|es|pt|it|dk|se|no|fi|pl|cz|us|ca|mx|br|au|nz|in|jp|kr';
const NAMES = '(?:[\\p{L}\\d-]+\\.)+';
/** A ")" belongs to an address only after its "(". */
const REST = '(?:[^\\s<>()]|\\([^\\s<>()]*\\))*';
const WEB = `(?:[Hh][Tt]{2}[Pp][Ss]?://|[Ww]{3}\\.)(?=[\\p{L}\\d])${REST}`;
const MAIL = `(?<mail>[\\p{L}\\d][\\p{L}\\d._%+-]*@${NAMES}\\p{L}{2,})`;
const SITE = `${NAMES}(?:(?:${ENDS})(?!\\.?[\\p{L}\\d-])|[a-z]{2,}(?=/[\\p{L}\\d]))(?:[/?#]${REST})?`;
/** Names are read from their first letter only. A long one would be read again from each. */
const START = '(?<=(?:^|[^\\p{L}\\d._%+@/-])-?)';
const ADDRESS = new RegExp(`${WEB}|${START}(?:${MAIL}|${SITE})`, 'gu');
/** More parts than nearly any text has. A server's log may hold thousands of addresses, which take seconds to draw. */
const PARTS = 1500;

/** The parts of a text that is no markdown, such as a plain mail: its words, and its addresses as links. */
export function findAddresses(text: string): MarkdownInline[] {
  const parts: MarkdownInline[] = [];
  let done = 0;
  for (const { 0: found, index, groups } of text.matchAll(ADDRESS)) {
    if (parts.length >= PARTS) break;
    // Without markdown a "_" at the end is the address's own, unless another one stands before the address.
    const address = withoutStops(found, text[index - 1] === '_' ? '' : '_');
    const scheme = groups?.mail ? 'mailto:' : /^https?:/i.test(address) ? '' : 'https://';
    if (index > done) parts.push({ type: 'text', text: text.slice(done, index) });
    parts.push({ type: 'link', href: scheme + address, children: [{ type: 'text', text: address }] });
    done = index + address.length;
  }
  if (done < text.length) parts.push({ type: 'text', text: text.slice(done) });
  return parts;
}
