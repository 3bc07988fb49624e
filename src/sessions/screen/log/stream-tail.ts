/** The most of a streamed reply that is drawn: a word must cost the same however long the reply has grown. */
export const STREAM_TAIL = 4000;

const THINKING_TAIL = 220;

/** The end of a text, from the start of a line where there is one. */
export function streamTail(text: string, limit = STREAM_TAIL): string {
  if (text.length <= limit) return text;
  const tail = text.slice(-limit);
  return `…\n${tail.slice(tail.indexOf('\n') + 1)}`;
}

export const thinkingTail = (text: string) => (text.length > THINKING_TAIL ? `…${text.slice(-THINKING_TAIL)}` : text);
