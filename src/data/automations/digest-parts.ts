const TITLE = /^\*\*[^*]+\*\*\s*·\s*/;

/** Parts the line that says what time a digest is about from the rest. The digest's title is left out. */
export function digestParts(text: string): { range: string; body: string } {
  const [first = '', ...others] = text.split('\n\n');
  return others.length === 0
    ? { range: '', body: text }
    : { range: first.replace(TITLE, ''), body: others.join('\n\n') };
}
