import { keepWords } from '@/common/drafts/draft-store';
import { clearDraft, draftOf } from '@/common/drafts/drafts';

import { withFileTokens } from './message-text';

export const ASSIST_DRAFTS = {
  start: (projectId?: string) => (projectId ? `assist:new:${projectId}` : 'assist:new'),
  reply: (id: string) => `assist:${id}`,
  forms: (id: string) => `assist-forms:${id}`,
};

/** Nobody comes back to a conversation that was discarded. */
export function forgetAssist(id: string) {
  clearDraft(ASSIST_DRAFTS.reply(id));
  keepWords(ASSIST_DRAFTS.forms(id), undefined);
}

/** The text with a token for each of the draft's uploaded files. */
export function withDraftFiles(text: string, draftKey: string) {
  const names = draftOf(draftKey).attachments.flatMap(({ id, name }) => (id ? [name] : []));
  return withFileTokens(text, names);
}
