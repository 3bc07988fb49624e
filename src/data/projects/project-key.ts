// A project's key: the "PAY" of the issue "PAY-12".

const FULL = 3;
const LEAST = 2;
export const KEY_MAX_LENGTH = 6;

export const isProjectKey = (key: string) => /^[A-Z][A-Z0-9]{1,5}$/.test(key);

/** A key that fits the name, or an empty text. */
export function suggestKey(name: string): string {
  const words = name.split(/\s+/).map(keyPart).filter(Boolean);
  const [first = ''] = words;
  const initials = first.length < LEAST && words.length > 1;
  const key = (initials ? words.map(([letter]) => letter).join('') : first).slice(0, FULL);
  return key.length < LEAST ? '' : key;
}

/** What of a word can stand in a key, which begins with a letter. */
const keyPart = (word: string) =>
  word
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .replace(/^\d+/, '');
