// How the words of one person are written down.
import { isRecord, listOf } from '@/lib/wire-data';

import { isDraft, isEmptyDraft, joinDrafts } from './draft';

/** What was kept, by the key of its box or form. */
export type Words = ReadonlyMap<string, object>;

/** Choices without words end with their form. */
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
