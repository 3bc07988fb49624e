// What a person has written and attached in one box.
import type { Member } from '@/core/hub/people/records';
import type { MessageCard } from '@/data/chat/records';
import { isRecord } from '@/lib/wire-data';

export interface Draft {
  /** As typed, not trimmed. */
  text: string;
  attachments: readonly DraftFile[];
  /** The text that the app has put there. Until the person changes it, these are not their words. */
  seed?: string;
  /** The people and the cards that were chosen for the names in the text. */
  members?: Member[];
  cards?: MessageCard[];
  /** Whether people there get access to the writer's own sessions that the text names. */
  share?: boolean;
  /** Drafts that have left the box while nobody knows whether they have arrived, oldest first. */
  leaving?: readonly Draft[];
}

/**
 * An attached file. It is uploaded once it has an `id`, has failed if it has an `error`, and is on its way with
 * neither.
 */
export interface DraftFile {
  key: string;
  name: string;
  type: string;
  /** Where the file lies on the phone. For one that came back with a message: its path on the hub. */
  uri: string;
  /** How much has been uploaded, from 0 to 1. */
  progress?: number;
  size?: number;
  id?: string;
  error?: string;
}

/** What a send takes from a draft. */
export interface DraftMessage {
  /** The text without space around it. */
  text: string;
  /** The ids of the uploaded files. */
  attachments: string[];
}

export const EMPTY_DRAFT: Draft = { text: '', attachments: [] };

export const isEmptyDraft = ({ text, attachments }: Draft) => text === '' && attachments.length === 0;

export const isDraft = (value: object): value is Draft => isRecord(value) && 'text' in value && 'attachments' in value;

export const joinDrafts = (older: Draft, newer: Draft): Draft => ({
  text: [older.text, newer.text].filter(Boolean).join('\n'),
  attachments: [...older.attachments, ...newer.attachments],
  members: both(older.members, newer.members),
  cards: both(older.cards, newer.cards),
  share: older.share === false ? false : (newer.share ?? older.share),
  leaving: both(older.leaving, newer.leaving),
});

const both = <Entry>(older: readonly Entry[] = [], newer: readonly Entry[] = []) =>
  older.length + newer.length > 0 ? [...older, ...newer] : undefined;
