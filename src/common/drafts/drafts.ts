// The drafts of whoever is shown, by the key of their box.
import { showToast } from '@/ui/components/feedback/toasts';
import { withoutUnseen } from '@/ui/components/text/verbatim-text';

import type { Draft, DraftFile } from './draft';
import { EMPTY_DRAFT, isDraft, isEmptyDraft } from './draft';
import { keepWords, ownDrawer, useDrawer, withOwnWords, wordsAt } from './draft-store';

/** Any text can be a key. Each kind of box begins its keys with a word of its own. */
export const DRAFT_KEYS = {
  session: (threadId: string) => `session:${threadId}`,
  queued: (id: string) => `queued:${id}`,
  sideQuestion: (threadId: string) => `side:${threadId}`,
  newSession: (projectId: string) => `new:${projectId}`,
  issueSession: (projectId: string, issueId: string) => `new:${projectId}:${issueId}`,
  chat: (channelId: string, threadRootId?: string) =>
    `chat:${channelId}${threadRootId ? `:thread:${threadRootId}` : ''}`,
  firstToChief: (projectId: string) => `chief:${projectId}`,
  chatEdit: (messageId: string) => `chat-edit:${messageId}`,
  issueComment: (issueId: string) => `issue:${issueId}`,
  pullComment: (pullId: string) => `pull:${pullId}`,
  quickEvent: () => 'quick-event',
  timeOffAnswer: (timeOffId: string) => `time-off:${timeOffId}`,
  issueText: (issueId: string, field: string) => `issue:${issueId}:${field}`,
};

export const draftOf = (key: string, drawer = ownDrawer()): Draft => wordsAt<Draft>(key, drawer) ?? EMPTY_DRAFT;

/** Re-renders with every letter and every report of an upload: use it in the box, not in the screen. */
export const useDraft = (key: string) => useDraftFact(key, (draft) => draft);

/** Re-renders only when the fact changes: `useDraftFact(key, ({ text }) => text !== '')`. */
export const useDraftFact = <Fact>(key: string, factOf: (draft: Draft) => Fact) =>
  useDrawer(({ words }) => factOf((words.get(key) as Draft | undefined) ?? EMPTY_DRAFT));

export const setDraft = (key: string, change: Partial<Draft>, drawer = ownDrawer()) =>
  keepDraft(key, { ...draftOf(key, drawer), ...change }, drawer);

export const keepDraft = (key: string, draft: Draft, drawer = ownDrawer()) =>
  keepWords(key, isEmptyDraft(draft) && !draft.leaving?.length ? undefined : draft, drawer);

export const fillDraft = (key: string, text: string) => setDraft(key, { text });

/**
 * First words for a box in which the person has written nothing. They take the place of older ones. They may be somebody
 * else's, so what nobody would see there is left out. When the person has written something else, `waiting` gets them.
 */
export const seedDraft = (key: string, words = '', waiting?: (seed: string) => void) =>
  withOwnWords(() => {
    const seed = withoutUnseen(words);
    const { text, attachments, seed: older = '' } = draftOf(key);
    if (text === older && attachments.length === 0) setDraft(key, { text: seed, seed });
    else if (seed && text !== seed) waiting?.(seed);
  });

/** Not for use after a send: `sendDraft` keeps what was written meanwhile. */
export const clearDraft = (key: string) => setDraft(key, EMPTY_DRAFT);

/** Moves a draft into another box, unless something is written there. What is being sent stays where it is. */
export function moveDraft(from: string, to: string) {
  const draft = draftOf(from);
  if (isEmptyDraft(draft) || ownDrawer().content.getState().sending.includes(from)) return;
  if (!isEmptyDraft(draftOf(to))) return showToast('What you wrote is kept with the other project.');
  keepDraft(to, draft);
  clearDraft(from);
}

/** Finds the file in whichever box it lies by now. Does nothing for a file that has been taken out. */
export function updateAttachment(fileKey: string, patch: Partial<DraftFile>, drawer = ownDrawer()) {
  const isMeant = (file: DraftFile) => file.key === fileKey;
  for (const [key, value] of drawer.content.getState().words) {
    if (!isDraft(value) || !value.attachments.some(isMeant)) continue;
    const changed = value.attachments.map((file) => (isMeant(file) ? { ...file, ...patch } : file));
    setDraft(key, { attachments: changed }, drawer);
  }
}

export const removeAttachment = (key: string, fileKey: string) =>
  setDraft(key, { attachments: draftOf(key).attachments.filter((file) => file.key !== fileKey) });

interface DraftFileState {
  /** What a send carries. */
  ids: string[];
  uploading: boolean;
  failed: boolean;
}

/** How the draft's files are doing. */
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
