const REPLY_HEADER = /^On .{0,200}wrote:\s*$/;
const DIVIDER = /^-{5,} ?(Original|Forwarded) [Mm]essage ?-{5,}/;
/** What stands below such a line is a signature, or what a company or a mailing list puts under each mail. */
const FOOTER = /^(--|_{5,})\s*$/;
/** A quoted line that a mail program has cut in two. What it cuts off has no mark; an answer mostly begins with a capital. */
const CUT = /^\s*>.{60,78}[^\s.?!:]\s*\n\p{Ll}/u;

export const isQuoteLine = (line: string) => /^\s*>/.test(line);
const beginsQuote = (line: string) => REPLY_HEADER.test(line) || DIVIDER.test(line);

/** Splits a plain mail into what is new and the older mails that it quotes. `below` is what is new under the quote. */
export function splitQuoted(text: string): { fresh: string; quoted: string; below?: string } {
  const lines = text.replaceAll('\r\n', '\n').split('\n');
  const header = lines.findIndex(beginsQuote);
  let [start, end] = [header, endOfQuote(lines, header)];
  // Answers between the lines of a quote can't be read without them.
  if (header < 0 || lines.slice(end).some(isQuoteLine)) [start, end] = [closingQuote(lines), lines.length];
  if (header === 0 || start === 0 || start === lines.length) return { fresh: text.trimEnd(), quoted: '' };
  const part = (from: number, to?: number) => lines.slice(from, to).join('\n').trimEnd();
  return { fresh: part(0, start), quoted: part(start, end).trim(), below: part(end) || undefined };
}

/** New words end a quote only if its lines are marked with ">". Any other goes on to the end of the text. */
function endOfQuote(lines: string[], header: number): number {
  let marked = false;
  const isCutOff = (at: number) => CUT.test(`${lines[at - 1]}\n${lines[at]}`) && isQuoteLine(lines[at + 1] ?? '');
  for (let at = header + 1; at < lines.length; at += 1) {
    const line = lines[at]!;
    if (isQuoteLine(line)) marked = true;
    else if (beginsQuote(line)) marked = false;
    else if (line.trim() !== '' && !isCutOff(at)) return marked && !FOOTER.test(line) ? at : lines.length;
  }
  return lines.length;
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
