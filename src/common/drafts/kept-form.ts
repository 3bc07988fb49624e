// A form that outlives its screen, until a send has worked or the person starts afresh. It lies in the person's drawer, whole,
// with all that was chosen. Choices without words end with the form.
import { useEffect, useState } from 'react';
import type { TextInputProps } from 'react-native';

import { ApiError } from '@/core/hub/client/api-error';
import { showToast } from '@/ui/components/feedback/toasts';

import { keepWords, ownDrawer, useDrawer, wordsAt } from './draft-store';
import type { FormOptions, FormWords, TextFields } from './form-words';
import { enteredIn, fieldsOf, filledIn, hasWords, newsOf, NO_WORDS, theirsIn, visibleIn } from './form-words';
import type { SendForm } from './send-form';
import { useSendForm } from './send-form';

export interface KeptForm<Form> {
  form: Form;
  change: (fields: Partial<Form>) => void;
  /** The props of a field's text box. `typed` gives what its text changes, if that is more than the field. */
  box: (
    field: TextFields<Form>,
    typed?: (text: string) => Partial<Form>,
  ) => Required<Pick<TextInputProps, 'value' | 'onChangeText' | 'editable'>>;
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
  /** Sends the form. Its fields rest meanwhile. */
  send: SendForm;
  /** Takes what the hub has just said. Throws when it has words in these fields that the phone did not know of. */
  checkLatest: (now: Form) => void;
}

/** Does something that takes away the person's words, and offers an undo. `putBack` is for a view with a copy of them. */
export function withUndo(key: string, takeAway: () => void, putBack?: () => void, drawer = ownDrawer()) {
  const words = wordsAt(key, drawer);
  takeAway();
  const left = wordsAt(key, drawer);
  function undo() {
    const back = () => keepWords(key, words, drawer);
    // What was written since can be brought back in its turn.
    if (!putBack && wordsAt(key, drawer) !== left) return withUndo(key, back, undefined, drawer);
    back();
    putBack?.();
  }
  showToast('Your words were taken out', 'info', { label: 'Undo', onPress: undo });
}

const nameOf = (key: string) => key.split(' ')[0];

/**
 * The key of a new form: not that of a form which is being sent, as that one comes back if it fails. The keys of one name are
 * numbered: "new-issue", "new-issue 2".
 */
function keyFor(name: string) {
  const { words, sending } = ownDrawer().content.getState();
  const isFree = (key: string) => !sending.includes(key);
  const found = [...words.keys()].findLast((key) => nameOf(key) === name && isFree(key));
  const next = (count: number): string => (isFree(`${name} ${count}`) ? `${name} ${count}` : next(count + 1));
  return found ?? (isFree(name) ? name : next(2));
}

/** Choices that were made in a form without a word end with the view that calls this. */
export function useEndOfChoices(name?: string) {
  const [drawer] = useState(ownDrawer);
  useEffect(() => {
    const isOver = ([key, value]: [string, object]) => nameOf(key) === name && !hasWords(value as FormWords);
    return () =>
      [...drawer.content.getState().words].filter(isOver).forEach(([key]) => keepWords(key, undefined, drawer));
  }, [name, drawer]);
}

/** `first` is the form as the app fills it in. Fields that the person has not touched follow it. */
export function useKeptForm<Form extends object>(
  name: string,
  first: Form,
  options: FormOptions<Form>,
): KeptForm<Form> {
  const blank = options.edits ? first : visibleIn(first, options);
  const [drawer] = useState(ownDrawer);
  // What is there already is edited by its newest words, also while they are on their way.
  const [key] = useState(() => (options.edits ? name : keyFor(name)));
  const latest = () => wordsAt<FormWords>(key, drawer) ?? NO_WORDS;
  const kept = useDrawer((content) => content.words.get(key) as FormWords | undefined) ?? NO_WORDS;
  const [cameBack] = useState(hasWords(kept) ? kept.choices : {});
  const [found, setFound] = useState(hasWords(kept));

  const { sent, send } = useSendForm(key, drawer, filledIn(blank, kept, options));
  const form = sent ?? filledIn(blank, kept, options);
  const theirs = theirsIn(blank, kept);

  function keep(next: Form, before = latest()) {
    const entered = enteredIn(next, blank, before, cameBack, options);
    keepWords(key, hasWords(entered) || Object.keys(entered.choices).length > 0 ? entered : undefined, drawer);
  }
  useEndOfChoices(options.choicesStay ? undefined : name);

  const change = (fields: Partial<Form>) => {
    if (sent === undefined) keep({ ...filledIn(blank, latest(), options), ...fields });
  };

  return {
    form,
    change,
    box: (field, typed) => ({
      value: String(form[field] ?? ''),
      onChangeText: (text) => change(typed ? typed(text) : ({ [field]: text } as Partial<Form>)),
      editable: sent === undefined,
    }),
    found: found && hasWords(kept),
    startAfresh() {
      // It may follow an answer that was asked for when nothing had been entered. What was typed since then stays.
      if (kept === NO_WORDS) return;
      withUndo(key, () => keepWords(key, undefined, drawer));
      setFound(false);
    },
    theirs: Object.keys(theirs).length > 0 ? newsOf(theirs, kept) : undefined,
    takeTheirs: () => withUndo(key, () => keep({ ...form, ...theirs })),
    keepMine: () => keep(form, { ...kept, seen: [...(kept.seen ?? []), fieldsOf(blank)] }),
    send,
    checkLatest(now) {
      if (Object.keys(theirsIn(now, latest())).length > 0) {
        throw new ApiError(409, 'changed', 'Changed meanwhile: look at it again, and choose.');
      }
    },
  };
}
