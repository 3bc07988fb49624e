// Naming a person or an agent with "@": what is being typed, who fits it, and whom a message then mentions.
import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { chatTokens, resolvedLabels } from '@/data/chat/chat-tokens';
import { insertName } from '@/data/chat/references';

export const MOST_SUGGESTIONS = 6;

/** What is typed after the "@" in front of the caret; it may be empty. Undefined when there is no "@". */
export const mentionQuery = (text: string, caret: number) => /(?:^|\s)@([^\s@]*)$/.exec(text.slice(0, caret))?.[1];

export function mentionCandidates(members: Member[], viewerId: string, query: string): Member[] {
  const wanted = query.toLowerCase();
  return members
    .filter(
      ({ id, name, email }) => id !== viewerId && [name, email].some((text) => text.toLowerCase().includes(wanted)),
    )
    .slice(0, MOST_SUGGESTIONS);
}

export const insertMention = (text: string, caret: number, name: string) =>
  insertName(text, caret, name, mentionQuery(text, caret));

/** The chosen people whose names are still in the text. */
function namedIn(text: string, chosen: Member[]): Member[] {
  const names = resolvedLabels(chatTokens(text, chosen, []), 'person');
  return chosen.filter((person) => names.has(displayName(person)));
}

/** Each of them once. */
export const mentionIds = (text: string, chosen: Member[]) => [...new Set(namedIn(text, chosen).map(({ id }) => id))];

/** The chosen people and the next one, without those who are no longer in the text: they would come back with a namesake. */
export const alsoChosen = (text: string, caret: number, chosen: Member[], next: Member) => [
  ...namedIn(text.slice(0, caret - (mentionQuery(text, caret) ?? '').length) + text.slice(caret), chosen),
  next,
];
