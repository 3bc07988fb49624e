// What this phone knows of a draft on the hub. It saves there, but never over words that it has not read.
import type { DraftText } from '@/data/mail/records';

import { changeOf, fieldsOf } from './draft-fields';

/**
 * If the hub was last heard of so long ago, the person may have gone on writing elsewhere, with the form still open
 * here.
 */
const ASK_AGAIN_AFTER_MS = 10_000;

export const textOf = (draft: DraftText) => JSON.stringify(changeOf(fieldsOf(draft)).body);

export class HubCopy {
  /** The texts that the hub may hold: the last one that was read or saved, and those sent since without an answer. */
  known: string[];
  changedElsewhere = false;
  #heardAt = Date.now();
  readonly #read;
  readonly #patch;
  readonly #onChanged;

  constructor(
    draft: DraftText,
    read: () => Promise<DraftText>,
    patch: (body: DraftText) => Promise<DraftText>,
    onChanged: () => void,
  ) {
    this.known = [textOf(draft)];
    this.#read = read;
    this.#patch = patch;
    this.#onChanged = onChanged;
  }

  async save(body: DraftText) {
    if (!this.changedElsewhere && Date.now() - this.#heardAt > ASK_AGAIN_AFTER_MS) {
      this.changedElsewhere = !this.known.includes(textOf(await this.#read()));
      if (this.changedElsewhere) this.#onChanged();
    }
    if (this.changedElsewhere) throw new Error('The draft was changed elsewhere.');
    this.known.push(JSON.stringify(body));
    // The hub may have tidied the words.
    this.known = [textOf(await this.#patch(body))];
    this.#heardAt = Date.now();
  }
}
