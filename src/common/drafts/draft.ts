// What a person has written and attached in one box.
import type { Member } from '@/core/hub/people/records';
import type { MessageCard } from '@/data/chat/records';
import { isRecord } from '@/lib/wire-data';

export interface Draft {
  /** As typed, not trimmed. */
  text: string;
  attachments: readonly DraftFile[];
  /** The people and the cards that were chosen for names in the text. */
  members?: Member[];
  cards?: MessageCard[];
  /** What has left the box, oldest first, while nobody knows whether it has arrived. */
  leaving?: readonly Draft[];
}

/** Uploaded once it has an `id`, failed while it has an `error`, and on its way with neither. */
export interface DraftFile {
  key: string;
  name: string;
  type: string;
  /** Where it lies on the phone. */
  uri: string;
  /** From 0 to 1. */
  progress?: number;
  size?: number;
  id?: string;
  error?: string;
}

export const EMPTY_DRAFT: Draft = { text: '', attachments: [] };

export const isEmptyDraft = ({ text, attachments }: Draft) => text === '' && attachments.length === 0;

export const isDraft = (value: object): value is Draft => isRecord(value) && 'text' in value && 'attachments' in value;

/** One draft of two: the older words come first. */
export function joinDrafts(older: Draft, newer: Draft): Draft {
  const joined = {
    text: [older.text, newer.text].filter(Boolean).join('\n'),
    attachments: [...older.attachments, ...newer.attachments],
  };
  const members = [...(older.members ?? []), ...(newer.members ?? [])];
  const cards = [...(older.cards ?? []), ...(newer.cards ?? [])];
  const leaving = [...(older.leaving ?? []), ...(newer.leaving ?? [])];
  return {
    ...joined,
    ...(members.length > 0 && { members }),
    ...(cards.length > 0 && { cards }),
    ...(leaving.length > 0 && { leaving }),
  };
}
