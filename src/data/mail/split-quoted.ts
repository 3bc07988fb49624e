const REPLY_HEADER = /^On .{0,200}wrote:\s*$/;
const DIVIDER = /^-{5,} ?(Original|Forwarded) [Mm]essage ?-{5,}/;

export const isQuoteLine = (line: string) => /^\s*>/.test(line);

/** Parts what is new in a plain mail from the older mails quoted at its end. */
export function splitQuoted(text: string): { fresh: string; quoted: string } {
  const lines = text.replaceAll('\r\n', '\n').split('\n');
  const header = lines.findIndex((line) => REPLY_HEADER.test(line) || DIVIDER.test(line));
  const at = Math.min(header < 0 ? lines.length : header, closingQuote(lines));
  if (at === 0 || at === lines.length) return { fresh: text.trimEnd(), quoted: '' };
  return { fresh: lines.slice(0, at).join('\n').trimEnd(), quoted: lines.slice(at).join('\n').trim() };
}

/** Where the quote begins with which the text ends, or its length. From the end, since long mails quote many times. */
function closingQuote(lines: string[]): number {
  let start = lines.length;
  for (let at = lines.length - 1; at >= 0; at -= 1) {
    const line = lines[at]!;
    if (isQuoteLine(line)) start = at;
    else if (line.trim() !== '') break;
  }
  return start;
}
