// A form whose words outlive it, until a send has worked or the person starts afresh. Its choices end with it.
import { useRef, useState } from 'react';

import type { Doubt } from '@/core/hub/changes/doubts';
import { doubtOf, whenArrived } from '@/core/hub/changes/doubts';
import { ApiError } from '@/core/hub/client/api-error';
import { showToast } from '@/ui/components/toasts';

import { keepWords, ownDrawer, useDrawer, whileSending, wordsAt } from './draft-store';

/** What is kept from one opening of a form to the next. */
interface Kept<Form> {
  typed: Partial<Form>;
  /** What has stood in these fields with the person's knowledge, newest last. Only for fields that others edit as well. */
  seen?: Partial<Form>[];
}

export interface KeptForm<Form> {
  form: Form;
  change: (fields: Partial<Form>) => void;
  /** The form shows words from before it was opened. */
  found: boolean;
  startAfresh: () => void;
  /**
   * What somebody else has written meanwhile where the person is writing, from the first difference on. Nothing should be
   * saved until the person has chosen.
   */
  theirs?: string;
  takeTheirs: () => void;
  keepMine: () => void;
  /**
   * Runs the function that sends the form. After a success nothing of what was sent is kept, but the form shows it until it
   * closes. When the form was changed after a lost answer, `correct` changes what the hub has made already.
   */
  send: <Answer>(run: () => Promise<Answer>, correct?: (made: Answer) => Promise<Answer>) => Promise<Answer>;
  /** Takes what the hub has just said. Throws when it has words in these fields that the phone did not know of. */
  checkLatest: (now: Form) => void;
}

/** Does something that takes away the person's words, and offers an undo. `putBack` is for a view with a copy of them. */
export function withUndo(key: string, takeAway: () => void, putBack = () => {}) {
  const drawer = ownDrawer();
  const words = wordsAt(key);
  takeAway();
  const undo = () => {
    keepWords(key, words, drawer);
    putBack();
  };
  showToast('Your words were taken out', 'info', { label: 'Undo', onPress: undo });
}

const where = <Form extends object>(fields: Partial<Form>, holds: (field: keyof Form) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => holds(field as keyof Form))) as Partial<Form>;

const isEmpty = (fields: object) => Object.keys(fields).length === 0;

/** The hub may tidy the blanks of a text. That makes it nobody else's. */
const sameWords = (one: unknown, other: unknown) => tidy(one) === tidy(other);
const tidy = (text: unknown) => String(text).replace(/\s+/g, ' ').trim();

/** Enough of the line to recognise the place. */
const BEFORE_DIFFERENCE = 40;

function fromDifference(now: string, before: string) {
  let at = 0;
  while (at < now.length && now[at] === before[at]) at++;
  const start = Math.max(now.lastIndexOf('\n', at - 1) + 1, at - BEFORE_DIFFERENCE);
  return start > 0 ? `…${now.slice(start)}` : now;
}

/**
 * Where a new form keeps its words: behind what is on its way, which comes back to a later form if it fails. The places of one
 * name differ in the blanks at their end.
 */
function placeFor(name: string) {
  const { words, sending } = ownDrawer().content.getState();
  let place = [...words.keys()].findLast((key) => key.trimEnd() === name && !sending.includes(key)) ?? name;
  while (sending.includes(place)) place += ' ';
  return place;
}

/** The fields that hold any text, and not one of a few. */
type TextFields<Form> = { [Field in keyof Form]: string extends Form[Field] ? Field : never }[keyof Form];

interface FormOptions<Form> {
  /** The fields in which the person types. Everything else is a choice, and begins anew with each opening. */
  words: readonly TextFields<Form>[];
  /** Choices that give the words their sense, or say who sees them. They come back with them, and never alone. */
  sense?: readonly (keyof Form)[];
  /** The form edits something that other people edit as well, and `blank` is what the hub has by now. */
  edits?: boolean;
}

/** `blank` is the form as the app fills it in. Fields that the person has not touched follow it. */
export function useKeptForm<Form extends object>(
  name: string,
  blank: Form,
  { words, sense = [], edits = false }: FormOptions<Form>,
): KeptForm<Form> {
  // What is there already is edited by its newest words, also while they are on their way.
  const [key] = useState(() => (edits ? name : placeFor(name)));
  const isWord = (field: keyof Form) => (words as readonly (keyof Form)[]).includes(field);
  /** All that the person has entered since the form was opened. */
  const [entered, setEntered] = useState<Partial<Form>>({});
  const kept = useDrawer((content) => content.words.get(key) as Kept<Form> | undefined);
  const fromBefore = where(kept?.typed ?? {}, (field) => isWord(field) || sense.includes(field));
  const form = { ...blank, ...fromBefore, ...entered };
  const written = words.some((field) => form[field] !== blank[field]);
  const [found, setFound] = useState(written);

  function keep(next: Form, seen?: Partial<Form>[]) {
    // An emptied box is no words, unless it takes away what the hub has.
    const isOwn = (field: keyof Form) => sense.includes(field) || (isWord(field) && (edits || next[field] !== ''));
    const typed = where(next, (field) => next[field] !== blank[field] && isOwn(field));
    const known = seen ?? wordsAt<Kept<Form>>(key)?.seen ?? (edits ? [where(blank, isWord)] : undefined);
    keepWords(key, isEmpty(where(typed, isWord)) ? undefined : { typed, seen: known });
  }

  /** The last send, when its answer was lost. */
  const lost = useRef<{ doubt: Doubt; changed?: boolean }>(undefined);

  function change(fields: Partial<Form>) {
    if (lost.current) lost.current.changed = true;
    setEntered((before) => ({ ...before, ...where(fields, (field) => fields[field] !== form[field]) }));
    keep({ ...form, ...fields });
  }

  function takeOut(fields: Partial<Form>) {
    lost.current = undefined;
    withUndo(key, () => keep({ ...form, ...where(blank, (field) => field in fields) }));
    setEntered((before) => where(before, (field) => !(field in fields)));
    setFound(false);
  }

  const theirsIn = (now: Form, { typed, seen }: Kept<Form>) =>
    where(now, (field) => isWord(field) && field in typed && !seen?.some((text) => sameWords(text[field], now[field])));
  const theirs = kept?.seen ? theirsIn(blank, kept) : {};
  const newsIn = (field: string) =>
    fromDifference(String(blank[field as keyof Form]), String(kept?.seen?.at(-1)?.[field as keyof Form]));

  async function send<Answer>(run: () => Promise<Answer>, correct?: (made: Answer) => Promise<Answer>) {
    const drawer = ownDrawer();
    const { typed: sent, seen }: Kept<Form> = wordsAt<Kept<Form>>(key) ?? { typed: {} };
    // The hub may have them before it has answered.
    if (seen) keepWords(key, { typed: sent, seen: [...seen, { ...seen.at(-1), ...sent }] });
    const end = () => {
      const now = wordsAt<Kept<Form>>(key, drawer);
      const since = where(now?.typed ?? {}, (field) => sense.includes(field) || now?.typed[field] !== sent[field]);
      keepWords(key, isEmpty(where(since, isWord)) ? undefined : { ...now, typed: since }, drawer);
    };
    // The form shows what it has sent also when that was written before it was opened.
    setEntered((since) => ({ ...fromBefore, ...since }));
    async function sendOrCorrect() {
      const made = correct && lost.current?.changed && (await lost.current.doubt.ask());
      return made ? correct(made as Answer) : run();
    }
    try {
      const answer = await whileSending(key, drawer, sendOrCorrect);
      end();
      return answer;
    } catch (error) {
      const doubt = doubtOf(error);
      if (doubt) lost.current = { doubt };
      whenArrived(error, () => {
        end();
        // Without this the person would find the words in the form, and send them again.
        if (!lost.current?.changed) {
          lost.current = undefined;
          setEntered({});
        }
        showToast('What you sent had arrived after all');
      });
      throw error;
    }
  }

  function checkLatest(now: Form) {
    const latest = wordsAt<Kept<Form>>(key);
    if (latest && !isEmpty(theirsIn(now, latest))) {
      throw new ApiError(409, 'changed', 'Changed meanwhile: look at it again, and choose.');
    }
  }

  return {
    form,
    change,
    found: found && written,
    startAfresh: () => takeOut(where(form, isWord)),
    theirs: isEmpty(theirs) ? undefined : Object.keys(theirs).map(newsIn).join('\n'),
    takeTheirs: () => takeOut(theirs),
    keepMine: () => keep(form, [...(kept?.seen ?? []), blank]),
    send,
    checkLatest,
  };
}
