// The composer at a computer's keyboard. No screen of the phone has one.
import type { SuggestionGroup } from '../suggestions/suggestion';

export const TRIGGER_HINT = '@ files · / commands · $ skills · # pull requests · ! issues';

export const steerKeys = (mac: boolean) => (mac ? '⌘ Enter' : 'Ctrl+Enter');

export const steerHint = (mac: boolean) => `Enter queues it · ${steerKeys(mac)} steers the agent now`;

export const flatten = (groups: SuggestionGroup[]) => groups.flatMap(({ items }) => items);

/** The row that Enter would pick in a list that has just opened. */
export const firstActive = (groups: SuggestionGroup[]) =>
  Math.max(
    flatten(groups).findIndex(({ exact }) => exact),
    0,
  );

type KeyPress = Pick<KeyboardEvent, 'key' | 'shiftKey' | 'ctrlKey' | 'altKey' | 'metaKey' | 'isComposing'>;

/** What a key does to the suggested next message. */
export function nextPromptKey({ key, shiftKey, ctrlKey, altKey, metaKey, isComposing }: KeyPress) {
  if (key === 'Escape') return 'dismiss';
  return key === 'Tab' && !shiftKey && !ctrlKey && !altKey && !metaKey && !isComposing ? 'accept' : undefined;
}
