import { codeFollower } from '@/ui/richtext/markdown-lines';

/** The most of a streamed reply that is drawn: a word must cost the same however long the reply has grown. */
export const STREAM_TAIL = 4000;

const THINKING_TAIL = 220;

/**
 * Reads a text that grows, and gives its end from the start of a line where there is one. Code that began before the
 * end stays code.
 */
export function tailReader(limit = STREAM_TAIL): (text: string) => string {
  let read = '';
  let follow = codeFollower();
  let opening: string | undefined;
  /** Where the line begins up to which the text was followed. */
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
