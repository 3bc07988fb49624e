// How the words of one person are written down.
import { isRecord, listOf } from '@/lib/wire-data';

import { isDraft, isEmptyDraft, joinDrafts } from './draft';

/** What was kept, by the key of its box or form. */
export type Words = ReadonlyMap<string, object>;

/** What a person has entered in a form. */
export interface FormWords {
  words: Record<string, string>;
  /** Everything else that they have chosen. It goes with the last word, and is never written down alone. */
  choices: Record<string, unknown>;
  /** What stood in these choices before. */
  over: Record<string, unknown>;
  /** What has stood in the fields with the person's knowledge, newest last. Only in the edit of what others edit as well. */
  seen?: object[];
}

const isWritten = (value: object) => isDraft(value) || !('words' in value) || Object.keys(value.words!).length > 0;

export const wordsToText = (words: Words) => JSON.stringify([...words].filter(([, value]) => isWritten(value)));

/** Throws for a text that was cut off or is no JSON. */
export function wordsFromText(text: string): Words {
  const entries = listOf(JSON.parse(text)).flatMap((entry) => {
    const [key, value] = listOf(entry);
    return typeof key === 'string' && isRecord(value) ? [[key, afterRestart(value)] as const] : [];
  });
  return new Map(entries.filter(([, value]) => !isDraft(value) || !isEmptyDraft(value)));
}

/**
 * Puts back into the box what was leaving it when the app ended, as it may be nowhere else. An upload ends with the app,
 * and can be tried again.
 */
function afterRestart(value: object): object {
  // Forms were once kept in one piece.
  if ('typed' in value)
    return { words: value.typed, choices: {}, over: {}, ...('seen' in value && { seen: value.seen }) };
  if (!isDraft(value)) return value;
  const { leaving = [], ...draft } = value;
  const { attachments, ...words } = [...leaving, draft].reduce(joinDrafts);
  return { ...words, attachments: attachments.map((file) => (file.id ? file : { error: 'Not uploaded', ...file })) };
}
