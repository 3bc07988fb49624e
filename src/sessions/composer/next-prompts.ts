// When the hub's likely next messages are offered, and the words around them.
import { createStore, useStore } from 'zustand';

import type { NextPrompts } from '@/core/hub/threads/records';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import type { ThreadState } from '@/core/session/thread';
import type { IconName } from '@/ui/components/marks/icon-paths';

/**
 * Taken from the hub's record, so the two shapes cannot drift apart.
 */
export type NextPrompt = NextPrompts['prompts'][number];

/**
 * A Map and not a plain object, as kinds come from the hub: a kind such as "constructor" would
 * find an inherited member on an object, but finds nothing here and gets the fallback.
 */
export const NEXT_PROMPT_KINDS: ReadonlyMap<string, { icon: IconName; label: string }> = new Map([
  ['fix_tests', { icon: 'alert', label: 'Tests failed' }],
  ['commit', { icon: 'commit', label: 'Uncommitted changes' }],
  ['push', { icon: 'push', label: 'Not pushed' }],
  ['pull_request', { icon: 'pullRequest', label: 'No pull request yet' }],
  ['run_tests', { icon: 'play', label: 'Tests not run' }],
  ['model', { icon: 'sparkle', label: 'Suggested' }],
]);

export const MODEL_SOURCE = 'From what the agent just did';

export interface Offer {
  enabled: boolean;
  next: NextPrompts | undefined;
  state: ThreadState;
  lastMessageSeq: number;
  /** The text of the draft. */
  text: string;
  /** Something else waits to be sent. */
  busy: boolean;
  /** The `after_seq` of the suggestions that the person hid. */
  dismissedSeq: number | undefined;
}

/** The person has nothing else to say, and the suggestions answer the newest turn. */
const isWanted = ({ enabled, next, state, lastMessageSeq, text, busy, dismissedSeq }: Offer) =>
  enabled &&
  state === 'idle' &&
  text === '' &&
  !busy &&
  next !== undefined &&
  next.after_seq > lastMessageSeq &&
  next.after_seq !== dismissedSeq;

/**
 * A refused offer gives an empty list and never false, so callers can map over the result without
 * a check.
 */
export const offeredPrompts = (offer: Offer): NextPrompt[] => (isWanted(offer) && offer.next?.prompts) || [];

export const stillThinking = (offer: Offer) => isWanted(offer) && offer.next?.pending === true;

/**
 * Without any message the result is 0, and suggestions must have a higher `after_seq` than this to
 * be offered.
 */
export const lastMessageSeq = (events: LogEvent[] = []) =>
  events.findLast(({ kind }) => kind === KIND.message)?.seq ?? 0;

/**
 * A reason of blanks counts as none, hence `||` after the trim. For the kind "model" the reason
 * becomes the detail under a fixed source; for other kinds it replaces the label.
 */
export function promptReason({ kind, reason = '' }: NextPrompt): { source: string; detail?: string } {
  const why = reason.trim();
  if (kind === 'model') return { source: MODEL_SOURCE, detail: why || undefined };
  return { source: why || (NEXT_PROMPT_KINDS.get(kind)?.label ?? MODEL_SOURCE) };
}

export const promptKey = ({ kind, text }: NextPrompt) => `${kind}:${text}`;

export const promptIcon = ({ kind }: NextPrompt) => NEXT_PROMPT_KINDS.get(kind)?.icon ?? 'sparkle';

/**
 * Held in memory for the whole app and keyed by session, so a restart forgets what was hidden.
 */
const dismissed = createStore<Record<string, number | undefined>>(() => ({}));

/**
 * `setState` merges, so other sessions keep their entries, while a newer number replaces this
 * session's older one.
 */
export const dismissNextPrompts = (session: string, afterSeq: number) => dismissed.setState({ [session]: afterSeq });

export const useDismissedNextPrompts = (session: string) => useStore(dismissed, (all) => all[session]);
