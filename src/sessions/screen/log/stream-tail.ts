import { codeFollower } from '@/ui/richtext/markdown-lines';

/**
 * How many characters of a streamed reply are drawn at most, so that a word costs the same however long the reply has
 * grown.
 */
export const STREAM_TAIL = 4000;

const THINKING_TAIL = 220;

/**
 * Reads a text that grows and gives its last part, if possible from the start of a line. Code that began before that
 * part is still shown as code.
 */
export function tailReader(limit = STREAM_TAIL): (text: string) => string {
  let read = '';
  let follow = codeFollower();
  let opening: string | undefined;
  /** The place up to which the text was read: the start of a line. */
  let cut = 0;
  return (text) => {
    if (!text.startsWith(read)) {
      follow = codeFollower();
      opening = undefined;
      cut = 0;
    }
    read = text;
    const least = text.length - limit;
    if (least <= 0) return text;
    for (let end = text.indexOf('\n', cut); end !== -1 && cut < least; end = text.indexOf('\n', cut)) {
      opening = follow(text.slice(cut, end));
      cut = end + 1;
    }
    return `…\n${opening === undefined ? '' : `${opening}\n`}${text.slice(Math.max(cut, least))}`;
  };
}

export const thinkingTail = (text: string) => (text.length > THINKING_TAIL ? `…${text.slice(-THINKING_TAIL)}` : text);
