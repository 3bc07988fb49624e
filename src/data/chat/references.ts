// Naming a session, an issue, a pull request or an event with "#": what is being typed, and what a message then sends.
import { chatTokens, refLabel, resolvedLabels } from './chat-tokens';
import type { MessageCard, MessageRef } from './records';

/** What is typed after the "#" in front of the caret, which may be nothing yet. Undefined when there is no such sign. */
export const refQuery = (text: string, caret: number) => /(?:^|\s)#([^\s#]*)$/.exec(text.slice(0, caret))?.[1];

/** Puts the label in the place of what was typed. */
export function insertRef(text: string, caret: number, label: string): { text: string; caret: number } {
  const typed = refQuery(text, caret) ?? '';
  const before = `${text.slice(0, caret - typed.length)}${label} `;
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
