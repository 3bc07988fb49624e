// What follows the first prompt of an automation, as its form holds it.
import type { AutomationStep } from './records';

export const STEP_KINDS = [
  { value: 'prompt', label: 'Prompt' },
  { value: 'checks', label: 'Wait for checks' },
  { value: 'question', label: 'Ask me' },
] as const;
/**
 * Typed with plain strings as keys, so any text can be looked up; an unknown kind gives undefined.
 */
export const STEP_KIND_LABEL: ReadonlyMap<string, string> = new Map(
  STEP_KINDS.map(({ value, label }) => [value, label]),
);

/** So many answers can a question offer. */
export const MIN_CHOICES = 2;
export const MAX_CHOICES = 6;
export const CHECKS_TIMEOUT_DEFAULT = '60';

/**
 * Taken from the function, so a field added to its result is part of the type at once.
 */
export type StepDraft = ReturnType<typeof stepDraftOf>;

export const emptyStep = (kind: AutomationStep['kind'] = 'prompt') => stepDraftOf({ kind });

export function stepDraftOf({ kind, text = '', choices = [], timeout_minutes, when }: AutomationStep) {
  // A question with one answer gets one blank field more, and one with three gets none. The
  // `Math.max` matters there, because `Array(-1)` throws.
  const missing = kind === 'question' ? Math.max(0, MIN_CHOICES - choices.length) : 0;
  return {
    kind,
    text,
    choices: [...choices, ...Array<string>(missing).fill('')],
    /** Minutes. */
    timeout: timeout_minutes ? String(timeout_minutes) : '',
    when: when || 'ok',
  };
}

/**
 * Used both for saving and for `whenChoices`, so an "is:" condition names the answer exactly as it
 * is saved.
 */
const answersOf = ({ choices }: StepDraft) => choices.map((choice) => choice.trim()).filter(Boolean);

export function stepInputOf(draft: StepDraft): AutomationStep {
  const { kind } = draft;
  // "ok" is what a missing `when` means, so it is not sent.
  const when = draft.when === 'ok' ? undefined : draft.when;
  const text = draft.text.trim();
  const timeout = draft.timeout.trim();
  // The check for empty text comes first because `Number('')` is 0. Text that is no number gives
  // NaN, which fails the comparison and leaves the timeout out.
  const timeout_minutes = timeout !== '' && Number(timeout) >= 0 ? Number(timeout) : undefined;
  // A draft holds the fields of all kinds, so a person can switch between them. Only those of the
  // chosen kind are saved: a prompt drops its timeout and choices.
  switch (kind) {
    case 'prompt':
      return { kind, text, when };
    case 'checks':
      return { kind, timeout_minutes, when };
    case 'question':
      return { kind, text, choices: answersOf(draft), timeout_minutes, when };
  }
}

/** When a step may run, after the one before it. */
export const whenChoices = (before?: StepDraft): { value: string; label: string }[] => [
  { value: 'ok', label: 'After the previous step succeeds' },
  { value: 'always', label: 'Always' },
  { value: 'failed', label: 'Only if the previous step failed' },
  ...(before?.kind === 'question'
    ? answersOf(before).map((answer) => ({ value: `is:${answer}`, label: `Only when the answer was ${answer}` }))
    : []),
];
