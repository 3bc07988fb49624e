// A chat message that is not sent yet: its draft, and the people and cards that were chosen for the names in it.
import type { Draft } from '@/common/drafts/drafts';
import { clearDraft, DRAFT_KEYS, draftOf, setDraft, useDraft, useDraftFact } from '@/common/drafts/drafts';
import type { Member } from '@/core/hub/people/records';
import type { MessageCard } from '@/data/chat/records';

export const chatDraftKey = (channelId: string, threadRootId?: string) =>
  DRAFT_KEYS.chat(channelId) + (threadRootId ? `:thread:${threadRootId}` : '');

/** Lists by draft key. One changes only together with its draft, and is drawn again with that. */
function draftLists<Entry>() {
  const lists = new Map<string, Entry[]>();
  const none: Entry[] = [];
  const listFor = (key: string) => lists.get(key) ?? none;
  const setList = (key: string, list: Entry[]) => void (list.length > 0 ? lists.set(key, list) : lists.delete(key));
  return [listFor, setList] as const;
}

export const [chosenFor, setChosen] = draftLists<Member>();
export const [chosenCardsFor, setChosenCards] = draftLists<MessageCard>();

export interface ChatDraft extends Draft {
  members: Member[];
  cards: MessageCard[];
}

export const chatDraftOf = (key: string): ChatDraft => ({
  ...draftOf(key),
  members: chosenFor(key),
  cards: chosenCardsFor(key),
});

export function forgetChosen(key: string) {
  setChosen(key, []);
  setChosenCards(key, []);
}

export function clearChatDraft(key: string) {
  forgetChosen(key);
  clearDraft(key);
}

/** Puts what could not be sent in front of what was written since. */
export function giveBack(key: string, unsent: ChatDraft) {
  const since = chatDraftOf(key);
  setChosen(key, [...unsent.members, ...since.members]);
  setChosenCards(key, [...unsent.cards, ...since.cards]);
  setDraft(key, {
    text: [unsent.text, since.text].filter(Boolean).join('\n'),
    attachments: [...unsent.attachments, ...since.attachments],
  });
}

export function useChatDraft(key: string): ChatDraft {
  const members = useDraftFact(key, () => chosenFor(key));
  const cards = useDraftFact(key, () => chosenCardsFor(key));
  return { ...useDraft(key), members, cards };
}
