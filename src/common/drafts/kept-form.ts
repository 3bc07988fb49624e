// A form that outlives its screen, until a send has worked or the person starts afresh. It lies in the person's drawer, whole,
// with all that was chosen. Choices without words end with the form.
import { hashKey } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';

import { sendFrom } from '@/core/hub/changes/own-mutation';
import type { Post } from '@/core/hub/changes/posts';
import { inDoubtFrom, postOf } from '@/core/hub/changes/posts';
import { ApiError } from '@/core/hub/client/api-error';
import { showToast } from '@/ui/components/toasts';

import type { FormWords } from './draft-file';
import { keepWords, ownDrawer, useDrawer, whileSending, wordsAt } from './draft-store';
import { takeOut } from './take-out';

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
   * Sends the form by `run`, while its fields rest. `then` follows a success, also one that is only found out later, and
   * closes the form if it is still open. When the form was changed after a lost answer, `correct` changes what the hub has
   * made already.
   */
  send: <Answer>(
    run: () => Promise<Answer>,
    then: (answer: Answer, isOpen: boolean) => void,
    correct?: (made: Answer) => Promise<Answer>,
  ) => Promise<Answer>;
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

type Fields = Record<string, unknown>;

const where = <Value>(fields: Record<string, Value>, holds: (field: string) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => holds(field)));

const isEmpty = (fields: object) => Object.keys(fields).length === 0;

const same = (one: unknown, other: unknown) => hashKey([one]) === hashKey([other]);
const sameEntries = (one: FormWords, other: FormWords) => same([one.words, one.choices], [other.words, other.choices]);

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
 * The key of a new form: not that of a form which is being sent, as that one comes back if it fails. The keys of one name are
 * numbered: "new-issue", "new-issue 2".
 */
function keyFor(name: string) {
  const { words, sending } = ownDrawer().content.getState();
  const isFree = (key: string) => !sending.includes(key);
  const found = [...words.keys()].findLast((key) => key.split(' ')[0] === name && isFree(key));
  const next = (count: number): string => (isFree(`${name} ${count}`) ? `${name} ${count}` : next(count + 1));
  return found ?? (isFree(name) ? name : next(2));
}

/** The fields that hold any text, and not one of a few. */
type TextFields<Form> = { [Field in keyof Form]: string extends Form[Field] ? Field : never }[keyof Form];

interface FormOptions<Form> {
  /** The fields in which the person types. Everything else is a choice. */
  words: readonly TextFields<Form>[];
  /** What the key or the address that opened the form asks for. It counts more than what was chosen before. */
  named?: Partial<Form>;
  /**
   * The form edits something that other people edit as well, and `blank` is what the hub has by now. If somebody has changed
   * a choice since the person made it, theirs counts.
   */
  edits?: boolean;
}

const NOTHING: FormWords = { words: {}, choices: {}, over: {} };

/** `blank` is the form as the app fills it in. Fields that the person has not touched follow it. */
export function useKeptForm<Form extends object>(
  name: string,
  blank: Form,
  { words, named = {}, edits = false }: FormOptions<Form>,
): KeptForm<Form> {
  const [drawer] = useState(ownDrawer);
  // What is there already is edited by its newest words, also while they are on their way.
  const [key] = useState(() => (edits ? name : keyFor(name)));
  const latest = () => wordsAt<FormWords>(key, drawer) ?? NOTHING;
  const kept = useDrawer((content) => content.words.get(key) as FormWords | undefined) ?? NOTHING;
  const [cameBack] = useState(isEmpty(kept.words) ? {} : kept.choices);
  const [found, setFound] = useState(!isEmpty(kept.words));

  const first = blank as Fields;
  const isWord = (field: string) => (words as readonly string[]).includes(field);
  function formOf({ words: typed, choices, over }: FormWords) {
    const asked = (edits ? blank : named) as Fields;
    const counts = (field: string) => !(field in asked) || same(over[field], asked[field]);
    return { ...blank, ...where(choices, counts), ...typed } as Form;
  }
  /** What is on its way, or has arrived: the fields rest, and show it until the form closes. */
  const [sent, setSent] = useState<Form>();
  const form = sent ?? formOf(kept);

  function keep(next: Form, seen = latest().seen ?? (edits ? [where(first, isWord)] : undefined)) {
    const before = latest();
    const own = where(next as Fields, (field) => field in named || !same((next as Fields)[field], first[field]));
    // An emptied box is no words, unless it takes away what the hub has.
    const typed = where(own, (field) => isWord(field) && (edits || own[field] !== '')) as Record<string, string>;
    // With the last of the words that came back go the choices that came with them.
    const isGone = (field: string) => isEmpty(typed) && field in cameBack && same(own[field], cameBack[field]);
    const choices = where(own, (field) => !(field in typed) && !isGone(field));
    const isOld = (field: string) => field in before.choices && same(before.choices[field], choices[field]);
    const over = Object.fromEntries(
      Object.keys(choices).map((field) => [field, isOld(field) ? before.over[field] : first[field]]),
    );
    keepWords(key, isEmpty(own) ? undefined : { words: typed, choices, over, ...(seen && { seen }) }, drawer);
  }

  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      if (isEmpty(wordsAt<FormWords>(key, drawer)?.words ?? {})) keepWords(key, undefined, drawer);
    };
  }, [key, drawer]);

  const theirsIn = (now: Form, { words: typed, seen }: FormWords) =>
    where(
      now as Fields,
      (field) =>
        field in typed && !!seen && !seen.some((text) => sameWords((text as Fields)[field], (now as Fields)[field])),
    );
  const theirs = theirsIn(blank, kept);
  const newsIn = (field: string) =>
    fromDifference(String(first[field]), String((kept.seen?.at(-1) as Fields | undefined)?.[field]));

  /** The form has been sent, and nothing else follows. */
  const ended = useRef(false);
  /** What the hub has made although its answer was lost, when the form was changed since. */
  const made = useRef<unknown>(undefined);

  const send: KeptForm<Form>['send'] = async (run, then, correct) => {
    type Answer = Awaited<ReturnType<typeof run>>;
    const now = latest();
    const from = { key, sent: now };
    // The hub may have the words before it has answered.
    if (now.seen) keepWords(key, { ...now, seen: [...now.seen, { ...now.seen.at(-1), ...now.words }] }, drawer);

    function end(answer: Answer, arrived: object = now) {
      if (ended.current) return;
      ended.current = true;
      setSent((shown) => shown ?? form);
      takeOut({ key, sent: arrived }, drawer);
      then(answer, isOpen.current);
    }
    /** Waits for what becomes of a post without an answer. */
    async function follow(post: Post): Promise<Answer | undefined> {
      post.awaited = true;
      const answer = (await post.outcome) as Answer | undefined;
      if (answer === undefined) return undefined;
      if (isSince(post) && correct && isOpen.current) made.current = answer;
      else end(answer, post.record.from?.sent);
      return answer;
    }
    /** The person has changed the form since. */
    const isSince = ({ record }: Post) => !sameEntries(record.from?.sent as FormWords, latest());

    setSent(form);
    try {
      const answer = await whileSending(key, drawer, async () => {
        const unsure = inDoubtFrom(key);
        if (unsure && isSince(unsure)) {
          const followed = follow(unsure);
          await unsure.ask();
          const arrived = await followed;
          if (ended.current) return arrived!;
        }
        return made.current === undefined ? sendFrom(from, run) : correct!(made.current as Answer);
      });
      end(answer);
      return answer;
    } catch (error) {
      setSent(undefined);
      const post = postOf(error);
      if (post) void follow(post);
      throw error;
    }
  };

  return {
    form,
    change: (fields) => sent === undefined && keep({ ...formOf(latest()), ...fields }),
    found: found && !isEmpty(kept.words),
    startAfresh() {
      withUndo(key, () => keepWords(key, undefined, drawer));
      setFound(false);
    },
    theirs: isEmpty(theirs) ? undefined : Object.keys(theirs).map(newsIn).join('\n'),
    takeTheirs: () => withUndo(key, () => keep({ ...form, ...theirs })),
    keepMine: () => keep(form, [...(kept.seen ?? []), blank]),
    send,
    checkLatest(now) {
      if (!isEmpty(theirsIn(now, latest()))) {
        throw new ApiError(409, 'changed', 'Changed meanwhile: look at it again, and choose.');
      }
    },
  };
}
