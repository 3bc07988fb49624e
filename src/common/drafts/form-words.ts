// What a person has entered in a form, as it lies in their drawer. A new event with a title, that was moved to Friday:
//
//   { words: { title: 'Tides' }, choices: { day: 'Friday' }, over: { day: 'Monday' } }
import { hashKey } from '@tanstack/react-query';

import { withoutUnseen } from '@/ui/components/text/verbatim-text';

type Fields = Record<string, unknown>;

export interface FormWords {
  words: Record<string, string>;
  /** Everything else that they have chosen. It goes with the last word, and is never written down alone. */
  choices: Fields;
  /** What stood in these choices before: a choice counts only as long as that is still so. */
  over: Fields;
  /** What has stood in the fields with the person's knowledge, newest last. Only in the edit of what others edit as well. */
  seen?: Fields[];
  /** What the hub has made although its answer was lost, if the form was changed since. The next send corrects it. */
  made?: object;
}

export const NO_WORDS: FormWords = { words: {}, choices: {}, over: {} };

export interface FormOptions<Form> {
  /** The fields in which the person types. Everything else is a choice. */
  words: readonly TextFields<Form>[];
  /** Choices that mean something only together, such as start and end: all of them count, or none. */
  together?: readonly Field<Form>[];
  /**
   * What the key or the address that opened the form asks for. It is kept like a choice, and counts more than what was chosen
   * before. What counts together stands until all of it is asked for.
   */
  named?: readonly Field<Form>[];
  /**
   * The form edits something that other people edit as well, and `first` is what the hub has by now. If somebody has changed
   * a choice since the person made it, theirs counts.
   */
  edits?: boolean;
  /** Choices without words outlive this view: another one ends them by `useEndOfChoices`. */
  choicesStay?: true;
}

type Field<Form> = Extract<keyof Form, string>;

/** The fields that hold any text, and not one of a few. */
export type TextFields<Form> = { [Field in keyof Form]: string extends Form[Field] ? Field : never }[Field<Form>];

export const fieldsOf = (form: object) => form as Fields;

const where = (fields: Fields, holds: (field: string) => boolean): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => holds(field)));

const same = (one: unknown, other: unknown) => hashKey([one]) === hashKey([other]);

export const hasWords = ({ words }: FormWords) => Object.keys(words).length > 0;

export const sameForm = (one: FormWords, other: FormWords) =>
  same([one.words, one.choices], [other.words, other.choices]);

/** The field, with those that count only together with it. */
const unitOf = (field: string, { together = [] }: FormOptions<any>) => (together.includes(field) ? together : [field]);

/** The choices from before that still count. */
function standing(blank: object, { choices, over }: FormWords, options: FormOptions<any>) {
  const isAsked = (field: string) => options.edits || options.named?.includes(field);
  const isNews = (field: string) => !same(over[field], fieldsOf(blank)[field]);
  const isReplaced = (unit: readonly string[]) => unit.every(isAsked) && unit.some(isNews);
  return where(choices, (field) => !isReplaced(unitOf(field, options)));
}

/** A new form may begin with somebody else's words. What leaves it is then what the person has seen in it. */
export function visibleIn<Form extends object>(first: Form, { words }: FormOptions<Form>): Form {
  const visible = { ...fieldsOf(first) };
  for (const field of words) visible[field] &&= withoutUnseen(String(visible[field]));
  return visible as Form;
}

/** The form with what was entered. */
export const filledIn = <Form extends object>(blank: Form, kept: FormWords, options: FormOptions<Form>): Form => ({
  ...blank,
  ...standing(blank, kept, options),
  ...kept.words,
});

/** What to keep of a form. `cameBack` are the choices from before it was opened. */
export function enteredIn(
  form: object,
  blank: object,
  before: FormWords,
  cameBack: Fields,
  options: FormOptions<any>,
): FormWords {
  const { words, named = [], edits } = options;
  const now = fieldsOf(form);
  const first = fieldsOf(blank);
  const isWord = (field: string) => words.includes(field);
  const isOwn = (field: string) => named.includes(field) || !same(now[field], first[field]);
  const own = where(now, (field) => unitOf(field, options).some(isOwn));
  // An emptied box is no words, unless it takes away what the hub has.
  const typed = where(own, (field) => isWord(field) && (edits || own[field] !== '')) as FormWords['words'];
  // With the last of the words that came back go the choices that came with them.
  const isOld = (field: string) => same(own[field], cameBack[field]);
  const isGone = (field: string) => Object.keys(typed).length === 0 && unitOf(field, options).every(isOld);
  const choices = where(own, (field) => !(field in typed) && !isGone(field));
  const stood = standing(blank, before, options);
  const isNew = (field: string) => !same(stood[field], choices[field]);
  const over = Object.keys(choices).map((field) => [field, (isNew(field) ? first : before.over)[field]]);
  const seen = before.seen ?? (edits ? [where(first, isWord)] : undefined);
  const { made } = before;
  return { words: typed, choices, over: Object.fromEntries(over), ...(seen && { seen }), ...(made && { made }) };
}

/** The hub may tidy the blanks of a text. That makes it nobody else's. */
const tidy = (text: unknown) => String(text).replace(/\s+/g, ' ').trim();

/** The fields in which somebody else has written while the person was writing there. */
export function theirsIn<Form extends object>(now: Form, { words, seen }: FormWords) {
  const isKnown = (field: string) => !seen || seen.some((text) => tidy(text[field]) === tidy(fieldsOf(now)[field]));
  return where(fieldsOf(now), (field) => field in words && !isKnown(field)) as Partial<Form>;
}

/** Enough of the line to recognise the place. */
const BEFORE_DIFFERENCE = 40;

/** Their words, from the first difference on. */
export const newsOf = (theirs: object, { seen = [] }: FormWords) =>
  Object.entries(theirs)
    .map(([field, text]) => fromDifference(String(text), String(seen.at(-1)?.[field])))
    .join('\n');

function fromDifference(now: string, before: string) {
  let at = 0;
  while (at < now.length && now[at] === before[at]) at++;
  const start = Math.max(now.lastIndexOf('\n', at - 1) + 1, at - BEFORE_DIFFERENCE);
  return start > 0 ? `…${now.slice(start)}` : now;
}
