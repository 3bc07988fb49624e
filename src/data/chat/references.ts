// Naming a session, an issue, a pull request or an event with "#": what is being typed, and what a message then sends.
import { chatTokens, refLabel, resolvedLabels } from './chat-tokens';
import type { MessageCard, MessageRef } from './records';

/** What is typed after the "#" in front of the caret, which may be nothing yet. Undefined when there is no such sign. */
export const refQuery = (text: string, caret: number) => /(?:^|\s)#([^\s#]*)$/.exec(text.slice(0, caret))?.[1];

export const insertRef = (text: string, caret: number, label: string) =>
  insertName(text, caret, label, refQuery(text, caret));

/** Puts a name where somebody has `typed` its first letters. */
export function insertName(text: string, caret: number, name: string, typed = '') {
  const before = `${text.slice(0, caret - typed.length)}${name} `;
  return { text: before + text.slice(caret), caret: before.length };
}

/** The chosen cards whose words are still in the text, each once. */
export function sentRefs(text: string, refs: MessageCard[]): MessageRef[] {
  const labels = resolvedLabels(chatTokens(text, [], refs), 'ref');
  const sent = new Map(
    refs.filter((ref) => labels.has(refLabel(ref))).map(({ kind, id }) => [`${kind} ${id}`, { kind, id }]),
  );
  return [...sent.values()];
}
