// Mentions ("@Ada Moor") and references ("#PAY-12") in a chat text. In the text they are plain words, and what they
// stand for is sent beside it. So each place that draws or sends a text looks for them anew.
import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';

import type { MessageCard, MessageRef } from './records';

export interface ChatToken {
  kind: 'person' | 'ref';
  /** The places of the token's sign and of the character after its last letter. */
  start: number;
  end: number;
  /** The token names somebody or something that is known here. */
  resolved: boolean;
  /** The name without the sign. For a token that is not resolved, the word as it was typed. */
  label: string;
  id?: string;
  refKind?: MessageRef['kind'];
}

/** What stands after the "#". */
export function refLabel({ kind, title, project_key = '', number }: Omit<MessageCard, 'id' | 'access'>): string {
  if (kind === 'issue') return `${project_key}-${number ?? ''}`;
  if (kind === 'pull') return `${project_key}!${number ?? ''}`;
  return title || 'session';
}

type Known = Pick<ChatToken, 'label' | 'id' | 'refKind'>;

/** "Ops Lead" is tried before "Ops". Somebody without a name can't be meant. */
const longestFirst = (known: Known[]) =>
  known.filter(({ label }) => label !== '').sort((a, b) => b.label.length - a.label.length);

export function chatTokens(text: string, people: Member[], refs: MessageCard[]): ChatToken[] {
  const signs = /[@#]/g;
  if (!signs.test(text)) return [];
  const names = longestFirst(people.map((person) => ({ label: displayName(person), id: person.id })));
  const labels = longestFirst(refs.map((ref) => ({ label: refLabel(ref), id: ref.id, refKind: ref.kind })));

  const tokens: ChatToken[] = [];
  signs.lastIndex = 0;
  for (let sign = signs.exec(text); sign; sign = signs.exec(text)) {
    const token =
      sign[0] === '@' ? tokenAt(text, sign.index, 'person', names) : tokenAt(text, sign.index, 'ref', labels);
    if (!token) continue;
    tokens.push(token);
    signs.lastIndex = token.end;
  }
  return tokens;
}

function tokenAt(text: string, start: number, kind: ChatToken['kind'], known: Known[]): ChatToken | undefined {
  const isAt = kind === 'person' ? isNameAt : isLabelAt;
  const named = known.find(({ label }) => isAt(text, start + 1, label));
  if (named) return { kind, start, end: start + 1 + named.label.length, resolved: true, ...named };
  if (start > 0 && !/\s/.test(text.charAt(start - 1))) return undefined;
  const label = wordAt(text, start + 1);
  return label ? { kind, start, end: start + 1 + label.length, resolved: false, label } : undefined;
}

/**
 * Compares only a piece as long as the name. In lower case a text can become longer, and its letters would stand
 * elsewhere.
 */
function isNameAt(text: string, at: number, name: string): boolean {
  const end = at + name.length;
  return text.slice(at, end).toLowerCase() === name.toLowerCase() && !/^[\p{L}\p{N}_]/u.test(text.slice(end, end + 2));
}

function isLabelAt(text: string, at: number, label: string): boolean {
  const end = at + label.length;
  return text.startsWith(label, at) && !/^[\p{L}\p{N}_-]/u.test(text.slice(end, end + 2));
}

/** A word may hold "-", "!", "." and "/", but does not end with them. */
function wordAt(text: string, at: number): string | undefined {
  const word = /(?:[-!./]*[\p{L}\p{N}_])+/uy;
  word.lastIndex = at;
  return word.exec(text)?.[0];
}

export const resolvedLabels = (tokens: ChatToken[], kind: ChatToken['kind']) =>
  new Set(tokens.filter((token) => token.resolved && token.kind === kind).map(({ label }) => label));

/** The tokens of a sent message: what the reader may open, and who was meant. */
export const sentTokens = (text: string, people: Member[], refs: MessageCard[]) =>
  chatTokens(
    text,
    people,
    refs.filter(({ access }) => access),
  ).filter(({ resolved }) => resolved);
