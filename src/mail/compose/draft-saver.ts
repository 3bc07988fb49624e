// Keeps the hub's copy of a draft up to date while it is written. All requests of one draft go in turn, and each carries
// the newest words: an older save can never win, nor reach a draft that has been sent or thrown away.
import { createStore } from 'zustand';

import type { DraftText } from '@/data/mail/records';

import type { DraftFields } from './draft-fields';
import { changeOf } from './draft-fields';

export const SAVE_AFTER_MS = 700;

export interface DraftState {
  fields: DraftFields;
  /** The hub has everything that the fields say. */
  saved: boolean;
  /** Set from the press on, and for good once it has worked. While it is set nothing can be changed. */
  ending?: 'send' | 'discard';
}

export class DraftSaver {
  readonly store;
  readonly #patch;
  #turn: Promise<unknown> = Promise.resolve();
  #timer?: ReturnType<typeof setTimeout>;

  constructor(
    fields: DraftFields,
    patch: (body: DraftText) => Promise<unknown>,
    { saved = true, ending }: Partial<Omit<DraftState, 'fields'>> = {},
  ) {
    this.store = createStore<DraftState>(() => ({ fields, saved, ending }));
    this.#patch = patch;
  }

  change(change: Partial<DraftFields>) {
    const { fields, ending } = this.store.getState();
    if (ending) return;
    this.store.setState({ fields: { ...fields, ...change }, saved: false });
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.saveNow(), SAVE_AFTER_MS);
  }

  async send(post: (save: () => Promise<unknown>) => Promise<unknown>) {
    if (changeOf(this.store.getState().fields).problem) return;
    await this.#end('send', () => post(() => this.#save()));
  }

  discard(remove: () => Promise<unknown>) {
    return this.#end('discard', remove);
  }

  /** Saves what is new, with those addresses that can be read. Call it when the person has left. */
  leave() {
    return this.#inTurn(async () => {
      const { saved, ending } = this.store.getState();
      if (!saved && !ending) await this.#save();
    });
  }

  /** The same while they write: a half-typed address is waited for. After a failure the fields still count as unsaved. */
  async saveNow() {
    if (!changeOf(this.store.getState().fields).problem) await this.leave().catch(() => {});
  }

  async #save() {
    const { fields } = this.store.getState();
    await this.#patch(changeOf(fields).body);
    if (this.store.getState().fields === fields) this.store.setState({ saved: true });
  }

  async #end(ending: DraftState['ending'], request: () => Promise<unknown>) {
    if (this.store.getState().ending) return;
    this.store.setState({ ending });
    await this.#inTurn(() =>
      request().catch((error: unknown) => {
        this.store.setState({ ending: undefined });
        throw error;
      }),
    );
  }

  #inTurn(job: () => Promise<unknown>) {
    clearTimeout(this.#timer);
    const done = this.#turn.then(job);
    this.#turn = done.catch(() => {});
    return done;
  }
}
