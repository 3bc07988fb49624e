// What this phone knows of a draft on the hub. It saves there, but never over words that it has not read.
import type { DraftText } from '@/data/mail/records';

import { changeOf, fieldsOf } from './draft-fields';

/**
 * If the hub was last heard of so long ago, the person may have gone on writing elsewhere, with the form still open
 * here.
 */
const ASK_AGAIN_AFTER_MS = 10_000;

export const textOf = (draft: DraftText) => JSON.stringify(changeOf(fieldsOf(draft)).body);

export type HubCopy = ReturnType<typeof createHubCopy>;

export function createHubCopy(
  draft: DraftText,
  read: () => Promise<DraftText>,
  patch: (body: DraftText) => Promise<DraftText>,
  onChanged: () => void,
) {
  let heardAt = Date.now();
  let changedElsewhere = false;
  const copy = {
    /** The texts that the hub may hold: the last one that was read or saved, and those sent since without an answer. */
    known: [textOf(draft)],

    /** Throws when somebody has written in the draft elsewhere. */
    async look(): Promise<void> {
      if (!changedElsewhere && Date.now() - heardAt > ASK_AGAIN_AFTER_MS) {
        changedElsewhere = !copy.known.includes(textOf(await read()));
        heardAt = Date.now();
        if (changedElsewhere) onChanged();
      }
      if (changedElsewhere) throw new Error('The draft was changed elsewhere.');
    },

    async save(body: DraftText): Promise<void> {
      await copy.look();
      copy.known.push(JSON.stringify(body));
      // The hub may have tidied the words.
      copy.known = [textOf(await patch(body))];
      heardAt = Date.now();
    },
  };
  return copy;
}
