const BEFORE_A_WORD = /[\s\-_/.#:@]/;

/** How well a text matches what was typed: higher is better, undefined is no match. No words match everything, with 0. */
export const fuzzyScore = (query: string, text: string) => fuzzyScorer(query)(text.toLowerCase());

/** The same for thousands of texts. They must be in lower case. */
export function fuzzyScorer(query: string) {
  const words = query.toLowerCase().match(/\S+/g) ?? [];
  return (lower: string): number | undefined => {
    let total = 0;
    for (const word of words) {
      const score = wholeWord(word, lower) ?? lettersInOrder(word, lower);
      if (score === undefined) return undefined;
      total += score;
    }
    return total;
  };
}

const startsWord = (text: string, at: number) => at === 0 || BEFORE_A_WORD.test(text.charAt(at - 1));

/** A match counts most when it comes early in a short text. */
function wholeWord(word: string, text: string) {
  const at = text.indexOf(word);
  if (at < 0) return undefined;
  const bonus = (startsWord(text, at) ? 200 : 0) + (at === 0 ? 100 : 0);
  return 1000 - Math.min(at, 500) - Math.min(text.length, 250) / 10 + bonus;
}

function lettersInOrder(word: string, text: string) {
  let score = 0;
  let from = 0;
  for (const letter of word) {
    const at = text.indexOf(letter, from);
    if (at < 0) return undefined;
    score += 1 + (from > 0 && at === from ? 15 : 0) + (startsWord(text, at) ? 10 : 0);
    from = at + letter.length;
  }
  return score;
}
