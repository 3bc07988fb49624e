// A word that begins with one of a few signs opens a list of suggestions while the caret is in it.
import { clamp } from '@/lib/clamp';
import type { IconName } from '@/ui/components/marks/icon-paths';

export type TriggerKind = 'command' | 'file' | 'pull' | 'issue' | 'skill';

export interface TriggerWord {
  kind: TriggerKind;
  /** The letters between the sign and the caret. */
  query: string;
  /** The place of the sign. */
  start: number;
  /** The place of the caret. Letters behind it don't belong to the trigger. */
  end: number;
}

/** Where a box writes to. Before there is a session, the project, the device and the login may be known already. */
export interface BoxPlaces {
  threadId?: string;
  projectId?: string;
  machineId?: string;
  account?: string;
}

export const TRIGGER_KEYS: Record<TriggerKind, { key: string; title: string; icon: IconName }> = {
  command: { key: '/', title: 'Commands and skills', icon: 'command' },
  file: { key: '@', title: 'Files and folders', icon: 'file' },
  pull: { key: '#', title: 'Pull requests', icon: 'pullRequest' },
  issue: { key: '!', title: 'Issues', icon: 'issues' },
  skill: { key: '$', title: 'Skills', icon: 'layers' },
};

const BLANKS = ' \n\t\r';
const REFERENCE = /^(?:[\p{L}\p{N}][\p{L}\p{N}_-]*)?$/u;
const SKILL_NAME = /^(?:[\p{L}\p{N}][\p{L}\p{N}:_-]*)?$/u;
const CURRENCY = /^\p{Sc}$/u;
const AMOUNT = /^\.?\d[\d,._]*(?:[kmbt]|e\d+)?[.,;:!?)]*$/i;

export function triggerAt(text: string, caret: number): TriggerWord | undefined {
  const end = clamp(caret, 0, text.length);
  let [start, wordEnd] = [end, end];
  while (start > 0 && !BLANKS.includes(text.charAt(start - 1))) start -= 1;
  while (wordEnd < text.length && !BLANKS.includes(text.charAt(wordEnd))) wordEnd += 1;

  const [sign = ''] = text.slice(start, end);
  const query = text.slice(start + sign.length, end);
  const kind = kindOf(sign, query, text.slice(start + 1, wordEnd));
  return kind && { kind, query, start, end };
}

function kindOf(sign: string, query: string, wholeWord: string): TriggerKind | undefined {
  // A word with a second slash is a path, not a command.
  if (sign === '/') return wholeWord.includes('/') ? undefined : 'command';
  if (sign === '@') return 'file';
  if (sign === '#' && REFERENCE.test(query)) return 'pull';
  if (sign === '!' && REFERENCE.test(query)) return 'issue';
  return CURRENCY.test(sign) && SKILL_NAME.test(query) && !AMOUNT.test(query) ? 'skill' : undefined;
}

/** When somebody has closed the list, it stays closed for as long as text and caret give this same mark. */
export const closedKey = (text: string, caret: number) => `${caret}:${text}`;

/** The trigger at the caret, if this box has something to offer for it. */
export function boxTrigger(text: string, caret: number, { threadId, projectId }: BoxPlaces, closed?: string) {
  if (closed === closedKey(text, caret)) return undefined;
  const trigger = triggerAt(text, caret);
  return threadId || (projectId && trigger?.kind !== 'file') ? trigger : undefined;
}

export const atMessageStart = (text: string, { start }: TriggerWord) => text.slice(0, start).trim() === '';

export function replaceTrigger(text: string, { start, end }: TriggerWord, insert: string) {
  const doubleSpace = insert.endsWith(' ') && text[end] === ' ';
  return {
    text: text.slice(0, start) + insert + text.slice(doubleSpace ? end + 1 : end),
    caret: start + insert.length,
  };
}
