// Where a line of text may end: the part of Unicode's line breaking rules that the app's texts meet.
type Kind =
  | 'space'
  | 'glue'
  | 'after'
  | 'hyphen'
  | 'dash'
  | 'slash'
  | 'stop'
  | 'close'
  | 'bracket'
  | 'open'
  | 'quote'
  | 'sign'
  | 'digit'
  | 'dots'
  | 'picture'
  | 'joined'
  | 'letter';

const KINDS: [RegExp, Kind][] = [
  [/[\u00A0\u202F\u2060\u2011]/, 'glue'],
  [/[\s]/, 'space'],
  [/[|\u2010\u2012\u2013\u00AD\u200B]/, 'after'],
  [/-/, 'hyphen'],
  [/\u2014/, 'dash'],
  [/\//, 'slash'],
  [/[,.:;]/, 'stop'],
  [/[!?}\u3001\u3002]/, 'close'],
  [/[)\]]/, 'bracket'],
  [/[([{¿¡]/, 'open'],
  [/["'«»\u2018-\u201F\u2039\u203A]/, 'quote'],
  [/[$£€+\\№±%°¢‰′″]/, 'sign'],
  [/\p{Nd}/u, 'digit'],
  [/\u2026/, 'dots'],
  [/[\p{M}\u200D\uFE0F\u{1F3FB}-\u{1F3FF}]/u, 'joined'],
  [/[\p{Extended_Pictographic}\uFFFC\u2E80-\u9FFF\uAC00-\uD7AF\uFF00-\uFFEF]/u, 'picture'],
];

const known = new Map<string, Kind>();
function kindOf(char: string): Kind {
  let kind = known.get(char);
  if (!kind) {
    kind = /[A-Za-z]/.test(char) ? 'letter' : (KINDS.find(([pattern]) => pattern.test(char))?.[1] ?? 'letter');
    known.set(char, kind);
  }
  return kind;
}

const SOLID: Kind[] = ['letter', 'digit', 'sign'];
const STAYS: Kind[] = ['close', 'bracket', 'stop', 'slash', 'glue', 'joined'];

/** Whether the next line may begin between two letters that no space parts. */
function mayPart(before: Kind, after: Kind, atWordStart: boolean): boolean {
  if (STAYS.includes(after) || ['after', 'hyphen', 'dots', 'quote'].includes(after)) return false;
  if (['glue', 'open', 'quote', 'joined'].includes(before)) return false;
  if (before === 'hyphen') return after !== 'digit' && !atWordStart;
  if (before === 'slash') return after !== 'digit';
  if (before === 'stop' || before === 'bracket') return !SOLID.includes(after);
  if (SOLID.includes(before)) return !SOLID.includes(after) && after !== 'open';
  return true;
}

/** The places at which a new line may begin, without the text's own start and end. */
export function lineBreaks(text: string): number[] {
  const places: number[] = [];
  let before: Kind | undefined;
  let beforeSpaces: Kind | undefined;
  let wordStart = 0;
  let at = 0;
  for (const char of text) {
    const kind = kindOf(char);
    if (before === 'space' && kind !== 'space') {
      if (!(STAYS.includes(kind) && kind !== 'stop') && beforeSpaces !== 'open') places.push(at);
      wordStart = at;
    } else if (before && kind !== 'space' && mayPart(before, kind, at - wordStart === 1)) places.push(at);
    if (kind !== 'space') beforeSpaces = kind === 'joined' ? beforeSpaces : kind;
    // A mark belongs to the letter under it.
    if (kind !== 'joined' || before === undefined) before = kind;
    else if (char === '\u200D') before = 'joined';
    at += char.length;
  }
  return places;
}
