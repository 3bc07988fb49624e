const REPLY_HEADER = /^On .{0,200}wrote:\s*$/;
const DIVIDER = /^-{5,} ?(Original|Forwarded) [Mm]essage ?-{5,}/;

export const isQuoteLine = (line: string) => /^\s*>/.test(line);

/** Splits a plain mail into what is new and the older mails that it quotes at its end. */
export function splitQuoted(text: string): { fresh: string; quoted: string } {
  const lines = text.replaceAll('\r\n', '\n').split('\n');
  const header = lines.findIndex((line) => REPLY_HEADER.test(line) || DIVIDER.test(line));
  const at = Math.min(header < 0 ? lines.length : header, closingQuote(lines));
  if (at === 0 || at === lines.length) return { fresh: text.trimEnd(), quoted: '' };
  return { fresh: lines.slice(0, at).join('\n').trimEnd(), quoted: lines.slice(at).join('\n').trim() };
}

/**
 * Where the quote at the end of the text begins; the text's length when there is none. The search goes from the end,
 * since long mails have many quotes.
 */
function closingQuote(lines: string[]): number {
  let start = lines.length;
  for (let at = lines.length - 1; at >= 0; at -= 1) {
    const line = lines[at]!;
    if (isQuoteLine(line)) start = at;
    else if (line.trim() !== '') break;
  }
  return start;
}
