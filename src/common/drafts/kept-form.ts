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
  /** Some of it is the person's. */
  written: boolean;
  /** They wrote it before this opening. */
  found: boolean;
  startAfresh: () => void;
  /** What somebody else has put meanwhile where the person is writing. Until they choose, nothing should be saved. */
  theirs?: Partial<Form>;
  takeTheirs: () => void;
  keepMine: () => void;
  /** Runs what sends the form. A success takes out only what was sent. A run that gives false has failed, and told so. */
  send: <Answer>(run: () => Promise<Answer>) => Promise<Answer>;
  /** Fails when the hub, asked anew, has words there of which the phone has not heard yet. */
  checkLatest: (read: () => Promise<Form | undefined>) => Promise<void>;
}

const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const fieldsWhere = <Form extends object>(fields: Partial<Form>, holds: (field: keyof Form) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => holds(field as keyof Form))) as Partial<Form>;

const isEmpty = (fields: object) => Object.keys(fields).length === 0;

const NOTHING: Kept<object> = { typed: {}, over: {} };

/** Does what takes the person's words away, and offers them back. */
export function withUndo(key: string, takeAway: () => void) {
  const drawer = ownDrawer();
  const words = wordsAt(key);
  takeAway();
  showToast('Your words were taken out', 'info', { label: 'Undo', onPress: () => keepWords(key, words, drawer) });
}

interface FormOptions<Form> {
  /** The form changes what others change as well: `blank` is what the hub has by now. */
  edits?: boolean;
  /** What was typed into these fields counts only while they open with the same values as then. */
  bound?: readonly (keyof Form)[];
  /** Another number for each opening, where the form outlives its sheet. */
  opening?: number;
}

/** `blank` is the form without the person's words. Fields that they have not touched follow it. */
export function useKeptForm<Form extends object>(
  key: string,
  blank: Form,
  { edits = false, bound = [], opening = 0 }: FormOptions<Form> = {},
): KeptForm<Form> {
  // Whoever has just begun to write needs no word about it.
  const [begunIn, setBegunIn] = useState<number>();
  const kept = useDrawer(({ words }) => (words.get(key) ?? NOTHING) as Kept<Form>);
  const isLeft = ({ over }: Kept<Form>, field: keyof Form) => bound.includes(field) && !same(over[field], blank[field]);
  const typed = fieldsWhere(kept.typed, (field) => !isLeft(kept, field) && !same(kept.typed[field], blank[field]));
  const theirsIn = (now: Form) =>
    fieldsWhere(now, (field) => edits && field in typed && !same(kept.over[field], now[field]));
  const theirs = theirsIn(blank);

  /** Without `over` the person writes over what stands there by now. */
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
      // Else the person would send the same words again.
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
