// A chat message that is not sent yet, with the people and cards that were chosen for the names in it.
import { draftOf, setDraft } from '@/common/drafts/drafts';
import type { Member } from '@/core/hub/people/records';
import type { MessageCard } from '@/data/chat/records';

export const choosePerson = (key: string, member: Member) =>
  setDraft(key, { members: [...(draftOf(key).members ?? []), member] });

export const chooseCard = (key: string, card: MessageCard) =>
  setDraft(key, { cards: [...(draftOf(key).cards ?? []), card] });
