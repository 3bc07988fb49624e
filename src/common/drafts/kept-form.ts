// A form or sheet whose words outlive it, until a send has worked or the person starts afresh.
import { useState } from 'react';

import { hasReached } from '@/core/hub/client/api-error';
import { whenArrived } from '@/core/hub/post-once';
import { showToast } from '@/ui/components/toasts';

import { keepWords, ownDrawer, useDrawer, wordsAt } from './kept-words';

interface Kept<Form> {
  /** The fields that the person has changed. */
  typed: Partial<Form>;
  /** What stood in them when the person began to write over it. */
  over: Partial<Form>;
}

export interface KeptForm<Form> {
  form: Form;
  change: (fields: Partial<Form>) => void;
  /** The person has written some of what the form shows. */
  written: boolean;
  /** They wrote it before the form was opened this time. */
  found: boolean;
  startAfresh: () => void;
  /**
   * What somebody else has written meanwhile into the fields in which the person is writing. Nothing should be saved
   * until the person has chosen.
   */
  theirs?: Partial<Form>;
  takeTheirs: () => void;
  keepMine: () => void;
  /**
   * Runs the function that sends the form. After a success only what was sent leaves the form. A function that gives
   * false has failed, and has said so itself.
   */
  send: <Answer>(run: () => Promise<Answer>) => Promise<Answer>;
  /** Asks the hub once more, and fails when it has words in these fields that the phone did not know of. */
  checkLatest: (read: () => Promise<Form | undefined>) => Promise<void>;
}

const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const fieldsWhere = <Form extends object>(fields: Partial<Form>, holds: (field: keyof Form) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => holds(field as keyof Form))) as Partial<Form>;

const isEmpty = (fields: object) => Object.keys(fields).length === 0;

const NOTHING: Kept<object> = { typed: {}, over: {} };

/** Does something that takes away the person's words, and offers an undo. */
export function withUndo(key: string, takeAway: () => void) {
  const drawer = ownDrawer();
  const words = wordsAt(key);
  takeAway();
  showToast('Your words were taken out', 'info', { label: 'Undo', onPress: () => keepWords(key, words, drawer) });
}

interface FormOptions<Form> {
  /** The form edits something that other people edit as well, and `blank` is what the hub has by now. */
  edits?: boolean;
  /** Words in these fields are found again only when the form opens with the same values in them as before. */
  bound?: readonly (keyof Form)[];
  /** For a form that outlives its sheet: another number for each opening. */
  opening?: number;
}

/** `blank` is the form without the person's words. Fields that they have not touched follow it. */
export function useKeptForm<Form extends object>(
  key: string,
  blank: Form,
  { edits = false, bound = [], opening = 0 }: FormOptions<Form> = {},
): KeptForm<Form> {
  // Whoever has only just begun to write needs no note about older words.
  const [begunIn, setBegunIn] = useState<number>();
  const kept = useDrawer(({ words }) => (words.get(key) ?? NOTHING) as Kept<Form>);
  const isLeft = ({ over }: Kept<Form>, field: keyof Form) => bound.includes(field) && !same(over[field], blank[field]);
  const typed = fieldsWhere(kept.typed, (field) => !isLeft(kept, field) && !same(kept.typed[field], blank[field]));
  const theirsIn = (now: Form) =>
    fieldsWhere(now, (field) => edits && field in typed && !same(kept.over[field], now[field]));
  const theirs = theirsIn(blank);

  /** `over` is what stood in the fields when the person began. Without it, that is what stands there now. */
  function write(next: Partial<Form>, over: Partial<Form> = {}) {
    const changed = fieldsWhere(next, (field) => !same(next[field], blank[field]));
    const under = fieldsWhere({ ...blank, ...over }, (field) => field in changed);
    keepWords(key, isEmpty(changed) ? undefined : { typed: changed, over: under });
  }

  function change(fields: Partial<Form>) {
    const before = wordsAt<Kept<Form>>(key);
    if (!before) setBegunIn(opening);
    const { typed: own, over } = before ?? (NOTHING as Kept<Form>);
    const stillOwn = fieldsWhere(own, (field) => !isLeft({ typed: own, over }, field));
    write(
      { ...stillOwn, ...fields },
      fieldsWhere(over, (field) => field in stillOwn),
    );
  }

  async function send<Answer>(run: () => Promise<Answer>): Promise<Answer> {
    const drawer = ownDrawer();
    const sent: Partial<Form> = wordsAt<Kept<Form>>(key)?.typed ?? {};
    const end = () => {
      const now = wordsAt<Kept<Form>>(key, drawer);
      if (!now) return;
      const since = fieldsWhere(now.typed, (field) => !same(now.typed[field], sent[field]));
      keepWords(key, isEmpty(since) ? undefined : { typed: since, over: { ...now.over, ...sent } }, drawer);
    };
    try {
      const answer = await run();
      if (answer !== false) end();
      return answer;
    } catch (error) {
      if (hasReached(error)) end();
      // Without this the person would find the words in the form, and send them again.
      whenArrived(error, () => {
        end();
        showToast('What you sent had arrived after all');
      });
      throw error;
    }
  }

  async function checkLatest(read: () => Promise<Form | undefined>) {
    const now = await read();
    if (now && !isEmpty(theirsIn(now))) throw new Error('Changed meanwhile: look at it again, and choose.');
  }

  return {
    form: { ...blank, ...typed },
    change,
    written: !isEmpty(typed),
    found: !isEmpty(typed) && begunIn !== opening,
    startAfresh: () => withUndo(key, () => keepWords(key, undefined)),
    theirs: isEmpty(theirs) ? undefined : theirs,
    takeTheirs: () =>
      withUndo(key, () =>
        write(
          fieldsWhere(typed, (field) => !(field in theirs)),
          kept.over,
        ),
      ),
    keepMine: () => write(typed),
    send,
    checkLatest,
  };
}
