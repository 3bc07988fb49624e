// The one way in which a box sends its draft. A person goes on typing while a send is on its way, and may leave the
// screen: neither the guard nor what follows a success hangs on the box.
import { createStore, useStore } from 'zustand';

import type { Draft } from './drafts';
import { draftFiles, draftOf, setDraft } from './drafts';

export interface DraftMessage {
  /** Trimmed. */
  text: string;
  /** The ids of the uploaded files. */
  attachments: string[];
}

/** What a send gives when only the words went: the files stay in the draft. */
export const TEXT_ONLY = Symbol('text only');

const sending = createStore<readonly string[]>(() => []);

export const useSending = (key: string) => useStore(sending, (keys) => keys.includes(key));

/** There are words, and no file is still uploading or has failed. */
export function canSendDraft(draft: Draft): boolean {
  const { uploading, failed } = draftFiles(draft);
  return draft.text.trim() !== '' && !uploading && !failed;
}

/**
 * Sends the draft as it is now, and after a success takes out only what went. "busy": one is on its way already, and
 * nothing was done. `send` tells its own failure (a mutation keeps it in `error`).
 *
 *   const outcome = await sendDraft(key, ({ text, attachments }) => post.mutateAsync({ text, attachments }));
 */
export async function sendDraft(
  key: string,
  send: (message: DraftMessage) => unknown,
): Promise<'sent' | 'failed' | 'busy'> {
  if (sending.getState().includes(key)) return 'busy';
  sending.setState((keys) => [...keys, key], true);
  const draft = draftOf(key);
  const { ids } = draftFiles(draft);
  try {
    const result = await send({ text: draft.text.trim(), attachments: ids });
    takeOut(key, draft.text, result === TEXT_ONLY ? [] : ids);
    return 'sent';
  } catch {
    return 'failed';
  } finally {
    sending.setState((keys) => keys.filter((other) => other !== key), true);
  }
}

/** A text that was rewritten meanwhile stays whole. */
function takeOut(key: string, sentText: string, sentIds: string[]) {
  const { text, attachments } = draftOf(key);
  setDraft(key, {
    text: text.startsWith(sentText) ? text.slice(sentText.length).trimStart() : text,
    attachments: attachments.filter(({ id }) => id === undefined || !sentIds.includes(id)),
  });
}
