export interface HighlightPart {
  text: string;
  match: boolean;
}

/** Cuts a text at what somebody searched for, whatever its case. The parts join up to the text. */
export function highlightParts(text: string, query: string): HighlightPart[] {
  const term = query.trim().toLowerCase();
  if (term === '') return [{ text, match: false }];

  const { lower, places } = lowerCased(text);
  const parts: HighlightPart[] = [];
  const add = (from: number, to: number, match: boolean) => {
    const part = text.slice(places?.[from] ?? from, places?.[to] ?? to);
    if (part !== '') parts.push({ text: part, match });
  };

  let done = 0;
  for (let at = lower.indexOf(term); at >= 0; at = lower.indexOf(term, done)) {
    add(done, at, false);
    done = at + term.length;
    // One letter can become two in lower case. If only one of the two fits, the whole letter is marked.
    while (places && places[done] === places[done - 1]) done += 1;
    add(at, done, true);
  }
  add(done, lower.length, false);
  return parts;
}

/**
 * Some letters become longer in lower case, such as "İ". Then `places` says where each one stands in the original text.
 */
function lowerCased(text: string): { lower: string; places?: number[] } {
  const whole = text.toLowerCase();
  if (whole.length === text.length) return { lower: whole };
  let lower = '';
  const places: number[] = [];
  let at = 0;
  for (const letter of text) {
    const small = letter.toLowerCase();
    lower += small;
    places.push(...Array<number>(small.length).fill(at));
    at += letter.length;
  }
  return { lower, places: [...places, at] };
}
