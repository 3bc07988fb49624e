// How the words of one person are written down.
import { isRecord, listOf, recordOf } from '@/lib/wire-data';

import { isDraft, isEmptyDraft, joinDrafts } from './draft';

/** What was kept, by the key of its box or form. */
export type Words = ReadonlyMap<string, object>;

export const wordsToText = (words: Words) => JSON.stringify([...words], onlyArrivedFiles);

/** Leaves out files that were still being uploaded: an upload ends with the app. */
const onlyArrivedFiles = (field: string, value: unknown) =>
  field === 'attachments' ? listOf(value).filter((file) => recordOf(file).id !== undefined) : value;

/** Throws for a text that was cut off or is no JSON. */
export function wordsFromText(text: string): Words {
  const entries = listOf(JSON.parse(text)).flatMap((entry) => {
    const [key, value] = listOf(entry);
    return typeof key === 'string' && isRecord(value) ? [[key, afterRestart(value)] as const] : [];
  });
  return new Map(entries.filter(([, value]) => !isDraft(value) || !isEmptyDraft(value)));
}

/** Puts back into the box what was leaving it when the app ended, as it may be nowhere else. */
function afterRestart(value: object): object {
  if (!isDraft(value)) return value;
  const { leaving = [], ...draft } = value;
  return [...leaving, draft].reduce(joinDrafts);
}
