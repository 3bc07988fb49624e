// What a person has written and attached but not sent, by the key of its box. It outlasts screens, failed sends and a
// change of account, and ends with the app's process.
import { createStore, useStore } from 'zustand';

export interface Draft {
  /** As typed, not trimmed. */
  text: string;
  attachments: readonly DraftFile[];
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

export interface DraftFileState {
  /** What a send carries. */
  ids: string[];
  uploading: boolean;
  failed: boolean;
}

/** Any text can be a key. Each kind of box begins its keys with a word of its own. */
export const DRAFT_KEYS = {
  session: (threadId: string) => `session:${threadId}`,
  newSession: (projectId: string) => `new:${projectId}`,
  issueSession: (projectId: string, issueId: string) => `new:${projectId}:${issueId}`,
  chat: (channelId: string) => `chat:${channelId}`,
  firstToChief: (projectId: string) => `chief:${projectId}`,
  chatEdit: (messageId: string) => `chat-edit:${messageId}`,
  issueComment: (issueId: string) => `issue:${issueId}`,
  pullComment: (pullId: string) => `pull:${pullId}`,
  pullReview: (pullId: string) => `pull-review:${pullId}`,
  timeOffAnswer: (timeOffId: string) => `time-off:${timeOffId}`,
  issueText: (issueId: string, field: string) => `issue:${issueId}:${field}`,
};

const EMPTY: Draft = { text: '', attachments: [] };

const drafts = createStore<ReadonlyMap<string, Draft>>(() => new Map());

export const draftOf = (key: string) => drafts.getState().get(key) ?? EMPTY;

/** Draws again with every letter and every report of an upload: use it in the box, not in the screen. */
export const useDraft = (key: string) => useDraftFact(key, (draft) => draft);

/** Draws again only when the fact changes: `useDraftFact(key, ({ text }) => text !== '')`. */
export const useDraftFact = <Fact>(key: string, factOf: (draft: Draft) => Fact) =>
  useStore(drafts, (all) => factOf(all.get(key) ?? EMPTY));

export const isEmptyDraft = ({ text, attachments }: Draft) => text === '' && attachments.length === 0;

export function setDraft(key: string, change: Partial<Draft>) {
  const draft = { ...draftOf(key), ...change };
  const all = new Map(drafts.getState());
  if (isEmptyDraft(draft)) all.delete(key);
  else all.set(key, draft);
  drafts.setState(all, true);
}

/** Replaces the text and leaves the files. */
export const fillDraft = (key: string, text: string) => setDraft(key, { text });

/** First words for a box in which there is nothing yet. */
export function seedDraft(key: string, text: string) {
  if (isEmptyDraft(draftOf(key))) fillDraft(key, text);
}

/** Not for after a send: `sendDraft` keeps what was written meanwhile. */
export const clearDraft = (key: string) => setDraft(key, EMPTY);

/** Does nothing for a file that has been taken out. */
export function updateAttachment(key: string, fileKey: string, patch: Partial<DraftFile>) {
  const { attachments } = draftOf(key);
  if (!attachments.some((file) => file.key === fileKey)) return;
  setDraft(key, { attachments: attachments.map((file) => (file.key === fileKey ? { ...file, ...patch } : file)) });
}

export const removeAttachment = (key: string, fileKey: string) =>
  setDraft(key, { attachments: draftOf(key).attachments.filter((file) => file.key !== fileKey) });

export const draftFiles = ({ attachments }: Draft): DraftFileState => ({
  ids: attachments.flatMap(({ id }) => id ?? []),
  uploading: attachments.some(({ id, error }) => id === undefined && error === undefined),
  failed: attachments.some(({ error }) => error !== undefined),
});

export const UPLOADING = 'Uploading…';
export const FILES_FAILED = 'Take out or retry the files that failed.';

/** Why the draft's files keep it from being sent. */
export function filesHint(draft: Draft): string | undefined {
  const { uploading, failed } = draftFiles(draft);
  return uploading ? UPLOADING : failed ? FILES_FAILED : undefined;
}
